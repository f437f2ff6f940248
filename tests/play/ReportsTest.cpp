// What the collectors hear of a new player's first hour, on the real content.
#include <map>
#include <regex>
#include <set>

#include "FirstLaunch.h"
#include "GameTest.h"
#include "analytics/brand/AppEventRecords.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/services/StandIns.h"
#include "bot/Bot.h"
#include "bot/Hands.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/ContentFolder.h"
#include "engine/base/JsonValues.h"
#include "engine/base/Log.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "net/protocol/Routes.h"
#include "server/LocalServer.h"
#include "stage/host/ActionArcadeSystem.h"

namespace {

using Player = PlayerDataManager;
using testing::Contains, testing::IsSupersetOf;

// A shape is the names of an event's parameters in their order. Behind a name, # marks a number and . one that the
// mobile service takes as a fraction; the others are texts.
using Shapes = std::map<std::string, std::string>;

// Stands before an older event's own parameters. The phone's shapes are compared letter by letter,
// so the names must stay as the game sends them.
const std::string kOlderCommon =
    " ID# TOTAL_PLAY_TIME# CURRENT_TIME DEVICE_INFO HERO_LEVEL# BEST_STAGE. MISISON_STEP# GOLD. JEWEL. VISIT_COUNT#"
    " PAYMENT_COUNT# PAYMENT_AMOUNT. STAT_POWER#";
// The same for the newer events. Each of these strings begins with a space, so that they can be
// joined end to end.
const std::string kNewerCommon =
    " user_id# pay_count# pay_amount# total_play_time# daily_visit_count# since_join_date# user_level#"
    " total_session_count# user_power# best_stage# current_stage# vip_level# current_hard_currency#";
// These come behind an event's own parameters, where the other two lists come before them.
const std::string kBrandCommon = " player_level# stage_level# stage_level_max# vip# homing#";

// Holds what follows the common parameters; an empty text means that the event carries nothing
// else. The marks count on the phone and are stripped for the maker, who gets texts.
const Shapes kOlder{
    {"MISSION_COMPLETE", ""},
    {"GET_JEWEL", " ACQUISITION_ROUTE ACQUISITION_QUANTITY. CATEGORY"},
    {"USE_JEWEL", " ITEM_ID ITEM_DETAIL AMOUNT. category"},
    {"QUEST_CLEAR", " KEY CATEGORY REWARD AMOUNT"},
    {"ENTER_DUNGEON", " DUNGEON_TYPE DUNGEON_NUMBER#"},
    {"EXIT_DUNGEON", " DUNGEON_TYPE DUNGEON_NUMBER# PLAY_RESULT"},
    {"COSTUME_EARNED", " KEY NAME CURRENCY AMOUNT"},
    {"EVENT_CURRENCY_EARNED", " CATEGORY CATEGORY_DETAIL AMOUNT"},
    {"EVENT_CURRENCY_SPENT", " CATEGORY CATEGORY_DETAIL AMOUNT"},
    {"EVENT_PASS_GET_GIFT", " NUMBER CATEGORY AMOUNT DAYS EVENT_KEY TYPE"},
    {"EVENT_RANDOM_BOARD_GET_GIFT", " CATEGORY AMOUNT RESET_COUNT DAYS EVENT_KEY TYPE"},
    {"RETURNING_STAGE", " RETURN_STAGE."},
};
// Serves two collectors: the maker gets these shapes as they are, and the brand gets them with
// kBrandCommon behind.
const Shapes kNewer{
    {"APP_LAUNCHED", ""},
    {"SESSION_CONNECT", ""},
    {"INITIAL_LAUNCH_FUNNEL", " step"},
    {"STATE_INFO",
     " has_gold# has_key1# has_key2# has_key3# has_equipment_scroll# has_relic_piece# has_skill_stone# has_dice#"
     " has_event_ticket#"},
    {"BEST_STAGE_UPDATED", ""},
    {"USER_STAGE_FAILED", " stage# type"},
    {"USER_LEVEL_UP", ""},
    {"RETURN_START", ""},
    {"BREAKTHROUGH_START", " count# stage#"},
    {"BOSS_CLEAR_REWARD_EARNED", " stage# id#"},
    {"GUIDE_MISSION_CLEAR", " id# type amount"},
    {"TRAINING_LEVEL_UP", " type level# amount#"},
    {"SKILL_LEVEL_UP", " level# id# amount# currency_type"},
    {"PROFICIENCY_UP", " type level#"},
    {"EQUIPMENT_EARNED", " at at_detail type equipment_id# grade# level#"},
    {"FAIRY_EARNED", " at at_detail fairy_id# grade#"},
    {"HARD_CURRENCY_EARNED", " amount# at type at_detail"},
    {"HARD_CURRENCY_SPENT", " amount# at type at_detail"},
    {"SOFT_CURRENCY_SPENT", " amount# at type at_detail type_detail"},
    {"CURRENCY_LACK", " amount# at type at_detail type_detail original_amount#"},
    {"VIP_POINT_EARNED", " amount# at at_detail"},
    {"SEASON_PASS_POINT_EARNED", " amount# at at_detail"},
    {"BIWEEKLY_PASS_POINT_EARNED", " amount# key event_theme# at"},
    {"SEASON_PASS_REWARD_EARNED", " type key id#"},
    {"BIWEEKLY_PASS_REWARD_EARNED", " type key event_theme# reward_id#"},
    {"PLAYING_TICKET_EARNED", " amount# at at_detail type"},
    {"PLAYING_TICKET_SPENT", " amount# at at_detail type"},
    {"DUNGEON_START", " at level# ad"},
    {"DUNGEON_END", " at level# type ad state amount"},
    {"QUEST_COMPLETED", " id# type"},
    {"MASTERY_LEVEL_UP", " level# mastery_id# type"},
    {"RELICS_EARNED", " relic_id# level# grade# amount#"},
    {"HERO_COSTUME_EARNED", " type skin_id# grade# amount# currency_type"},
    {"FAIRY_ADVENTURE", " id# level# type grade"},
    {"BUFF_EARNED", " time# at clover_id# type clover_level#"},
    {"AD_START", " at"},
    {"AD_REWARD", " at"},
    {"OPEN_SHOP", ""},
    {"VIEW_SHOP_TAB", " at"},
    {"VIEW_SHOP_TIME", " time#"},
    {"REVIEW_POPUP", " type"},
};
const Shapes kBrandsOwn{
    {"game_ready", ""},
    {"clover_buff_level", " buff_attack# buff_critical# buff_boss# buff_skill# buff_speed#"},
    {"level_start", ""},
    {"level_clear", " passed_time#"},
    {"level_fail", " passed_time#"},
    {"best_stage", ""},
    {"stage_rush", ""},
    {"player_levelup", ""},
    {"vip_levelup", ""},
    {"dungeon_start", " purpose"},
    {"dungeon_clear", " purpose"},
    {"dungeon_fail", " purpose"},
    {"daily_quest_clear", " quest_id# quest_clear# quest_count#"},
    {"weekly_quest_clear", " quest_id# quest_clear# quest_count#"},
    {"board_info", " move_position# former_position# event_dice_sum# start_pass"},
    {"reward_ads_impression", " source"},
    {"reward_ads_finished", " source"},
    {"skin_earned", " key source"},
    {"currency_earned", " type quantity# source"},
    {"currency_spent", " type purpose quantity#"},
};
// These are compared as they stand, with their marks and without common parameters.
const Shapes kMakersOwn{
    {"session", " at"},
    {"ad_impression", " ad_type"},
    {"user_info", " store_country network_code#"},
    {"progress", " step# init# device_model network_code# is_wifi#"},
    {"device_spec_info",
     " device_model os_version display_width display_height dpi cpu_name cpu_core cpu_clock system_memory gpu_memory"
     " gpu_name gpu_version gpu_max_texture_size"},
};

std::string Without(const std::string& pattern, const std::string& shape) {
    return std::regex_replace(shape, std::regex(pattern), "");
}

// Leaves the names alone: " ID# GOLD." becomes " ID GOLD". Expected shapes go through this before
// they meet the maker's, so a number sent there where a text is due fails the comparison.
std::string AsTexts(const std::string& shape) { return Without("[#.]", shape); }

// Whatever isn't a text gets the mark of a number, objects included, which is why event_params#
// appears in the maker's envelope. The keys are taken in the order of the object, so a changed
// order is a changed shape.
std::string ShapeOf(JsonValue object) {
    std::string shape;
    for (size_t i = 0; i < object.Size(); i++)
        shape += Format(" {0}{1}", object.KeyAt(i), object.MemberAt(i).IsText() ? "" : "#");
    return shape;
}

class FirstHour : public GameTest {
protected:
    using Heard = std::set<std::pair<std::string, std::string>>;  // events, each with the shapes that it came in

