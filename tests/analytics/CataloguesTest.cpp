/*
 * Checks what each kind of analytics event looks like when it reaches its receivers: the maker's
 * and the brand's collectors, the mobile analytics and the attribution service. The fixture
 * launches the services, listens to the last two and reads the first two from the collector's
 * requests. Tests raise an event, wait for the batch to go out and compare its parameters. Others
 * cover events without a player record, click counting, retention milestones and progress steps.
 */
#include "PlayerTest.h"
#include "analytics/AnalyticsSettings.h"
#include "analytics/AppEventButton.h"
#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "analytics/TestCollector.h"
#include "analytics/ZTNetwork.h"
#include "analytics/brand/AppEventRecords.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/services/StandIns.h"
#include "data/GameHost.h"
#include "data/GameSession.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "growth/model/GrowthSpecs.h"

using testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::IsEmpty, testing::Not, testing::SizeIs;

namespace {

class Catalogues : public PlayerTest {
protected:
    Catalogues() { Launch(); }

    void Launch() {
        // A launch in the middle of a test replaces the services, as a new start of the game
        // would.
        if (services) services->node->Destroy();
        Resources::Build("analytics/Services", root)->SetActive(true);
        // Each parameter as "name:kind", the kinds being l(ong), d(ouble) and t(ext).
        dynamic_cast<StandInMobileAnalytics&>(*services->mobile).OnEvent.Add(&root, [this](auto name, auto& list) {
            mobile = name;
            // The position of the value's type picks its letter: 2 gives l, 5 gives d and 6 gives
            // t. A question mark in a result means that some other type was sent.
            for (const auto& one : list) mobile += Format(" {0}:", one.name) + "??l??dt"[one.value.index()];
        });
        dynamic_cast<StandInAttribution&>(*services->attribution).OnTracked.Add(&root, [this](auto token) {
            // Turns the token back into the name it has in the settings, so tests can compare
            // readable names.
            for (const auto& [name, known] : AnalyticsSettings::Get().attributionTokens)
                if (known == token) milestones.push_back(name);
        });
        // Emptied after listening has begun and before the wait, so the list holds what this
        // launch tells.
        milestones.clear();
        QuarixAnalyticsManagerWrapper::Init();
        Run(1.5);
    }

    // The parameters with which the one event of `raise` reaches the maker's collector, without quotes.
    std::string AtTheMaker(const std::function<void()>& raise) {
        collector.received.clear();
        raise();
        // Long enough for a batch to be sent, which happens about once a second.
        Run(1.1);
        const auto bodies = collector.Bodies("/maker/index.php", "[{");
        // Tells an event that was not sent from one that was sent without parameters, which gives
        // an empty text.
        if (bodies.empty()) return "nothing";
        // The parameters are the innermost object and stand last, so the text between the last
        // brace that opens and the next that closes is theirs: {"at":"x"} becomes at:x. A nested
        // object among them would break this.
        std::string params = bodies.back().substr(bodies.back().rfind('{') + 1);
        std::erase(params, '"');
        return params.substr(0, params.find('}'));
    }

    std::string KeysAtTheBrand() const {
        std::string keys;
        // Reads the first batch since AtTheMaker last emptied the collector, so that has to be
        // called before; with no batch there, at throws.
        const auto batch = TryFromJson<Quarix::AppEventMultiSend>(collector.Bodies("/brand").at(0));
        for (const auto& parameter : *batch->data.at(0).params) keys += parameter.key + " ";
        return keys;
    }

