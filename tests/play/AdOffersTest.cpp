// Every offer that an advertisement pays, by touch in the real game, on the shipped content.
#include "FirstLaunch.h"
#include "GameTest.h"
#include "ads/StandInMediation.h"
#include "analytics/Parameters.h"
#include "battle/field/ZTEntity.h"
#include "core/ServiceSettings.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "data/time/PeriodicItem.h"
#include "dungeons/screens/StartDungeon.h"
#include "engine/scene/Resources.h"
#include "engine/script/Script.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/SeasonRecords.h"
#include "pets/model/PetQuestSystem.h"
#include "pets/model/PetRecords.h"
#include "progression/model/OfflineRewardSystem.h"
#include "rules/CloverFormulas.h"
#include "server/LocalServer.h"
#include "shop/model/ShopCounter.h"
#include "shop/model/ShopSpecs.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;
using testing::ElementsAre, testing::IsEmpty;
using Trouble = StandInMediation::Trouble;

// One row of the test. `payments` may start at any number, even a negative one, because only its
// growth is compared: one reward has to raise it by exactly 1. `placement` is also the name of the
// test and the text that the analytics must report.
struct Offer {
    std::string placement, button;
    std::function<void()> show;        // brings the button on the screen
    std::function<double()> payments;  // what it gives, counted in payments
    bool waits = false;                // once paid, it cannot be had again for a while
    std::string dot = "";              // is lit while it can be had
};
void PrintTo(const Offer& offer, std::ostream* out) { *out << offer.placement; }

double Option(const char* key) { return SpecDataManager::GetOptionValue(key); }
// The product has to exist in the specs, since the pointer is followed unchecked.
const ShopSpecData& Product(std::string_view pid) { return *SpecDataManager::GetShoptSpecData(pid); }

// Returns a function instead of acting at once, because the table of offers is built before any
// game runs. It captures copies, as the strings passed in are gone by then. `tab` may carry
// further script lines after the first name, as the expeditions do.
std::function<void()> Tab(const std::string& window, const std::string& tab) {
    return [=] { Script::Run("open " + window + "\nrun 1\ntap " + tab); };
}

void ShowRushes() {
    // With no rushes left, the count can take the whole recharge that the advertisement pays.
    Player::GetPlayerData().rushCnt = 0;
    Script::Run("open RushAd");
}

void ShowDungeonWithoutTokens() {
    // The dungeon is just unlocked, and its tokens are used until none is left, so that entering
    // has to be paid with an advertisement.
    Player::SetLevel(Dungeons::GetUnlockLevel(eDungeon::Gold));
    while (Dungeons::GetToken(eDungeon::Gold)->Use()) continue;
    Tab("Dungeon", "cells 1")();
}

void ShowCleansing() {
    Player::GetOption().petOpened = true;
    Player::AddPetBox(1203, "");
    Script::Run("open Pet\nrun 1\ntap cage\nrun 0.5\ntap buttonStartPurify");
}

// The advertisement moves the end of the cleansing to an earlier time, hence the minus. The fixed
// date only turns a time into a number and cancels out in the difference. If the option were 1800
// and the end came 1800 s earlier, the result would grow by 1.
double CleansingsShortened() {
    const TimeSpan ahead = Player::GetPurifyingSlot(1)->TargetDateTime() - DateTime(2026, 1, 1);
    return -ahead.TotalSeconds() / Option("PURIFICATION_ACCERERATE_SEC");
}

std::vector<std::shared_ptr<PetQuest>> expeditions;  // long enough to go on after the advertisement

// Gives 15 species in 5 grades, 75 pets, so that there are enough to send out. The quests can be
// fetched only after the script has started them.
void ShowExpedition() {
    Player::GetOption().petOpened = true;
    for (int id = 1; id <= 15; id++)
        for (int grade = 1; grade <= 5; grade++) Player::AddPet(std::make_shared<Pet>(id, grade, 0), "", "");
    Tab("Pet", "tabExpeditions\nrun 0.5\ntap buttonAllStart\nrun 0.5\ntap buttonAccelerate")();
    expeditions = Player::GetPetQuests();
    // Taking away a negative time adds it: each expedition gets longer by what two advertisements
    // save.
    for (const auto& quest : expeditions) quest->SubRemainedTime(-2 * PetQuestSystem::SecondsSavedByAd());
}