    FirstHour() {
        Web::AnswerLocally(LocalServer::kAddress, [this](const WebRequest& request) {
            // A collector's request is heard first and then answered by the server like the
            // others.
            if (Collectors::Serve(request)) Hear(request);
            const std::string bearer = HeaderOf(request.headers, Routes::kTokenHeader);
            // The length is checked first because a header that holds nothing but the start would
            // add an empty secret, and an empty text is found in every other.
            if (bearer.size() > Routes::kTokenStart.size()) secrets.insert(bearer.substr(Routes::kTokenStart.size()));
            return server.Answer(request, Clock::Date());
        });
        // Built after the local answers are in place, so that the requests of the launch are heard
        // too. The analytics services are looked up once the scene stands.
        Resources::Build("scenes/Title", root)->SetActive(true);
        AnalyticsServices* services = AnalyticsServices::Instance.Get();
        static_cast<StandInMobileAnalytics*>(services->mobile)
            ->OnEvent.Add(services, std::bind_front(&FirstHour::HearOnThePhone, this));
    }
    // The callback holds this fixture and its server, so it must be taken out before they are
    // destroyed.
    ~FirstHour() override { Web::AnswerLocally(LocalServer::kAddress, {}); }

    // ---- The listeners

    void Hear(const WebRequest& request) {
        // Collected before the kinds part ways and some return early, so the search for secrets
        // covers the bodies and header values of all kinds.
        sent += request.body;
        for (const auto& header : request.headers) sent += header.second;
        if (request.url.ends_with("/brand"))
            return HearBatch(TryFromJson<Quarix::AppEventMultiSend>(request.body).value());
        if (request.url.ends_with("/spec.php")) return;
        const JsonText text(request.body);
        const JsonValue body = text.Root();
        if (request.url.ends_with("/game/index.php")) return HearOwnCollector(body);
        // The maker gets either one event or an array of them; the loop below takes the array.
        if (body.IsObject()) return HearMaker(body);
        for (size_t i = 0; i < body.Size(); i++) HearMaker(body.At(i));
    }