    TestCollector collector;
    // A reference to the global one, so it follows each launch to the new services.
    Ref<AnalyticsServices>& services = AnalyticsServices::Instance;
    std::string mobile;
    std::vector<std::string> milestones;
};

TEST_F(Catalogues, AnOlderEventHasTwoViews) {
    // The first whole number that a double cannot hold. The maker's view must show its last digit,
    // although the mobile view sends gold as a double.
    Player::SetGold((1ull << 53) + 1);
    // One second short of two minutes, which is reported as 1.
    Record().gamePlayData.playtime = 119;
    const std::string table = AtTheMaker([] { AppEventManager::UseJewel("D", "D", 50, "P"); });
    EXPECT_THAT(table, HasSubstr("TOTAL_PLAY_TIME:1,CURRENT_TIME:2026/01/05 12:00:01,"));
    EXPECT_THAT(table, HasSubstr("GOLD:9007199254740993,"));
    EXPECT_THAT(table, EndsWith(",ITEM_ID:D,ITEM_DETAIL:D,AMOUNT:50,CATEGORY:P"));
    // This parameter belongs to the mobile view alone.
    EXPECT_THAT(table, Not(HasSubstr("HERO_FORCE")));
    EXPECT_THAT(mobile,
                testing::StartsWith("USE_JEWEL ID:l TOTAL_PLAY_TIME:l CURRENT_TIME:t DEVICE_INFO:t HERO_LEVEL:l "
                                    "BEST_STAGE:d MISISON_STEP:l GOLD:d JEWEL:d VISIT_COUNT:l PAYMENT_COUNT:l "
                                    "PAYMENT_AMOUNT:d STAT_POWER:l "));
    EXPECT_THAT(mobile, EndsWith(" HERO_FORCE:l ITEM_ID:t ITEM_DETAIL:t AMOUNT:d category:t"));
    EXPECT_THAT(collector.Bodies("/brand"), IsEmpty());
}

TEST_F(Catalogues, ANewerEventReachesTheMakerAndTheBrand) {
    Record().profile.lastDay = Player::signUpDate.AddDays(3).Text();
    // Whatever the launch sent is forgotten, so the empty text below proves that a newer event
    // does not go to the mobile service.
    mobile.clear();
    EXPECT_THAT(AtTheMaker([] { NewAppEvent::BestStageUpdated(41); }), HasSubstr(",best_stage:41,current_stage:1,"));
    EXPECT_EQ(KeysAtTheBrand(),
              "user_id pay_count pay_amount total_play_time daily_visit_count since_join_date user_level "
              "total_session_count user_power best_stage current_stage vip_level current_hard_currency "
              "player_level stage_level stage_level_max vip homing ");
    EXPECT_EQ(mobile, "");

    // An item's use is told to the brand and not to the maker.
    EXPECT_EQ(AtTheMaker([] { QuarixAnalyticsManagerWrapper::LogItemUsed("a", "b", 1, 2); }), "nothing");
    EXPECT_EQ(KeysAtTheBrand(), "type purpose quantity level ");
}

TEST_F(Catalogues, ArgumentsBecomeTheTextsThatTheAnalystsKnow) {
    using namespace NewAppEvent;
    TitleSpecData title;
    title.weapon_class = 3;
    // The session keeps only the address, so the title has to live while the cases run.
    GameSession::_sellectedMasterDungeonTitleSpec = &title;
    Record().biweeklyEventDataset._id = 7;
    // The same weapon class is a number in the older event, master_3, and a name in the newer,
    // master_Dagger. A pass gets the id of the running event. Empty card slots are left out, an
    // empty list or amount becomes a dash, and fairy grade 6 reads SSS. Spending gold is not
    // reported.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[] { AppEventManager::EnterDungeon(eStageType::Master, 2); }, "DUNGEON_TYPE:master_3,DUNGEON_NUMBER:2"},
        {[] { AppEventManager::InAppPurchase("biweekly_pass"); }, "PURCHASE_ID:biweekly_pass_by_7"},
        {[] { DungeonStart(eStageType::Master, 1, "NO"); }, "at:master_Dagger,level:1,ad:NO"},
        {[] { DungeonEnd(eStageType::Stone, 2, "exit", "NO", 37, 0); },
         "at:Gem,level:2,type:exit,ad:NO,state:37,amount:-"},
        {[] {
             MasterialStageClear(eWeaponClass::Bow, 1, 2, std::array<int64_t, 3>{0, 8, 9}, {}, 5, 4);
         },
         "used_monstercards:8,9,used_fairy:-,clear_power:5,normal_power:4"},
        {[] { MasteryLevelUp(4, "type_1", 9); }, "level:4,mastery_id:9,type:type_1"},
        {[] { FairyAdventure(1, 2, "End", 6); }, "grade:SSS"},
        {[] { FairyAdventure(1, 2, "End", 0); }, "grade:"},
        {[] { SoftCurrencySpent(5, "shop", "gold", "x", "-"); }, "nothing"},
        {[] { SoftCurrencySpent(5, "shop", "dice", "", "-"); }, "nothing"},
        {[] { InitialLaunchFunnel(eFunnel::RESOURCE_LOADED); }, "step:02.RESOURCE_LOADED"}};
    // Only the end is compared, as many events begin with the player's common parameters.
    for (const auto& [raise, end] : cases) EXPECT_THAT(AtTheMaker(raise), EndsWith(end));
    // The funnel step just reported is also remembered on the device.
    EXPECT_EQ(Preferences().Int("last_initial_funnel"), 2);

    EXPECT_THAT(AtTheMaker(StateInfo), HasSubstr(",has_skill_stone:0,has_dice:0"));
    EXPECT_EQ(Record().biweeklyEventDataset._id, 7) << "a report must not end the event";
}