// The sum over all expeditions has to grow by the saving of one advertisement, however it is
// spread among them.
double ExpeditionsShortened() {
    double seconds = 0;
    for (const auto& quest : expeditions) seconds += quest->amountSubRemained;
    return seconds / PetQuestSystem::SecondsSavedByAd();
}

// Set by the handler in ComeBack, and the divisor for that offer's payments, so it must be known
// before they are first counted.
uint64_t goldWithBonus = 0;

// Pretends that the last login was nine hours ago and has the idle reward worked out. The handler
// is added first, because the amount is told while the reward is processed.
void ComeBack() {
    Player::SetCurrentMission(Mission(SpecDataManager::LastMissionStep()));
    Player::GetPlayerData().lastLoginTimeStr = Timer::TextAfter(-9 * 3600);
    OfflineRewardSystem::OnRewardReady.Add(ZTEntity::ins.Get(),
                                           [](const OfflineReward& due) { goldWithBonus = due.WithAdBonus().gold; });
    OfflineRewardSystem::ProcessReward();
}

// The best stage is raised to the one that unlocks the event before its window is opened.
void ShowTicketShop() {
    Player::GetPlayerData()._bestStageObscured = uint64_t(Option("BIWEEKLY_EVENT_UNLOCK_STAGE"));
    Tab("BiweeklyEvent", "tabShop")();
}

// A flag read as 0 or 1, so that claiming the missed day counts as one payment.
double MissedDaysClaimed() { return Biweekly::Event()._dailyReward->GetRewardCellByStep(1)->_isRewarded; }
double Held(CurrencyType currency) { return double(Player::GetCurrency(currency)); }

// Amounts are divided by what the spec or the option promises for one advertisement, so new
// balance values need no change here. A free entry is counted down when it is used, hence its
// minus.
const Offer kOffers[] = {
    {"CloverBuff", "cells/button", [] { Script::Run("open PopupClover"); }, [] { return Utils::IsCloverActive(0); }},
    {"dungeon_free_enter" + std::to_string(int(eDungeon::Gold)), "buttonStart", ShowDungeonWithoutTokens,
     [] { return -Dungeons::GetToken(eDungeon::Gold)->adFreeCount; }},
    {"RushAd", "adButton", ShowRushes,
     [] { return Player::GetPlayerData().rushCnt / Option("RUSH_AD_RECHARGE_COUNT"); }, true},
    {"accelerate_purification", "accelerateButton", ShowCleansing, CleansingsShortened, true},
    {"pet_quest_accelerate", "buttonAdReward", ShowExpedition, ExpeditionsShortened, true},
    {"offlineReward", "adRewardButton", ComeBack, [] { return Held(CurrencyType::GOLD) / double(goldWithBonus); }},
    {"buy_gemAd", "gemAd/btnBuy", Tab("Shop", "tabGems"),
     [] { return Held(CurrencyType::GEM) / Product("gemAd").item_cnt_1; }, true, "shop/gemfree"},
    {"buy_eqDrawAd", "eqDrawAd/btnBuy", Tab("Shop", "tabSummon"),
     [] { return double(Player::GetEquipmentInventory().itemList.size()) / Product("eqDrawAd").reward; }, true,
     "shop/eqfree"},
    {"BiweeklyEvent_DailyReward", "day", Tab("BiweeklyEvent", "tabDaily"), MissedDaysClaimed},
    {"BiweeklyEvent_Billboard", "buttonResetAd", Tab("BiweeklyEvent", "buttonReset"),
     [] { return double(Biweekly::Event()._accGameReset); }},
    {"buy_package_event_biweekly_1", "buttonAd", ShowTicketShop,
     [] { return double(Biweekly::Event()._obscuredCurrency) / Product("package_event_biweekly_1").item_cnt_1; }, true},
    {"buy_season_package_1", "runningObj/buttonBuy", Tab("SeasonEvent", "tabPackage"),
     [] { return double(Player::GetDynamicSeasonEventData().eventDice) / Product("season_package_1").item_cnt_1; },
     true},
};

// Starts the real game for each offer, brings the offer on the screen and remembers what the
// player has by then.
class AdOffers : public GameTest, public testing::WithParamInterface<Offer> {
protected:
    void SetUp() override {
        LocalServer::ConnectGame("");
        Resources::Build("scenes/Title", root)->SetActive(true);
        Play(kFirstLaunch + "reach 1 10\nrun 1");
        ZTEntity::ins->enabled = false;  // the fight stands still, so that it pays nothing in between
        Play("run 1\nclose");
        // Keeps the first parameter of each reward event, which is compared with the placement.
        Analytics::OnRaised.Add(Make<Component>(), [this](std::string_view name, const auto& own) {
            if (name == "AD_REWARD") rewarded.push_back(own.begin()->ValueText());
        });
        // The count is taken only after the offer is shown, because `show` itself changes what is
        // counted, for example by setting the rushes to 0.
        GetParam().show();
        Run(2);
        window = PopupManager::LastOpened();
        before = GetParam().payments();
    }