    void HearMaker(JsonValue event) {
        // The order is asserted because the members are then read by position: the name is 0 and
        // the parameters are 7. On a mismatch the assertion leaves the method before they are
        // read.
        ASSERT_EQ(ShapeOf(event),
                  " event_name token device_id custom_user_id# bundle_id app_version platform event_params#");
        std::string name;
        event.MemberAt(0).Get(name);
        const JsonValue parameters = event.MemberAt(7);
        maker.emplace(name, ShapeOf(parameters));
        // The step is the last parameter, with or without the common ones before it. Json() gives
        // it in quotes, so two characters from position 1 are the first two of the text: a step
        // that begins with 07 is kept as 07.
        if (name == "INITIAL_LAUNCH_FUNNEL")
            funnel.push_back(parameters.MemberAt(parameters.Size() - 1).Json().substr(1, 2));
        if (name == "BEST_STAGE_UPDATED") bestStagesAtMaker++;
    }

    void HearOwnCollector(JsonValue event) {
        // 55 characters reach to the end of event_params and leave out the mark behind it, so both
        // a text and an object pass here. The next line then tells them apart.
        ASSERT_EQ(ShapeOf(event).substr(0, 55), " token device_id custom_user_id event_name event_params");
        if (!event.MemberAt(4).IsObject()) return;
        EXPECT_EQ(ShapeOf(event.MemberAt(4)), " step# play_time# history");
        // Counts the events whose parameters are an object; the test needs the number to see that
        // some came after the sync key was made.
        steps++;
    }