TEST_F(Catalogues, EventsBeforeTheRecordAreSentWithWhatThereIs) {
    // Takes the record away as before a login; it is put back at the end for whatever runs after
    // the test.
    const auto record = std::exchange(Player::playerData, nullptr);
    GameHost::Initialized = false;
    // The player's routines would otherwise go on during the waits, without a record to work on.
    Player::Instance->StopRoutines();
    EXPECT_THAT(AtTheMaker(AppEventManager::LoseFocus), EndsWith("PAYMENT_COUNT:0,PAYMENT_AMOUNT:0"));
    EXPECT_EQ(AtTheMaker([] { NewAppEvent::AdStart("x"); }), "at:x");
    // Sent, but with no parameters, whereas the best stage in the next check is not sent at all.
    EXPECT_EQ(AtTheMaker(NewAppEvent::StateInfo), "");
    EXPECT_EQ(AtTheMaker([] { NewAppEvent::BestStageUpdated(2); }), "nothing");
    Player::playerData = record;
}

TEST_F(Catalogues, ClicksAreCountedUntilTheyAreReported) {
    ShowXml(R"(<button name="pressed" text="x" with="AppEventButton" buttonDesc="a" category="b"/>)");
    // Comes before counting is enabled, so it is not counted.
    Tap("pressed");
    AppEventButton::eventEnabled = true;
    Tap("pressed");
    AppEventDataContainer::LogButtonInteractionDetail("a", "c", "");
    // Together with the second tap this makes two for the pair a and b; the other category has its
    // own row.
    AppEventDataContainer::LogButtonInteractionDetail("a", "b", "");
    AppEventManager::BUTTON_CLICKED_MIN();
    EXPECT_THAT(TakeReports("BUTTON_CLICKED_MIN"),
                ElementsAre(R"({"datas":[{"BUTTON_DESC":"a","CATEGORY":"b","SUB_CATEGORY":"","COUNT":2},)"
                            R"({"BUTTON_DESC":"a","CATEGORY":"c","SUB_CATEGORY":"","COUNT":1}]})"));
    // Reporting empties the counts, and with none left no report is sent.
    AppEventManager::BUTTON_CLICKED_MIN();
    EXPECT_THAT(TakeReports("BUTTON_CLICKED_MIN"), IsEmpty());
}

TEST_F(Catalogues, RetentionIsToldOnceAtALaunchAndAReturnIsASession) {
    // The hours add up from launch to launch: 23.9 is just short of a day, 24 brings the first
    // milestone, 224 is past the seventh day, and an hour later neither is told again.
    const std::pair<double, std::vector<std::string>> launches[] = {
        {23.9, {"Session"}}, {0.1, {"Session", "D1_Retention"}}, {200, {"Session", "D7_Retention"}}, {1, {"Session"}}};
    for (const auto& [hoursLater, told] : launches) {
        Clock::Sleep(hoursLater * 3600);
        Frame();  // in which the launch before hears that it slept
        Launch();
        EXPECT_EQ(milestones, told) << hoursLater;
    }
    TakeReports("SESSION_CONNECT");
    Play("away 5");
    AppEventManager::AttributionCustomEvent::Level3();
    AppEventManager::AttributionCustomEvent::Level20();
    // The first session is that of the last launch, the second that of the return after being
    // away.
    EXPECT_THAT(milestones, ElementsAre("Session", "Session", "level_03", "level_20"));
    // Still the event of level 3, so level 20 went to attribution alone.
    EXPECT_EQ(mobile, "level_03 level_03:l");
    EXPECT_THAT(TakeReports("SESSION_CONNECT"), SizeIs(1));
}

TEST_F(Catalogues, EachStepIsReportedOnceAndTheLastEndsTheCounting) {
    // Several stages can fall on one step, which is then reported a single time.
    for (const int stage : {1, 2, 4, 5, 48}) ZTNetwork::StepCheck(stage);
    Record().syncCompleted = true;
    ZTNetwork::StepCheck(60);
    Record().syncCompleted = false;
    Run(0.5);
    EXPECT_DOUBLE_EQ(Record().stepPlayTimeNew, 0.3);
    ZTNetwork::StepCheck(250);
    Run(0.5);
    // The mark that counting has ended; half a second of play after the last step does not move
    // it.
    EXPECT_EQ(Record().stepPlayTimeNew, -1);
    // Both collectors receive the same five steps in the same order.
    for (const char* path : {"/game/index.php", "/maker/index.php"})
        EXPECT_THAT(collector.Bodies(path, R"("event_name":"progress")"),
                    ElementsAre(HasSubstr(R"({"step":0,)"), HasSubstr(R"({"step":1,)"), HasSubstr(R"({"step":2,)"),
                                HasSubstr(R"({"step":7,)"), HasSubstr(R"({"step":12,)")));
}

}  // namespace