    void Ask(const std::string& then) { Play("tap " + GetParam().button + "\n" + then); }
    // Some offers close their window, others cover it with what they gave.
    void ReturnToTheOffer() {
        while (PopupManager::LastOpened() != window && PopupManager::TopPopupClose()) Run(1.5);
        // Needed for the offers that close their own window; the search for the button would
        // otherwise succeed or fail for the wrong reason.
        if (!window->IsOpened()) PopupManager::Open(*window);
        Run(1);
    }
    // Rounded to hundredths, so that small earnings beside the reward do not matter: a growth of
    // 1.002 still counts as 1, one of 1.01 does not.
    double Paid() const { return std::round((GetParam().payments() - before) * 100) / 100; }

    std::vector<std::string> rewarded;  // the placements, as they were reported

private:
    PopupModel* window = nullptr;
    double before = 0;
};

// Goes through the four outcomes in one game: failed, closed early, watched, and rewarded twice.
// Since `before` stays the same, each check sees all payments so far.
TEST_P(AdOffers, PaysOnceAndOnlyForAWatchedAd) {
    StandInMediation* service = Scenes::Root().GetBelow<StandInMediation>().front();
    service->trouble = Trouble::FailsToDisplay;
    Ask("run 3");
    service->trouble = Trouble::None;
    service->Load(ServiceSettings::Get().adRewardedUnit);  // the retry waits in game time, which some windows hold
    Run(0.5);
    EXPECT_EQ(Paid(), 0) << "it failed";

    Ask("until skipAd 1\nrun 1\ntap skipAd\nrun 2");
    EXPECT_EQ(Paid(), 0) << "it was closed early";

    // Shared with the handler, which stays attached to the service and may be called after this
    // function has returned.
    const auto reward = std::make_shared<AdImpression>();
    service->OnReward.Add(service, [reward](const AdImpression& told) { *reward = told; });
    Ask("until closeAd 6\ntap closeAd\nrun 0.5");
    EXPECT_EQ(Paid(), 1) << "it was watched";
    // Sends the very same impression again, as if the service had repeated its callback.
    service->OnReward(*reward);
    Run(2);
    EXPECT_EQ(Paid(), 1) << "its reward came twice";
    // Exactly one entry: neither the two failed attempts nor the repeated reward may be reported.
    EXPECT_THAT(rewarded, ElementsAre(GetParam().placement));

    if (!GetParam().waits) return;
    ReturnToTheOffer();
    // The offer may hide its button or refuse the touch; either way no advertisement may start.
    if (Visible(GetParam().button)) Ask("run 0.5");
    EXPECT_FALSE(Visible("adScreen")) << "it can be had again at once";

    if (GetParam().dot.empty()) return;
    // The dots have to be refreshed before each look, as the passing of time alone need not update
    // them.
    const auto lit = [] {
        ShopCounter::RefreshRedDots();
        return GameHost::GetNotification(GetParam().dot)->Value();
    };
    Player::GetOption().shopOpened = true;
    EXPECT_FALSE(lit());
    // Cuts off "buy_", so "buy_gemAd" becomes the product "gemAd". An offer with a dot therefore
    // needs a placement with that beginning. The sleep lasts as long as the product's own waiting
    // time.
    Clock::Sleep(Product(GetParam().placement.substr(4)).ad_timer);
    EXPECT_TRUE(lit());
}

// With ad-free time the touch alone has to pay, without the advertisement's screen and without a
// report of a watched one.
TEST_P(AdOffers, PaysAnAdFreePlayerAtOnce) {
    Player::GetShopProduct().AddFreeAdsTime(3600);
    Ask("");
    EXPECT_EQ(Paid(), 1);
    EXPECT_FALSE(Visible("adScreen"));
    EXPECT_THAT(rewarded, IsEmpty());
}

// The placements become test names, so they must be unique and consist of letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(All, AdOffers, testing::ValuesIn(kOffers),
                         [](const auto& each) { return each.param.placement; });

}  // namespace