    void HearBatch(const Quarix::AppEventMultiSend& batch) {
        // The batch that begins with the registration may come without the player's number; the
        // others must carry it as text. A batch without events would throw here.
        if (batch.data.at(0).ev_name != "registered") EXPECT_EQ(batch.user_id, NumberText(Player::UID));
        for (const Quarix::AppEventMultiData& event : batch.data) {
            std::string shape;
            // An event may lack parameters altogether, which counts as an empty shape.
            for (const Quarix::EventParam& parameter : event.params.value_or(std::vector<Quarix::EventParam>()))
                shape += " " + parameter.key + (parameter.numeric_value ? "#" : "");
            brand.emplace(event.ev_name, shape);
            if (event.ev_name == "BEST_STAGE_UPDATED") bestStagesAtBrand++;
        }
    }

    void HearOnThePhone(Analytics::Text name, const Analytics::Parameters& parameters) {
        std::string shape;
        // The variant tells the kinds apart: a whole number gets #, a fraction gets a dot and a
        // text gets nothing.
        for (const auto& [key, value] : parameters)
            shape += Format(" {0}{1}{2}", key, holds_alternative<int64_t>(value) ? "#" : "",
                            holds_alternative<double>(value) ? "." : "");
        phone.emplace(name, shape);
    }

    // ---- The player

    void AskForSyncKey() {
        Loop::laysOut = true;
        Play("open Settings\nrun 1\ntap buttonGetSyncKey\nuntil popupCopyData 10\nrun 1");
        // The key is read as the popup shows it, and from then on it counts among the texts that
        // no report and no log may hold.
        secrets.insert(TextOf("syncText"));
        Play("back\nrun 1");
    }

    // ---- What they should have heard

    static std::set<std::string> Names(const Heard& heard) {
        // An event may have come in several shapes; the set makes one name of them.
        std::set<std::string> names;
        for (const auto& event : heard) names.insert(event.first);
        return names;
    }

    // What the hero wears and leads is told only as far as there is any.
    static std::string Bare(const std::string& shape) { return Without(" EQ_(WEAPON_TYPE|FAIRY)_[123]", shape); }

    // Only the launch comes before there are common parameters, and the first second before the day of a visit.
    static std::vector<std::string> NewerShapes(const std::string& name, const std::string& end) {
        // The end is empty for the maker and kBrandCommon for the brand. The name must be listed
        // in kNewer, since at() throws otherwise; the callers look first.
        const std::string own = kNewer.at(name) + end;
        std::vector shapes{kNewerCommon + own};
        if (name == "APP_LAUNCHED" || name == "INITIAL_LAUNCH_FUNNEL")
            shapes.insert(shapes.end(), {own, kNewer.at(name)});
        // Works on shapes[0], so the full shape must stay the first. INITIAL_LAUNCH_FUNNEL thus
        // has four permitted shapes: the full one, its own with the end, its own alone, and the
        // full one without since_join_date.
        if (name == "STATE_INFO" || name == "INITIAL_LAUNCH_FUNNEL")
            shapes.push_back(Without(" since_join_date#", shapes[0]));
        return shapes;
    }

    // Goes through what was heard, not through what is listed: an unlisted event fails, but a
    // listed one that never came is no matter here. The test asks for the necessary ones by name.
    void ExpectShapesAtMaker() const {
        for (const auto& [name, shape] : maker) {
            SCOPED_TRACE(name);
            if (kMakersOwn.contains(name)) EXPECT_EQ(shape, kMakersOwn.at(name));
            else if (kOlder.contains(name))
                EXPECT_THAT(Bare(shape), testing::StrCaseEq(AsTexts(kOlderCommon + kOlder.at(name))));
            else if (kNewer.contains(name))
                EXPECT_THAT(NewerShapes(name, ""), Contains(testing::ResultOf(AsTexts, shape)));
            else ADD_FAILURE() << "not listed above:" << shape;
        }
    }

    // The first two names carry nothing at all, not even the brand's common parameters, so they
    // are picked out before the tables are asked.
    void ExpectShapesAtBrand() const {
        for (const auto& [name, shape] : brand) {
            SCOPED_TRACE(name);
            if (name == "registered" || name == "session_start") EXPECT_EQ(shape, "");
            else if (kBrandsOwn.contains(name)) EXPECT_EQ(shape, kBrandsOwn.at(name) + kBrandCommon);
            else if (kNewer.contains(name)) EXPECT_THAT(NewerShapes(name, kBrandCommon), Contains(shape));
            else ADD_FAILURE() << "not listed above:" << shape;
        }
    }

    // A milestone's one parameter is its name.
    void ExpectShapesOnThePhone() const {
        // An older event has HERO_FORCE between the common parameters and its own. A name outside
        // kOlder is taken for a milestone, so level_03 must have the shape " level_03#".
        for (const auto& [name, shape] : phone)
            EXPECT_EQ(Bare(shape),
                      kOlder.contains(name) ? kOlderCommon + " HERO_FORCE#" + kOlder.at(name) : " " + name + "#");
    }

    LocalServer server{folder + "/server", PackedContent::OfFolder(ContentFolder::Shipped())};
    Heard maker, brand, phone;
    std::vector<std::string> funnel;
    uint64_t steps = 0, bestStagesAtMaker = 0, bestStagesAtBrand = 0;
    std::string sent;
    std::set<std::string> secrets;
};

TEST_F(FirstHour, ArrivesAtTheCollectorsInItsShapesAndWithoutThePlayersSecrets) {
    // Must be on before the play begins, because the log is searched at the end for the reports
    // and for the secrets.
    Log::verbose = true;
    testing::internal::CaptureStderr();
    Play(kFirstSignIn + "until Story 10");
    Bot bot;
    Hands::frameSeconds = 1 / 20.0;
    bot.habits.clovers = true;
    while (Player::GetBestStage() < 2 || ActionArcadeSystem::IsTutorial()) bot.Play(1);
    AskForSyncKey();
    // Remembered so that the test can show that reports went out while the record already held the
    // key; without them its absence would prove nothing.
    const uint64_t stepsBeforeTheKey = steps;
    bot.Play(3600);
    const uint64_t bestStage = Player::GetBestStage();
    Play("away 5\nrun 3");
    const std::string log = testing::internal::GetCapturedStderr();
    Log::verbose = false;

    ExpectShapesAtMaker();
    ExpectShapesAtBrand();
    ExpectShapesOnThePhone();
    EXPECT_THAT(Names(maker), IsSupersetOf({"device_spec_info", "session", "user_info", "progress", "APP_LAUNCHED",
                                            "STATE_INFO", "MISSION_COMPLETE", "GUIDE_MISSION_CLEAR", "GET_JEWEL",
                                            "USER_LEVEL_UP", "TRAINING_LEVEL_UP", "EQUIPMENT_EARNED", "SESSION_CONNECT",
                                            "DUNGEON_END", "QUEST_CLEAR", "RETURN_START"}));
    EXPECT_THAT(Names(brand), IsSupersetOf({"registered", "session_start", "game_ready", "level_start", "level_clear",
                                            "player_levelup", "currency_earned", "HARD_CURRENCY_EARNED"}));
    EXPECT_THAT(Names(phone), IsSupersetOf({"Tutorial_Completed", "level_03", "MISSION_COMPLETE"}));
    EXPECT_TRUE(std::ranges::is_sorted(funnel));
    // Sorting alone would let a repeated or skipped step pass; the exact count doesn't.
    EXPECT_EQ(funnel.size(), 13u);
    // From stage 1 to a best stage of 30 there are 29 steps, each of which must have been told.
    EXPECT_GE(bestStagesAtMaker, bestStage - 1);
    EXPECT_GE(bestStagesAtBrand, bestStage - 1);
    EXPECT_GT(steps, stepsBeforeTheKey);  // each carries the whole record

    // The session's token and the sync key at least. With an empty set the loop below would pass
    // without looking at anything.
    EXPECT_GE(secrets.size(), 2u);
    // Shows that the log was captured and tells of reports, so that finding no secret in it means
    // something.
    EXPECT_NE(log.find("mobile analytics: MISSION_COMPLETE"), log.npos);
    for (const std::string& secret : secrets) {
        EXPECT_EQ(sent.find(secret), sent.npos) << secret;
        EXPECT_EQ(log.find(secret), log.npos) << secret;
    }
}

}  // namespace
