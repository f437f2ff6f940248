/*
 * Gathers the parameters of each older event into two collections, one for the maker's collector
 * and one for the mobile service, and sends both from Log. Log fills them in a fixed order: a
 * begin function lays down the common facts, the event's own parameters follow, and an optional
 * finish step adds or corrects the rest. The public functions choose the event name, the keys and
 * these two steps. Player data may be absent, so the functions here that read it directly test for
 * it first.
 */
#include "analytics/AppEventManager.h"

#include <cmath>

#include "analytics/AnalyticsNames.h"
#include "analytics/AppEventButton.h"
#include "analytics/NewAppEvent.h"
#include "analytics/PlayerFacts.h"
#include "analytics/maker/WrenEvent.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/services/OutsideServices.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/io/Storage.h"
#include "events/model/BiweeklyRecords.h"

void SpecDataManager::ReportMissingOption(std::string_view key) { AppEventManager::SPEC_OPTION_NULL(key); }

namespace AppEventManager {

namespace {

using Analytics::Own, Analytics::Parameter, Analytics::Parameters;
using Player = PlayerDataManager;
using E = AnalyticsEventName;
using P = AnalyticsEventParameter;

// The mobile service knows only texts, 64-bit signed integers and doubles.
Parameter Widened(Parameter parameter) {
    // An int32_t 7 becomes the int64_t 7. A uint64_t becomes a double, which is exact up to 2^53;
    // larger amounts may lose their last digits. A value of any other type but float passes
    // unchanged.
    auto& value = parameter.value;
    if (const auto* count = std::get_if<int32_t>(&value)) value = int64_t(*count);
    else if (const auto* amount = std::get_if<uint64_t>(&value)) value = double(*amount);
    else if (const auto* fraction = std::get_if<float>(&value)) value = double(*fraction);
    return parameter;
}

// An event's parameters, twice. For a few events the two differ.
struct Views {
    Analytics::ParameterTable table;  // for the maker's collector
    Analytics::ParameterTable list;   // for the mobile service

    // The table decides for both: a parameter that it turns down stays out of the list too. The
    // table keeps the original type, and only the list's copy is widened.
    void Add(const Parameters& parameters) {
        for (const Parameter& parameter : parameters)
            if (table.Add(parameter)) list.Add(Widened(parameter));
    }
};

// ---- What an event begins with

void CommonParameters(Views& views) {
    views.Add(PlayerFacts::Older());
    views.list.Add({"HERO_FORCE", PlayerFacts::Power()});
}

// Add fills both collections, so the common facts are laid down first and the table is emptied
// afterwards. What Log adds later still goes to both, so the collector gets the own parameters
// without the common facts.
void CommonParametersInListOnly(Views& views) {
    CommonParameters(views);
    views.table = {};
}

void NewCommonParameters(Views& views) {
    views.Add(PlayerFacts::Newer());
    const float paid = Player::playerData ? Player::GetTotalPayment() : 0;
    // Cuts the sum to two decimals and never rounds up: 12.349 becomes 1234 hundredths, then
    // 12.34. Set touches only the list, so the table keeps what Newer gave it.
    views.list.Set({P::pay_amount, double(std::trunc(paid * 100) / 100)});
}

void TimeAndDevice(Views& views) {
    views.Add({{P::CURRENT_TIME, Timer::TimeString()}, {P::DEVICE_INFO, Files::DeviceId()}});
}

void AccountTimeAndDevice(Views& views) {
    views.Add({{P::ID, Player::UID}});
    TimeAndDevice(views);
}

void Log(Analytics::Name event, Own own = {}, void (*begin)(Views&) = CommonParameters,
         const std::function<void(Views&)>& finish = {}) {
    // The function captures by reference, the caller's texts included, so it must run before Log
    // returns.
    Analytics::Raise(event, own, [&] {
        Views views;
        begin(views);
        views.Add(own);
        // Comes after the own parameters because some finish steps replace or rename what those
        // have just put in.
        if (finish) finish(views);
        Faults::Guard("the maker's analytics", [&] { WrenEvent::ReportCustom(event, views.table.entries); });
        AnalyticsServices::Instance->mobile->LogEvent(event, views.list.entries);
    });
}

std::string DungeonText(eStageType type) {
    switch (type) {
        case eStageType::Gold:
            return "gold";
        case eStageType::Eq:
            return "equipment";
        case eStageType::Stone:
            return "jewel";
        case eStageType::Relics:
            return "scroll";
        case eStageType::Master:
            return Format("master_{0}", int(PlayerFacts::MasterWeapon()));
        default:
            return "";
    }
}

// The biweekly event sells the same products every time, so the event's id tells them apart.
std::string GetPurchaseID(Text id) {
    const int32_t event = Player::playerData ? Player::GetBiweeklyEventDataSet()._id : 0;
    // With the event id 12, "biweekly_pass" becomes "biweekly_pass_by_12". An id without
    // "biweekly" in it, or a missing player or event, leaves the text as it is.
    return id.find("biweekly") != id.npos && event > 0 ? Format("{0}_by_{1}", id, event) : std::string(id);
}

}  // namespace

// ---- Sessions and faults

void FirstLogin() {
    if (Player::playerData) NewAppEvent::BestStageUpdated(Player::GetBestStage());
    Log(E::FIRST_LOGIN, {}, AccountTimeAndDevice);
}

// The collector gets this event with no parameters; the mobile service gets the common ones.
void SessionStart() { Log(E::SESSION_START, {}, CommonParametersInListOnly); }
void LoseFocus() { Log(E::LOSE_FOCUS); }
void LinkedPlatformPaste() { Log(E::LINKED_PLATFORM_PASTE); }
void SPEC_OPTION_NULL(Text missingOption) { Log(E::SPEC_OPTION_NULL, {{"res_value", missingOption}}, TimeAndDevice); }
void Crash(Text message) { Log(E::CRASH, {{"res_value", message}}, TimeAndDevice); }

void BUTTON_CLICKED_MIN() {
    // Taking the clicks also empties the counter, so each click is reported once. A period without
    // clicks raises nothing.
    const std::string clicks = AppEventDataContainer::TakeButtonInteractions();
    if (!clicks.empty()) Log(E::BUTTON_CLICKED_MIN, {{"JSON", clicks}});
}

// ---- Stages and dungeons

void FirstEnterStage() { Log(E::FIRST_ENTER_STAGE); }
void ReturningStage(uint64_t stage) { Log(E::RETURNING_STAGE, {{P::RETURN_STAGE, stage}}); }

void UpdateBestStage(uint64_t stage) {
    const Parameter best{P::BEST_STAGE, stage};
    Log(E::UPDATE_BEST_STAGE, {best}, CommonParameters, [&](Views& views) {
        // Set puts the new stage in place even if the common parameters already brought one under
        // this name. Both collections are set by hand, since this does not pass through
        // Views::Add: the table holds the uint64_t, the list a double.
        views.table.Set(best);
        views.list.Set(Widened(best));
        views.Add(PlayerFacts::Stats());
    });
}

void StageFailed(uint64_t stage, Text reason) {
    Log(E::STAGE_FAILED, {{P::FAIL_STAGE, stage}, {P::FAIL_STAGE_REASON, reason}}, CommonParameters,
        [](Views& views) { views.Add(PlayerFacts::Stats()); });
}

void EnterDungeon(eStageType type, int number) {
    Log(E::ENTER_DUNGEON, {{P::DUNGEON_TYPE, DungeonText(type)}, {P::DUNGEON_NUMBER, number}});
}

void ExitDungeon(eStageType type, int number, Text dungeonResult) {
    Log(E::EXIT_DUNGEON,
        {{P::DUNGEON_TYPE, DungeonText(type)}, {P::DUNGEON_NUMBER, number}, {P::PLAY_RESULT, dungeonResult}});
}

void DUNGEON_END(eStageType dungeonType, int level, Text type, Text ad) {
    // The one event here that begins with the newer common parameters. It sends its level as text
    // and takes its keys from the lower-case names.
    Log(E::DUNGEON_END,
        {{P::at, DungeonText(dungeonType)}, {P::level, NumberText(level)}, {P::type, type}, {P::ad, ad}},
        NewCommonParameters, [](Views& views) { views.Add(PlayerFacts::Equipment()); });
}

// ---- Growth and quests

void MissionComplete() { Log(E::MISSION_COMPLETE); }
void WeaponInfo() { Log("WEAPON_INFO"); }

void QUSET_CLEAR(Text questGroup, Text questType, Text rewardType, Text amount) {
    Log(E::QUEST_CLEAR, {{"KEY", questGroup}, {"CATEGORY", questType}, {"REWARD", rewardType}, {"AMOUNT", amount}});
}

void COSTUME_EARNED(Text key, Text costumeId, Text currency, Text price) {
    Log(E::COSTUME_EARNED, {{"KEY", key}, {"NAME", costumeId}, {"CURRENCY", currency}, {"AMOUNT", price}});
}

void TRAINING_INFO(Text atk, Text hp, Text hpRecover) {
    Log(E::TRAINING_INFO, {{"ATK", atk}, {"HP", hp}, {"HP_RECOVER", hpRecover}});
}

// ---- Gems, purchases and advertisements

void UseJewel(Text itemId, Text itemDetail, uint64_t amount, Text category) {
    // The finish step renames the last entry of the list, so CATEGORY must stay the last own
    // parameter. The collector then sees "CATEGORY" and the mobile service "category".
    Log(E::USE_JEWEL, {{P::ITEM_ID, itemId}, {P::ITEM_DETAIL, itemDetail}, {"AMOUNT", amount}, {"CATEGORY", category}},
        CommonParameters, [](Views& views) { views.list.entries.back().name = "category"; });
}

void GetJewel(Text acquisitionFrom, uint64_t amount, Text category) {
    Log(E::GET_JEWEL,
        {{P::ACQUISITION_ROUTE, acquisitionFrom}, {P::ACQUISITION_QUANTITY, amount}, {"CATEGORY", category}});
}

void ShowRewardAd(Text adType) { Log(E::SHOW_REWARD_AD, {{P::AD_TYPE, adType}}); }
void InAppPurchase(Text purchaseId) { Log(E::IN_APP_PURCHASE_SUCCESS, {{P::PURCHASE_ID, GetPurchaseID(purchaseId)}}); }

void SHOW_SPECIAL_PACKAGE(Text shopSpecPid) {
    Log("SHOW_SPECIAL_PACKAGE", {{"PACKAGE_ID", shopSpecPid}}, CommonParametersInListOnly);
}

void PURCHASE_SPECIAL_PACKAGE(Text shopSpecPid, Text time_to_purchase, int64_t equipment_type_1,
                              int64_t equipment_type_2, int64_t fairy_area_1, int64_t fairy_area_2) {
    // Only PACKAGE_ID goes to both receivers. The other values are added to the list directly,
    // which skips Widened; that works because they are texts and int64_t, which the mobile service
    // takes as they are.
    Log("PURCHASE_SPECIAL_PACKAGE", {{"PACKAGE_ID", shopSpecPid}}, CommonParametersInListOnly, [&](Views& views) {
        views.list.Add({"TIME_TO_PURCHASE", time_to_purchase});
        views.list.Add({"EQUIPMENT_TYPE_1", equipment_type_1});
        views.list.Add({"EQUIPMENT_TYPE_2", equipment_type_2});
        views.list.Add({"FAIRY_AREA_1", fairy_area_1});
        views.list.Add({"FAIRY_AREA_2", fairy_area_2});
    });
}

// ---- Season and biweekly events

void EVENT_CURRENCY_EARNED(Text category, Text categoryDetail, Text amount) {
    Log(E::EVENT_CURRENCY_EARNED, {{"CATEGORY", category}, {"CATEGORY_DETAIL", categoryDetail}, {"AMOUNT", amount}});
}

void EVENT_CURRENCY_SPENT(Text category, Text categoryDetail, Text amount) {
    Log(E::EVENT_CURRENCY_SPENT, {{"CATEGORY", category}, {"CATEGORY_DETAIL", categoryDetail}, {"AMOUNT", amount}});
}

void EVENT_GAME(Text count, Text reward, Text amount, Text restart) {
    Log(E::EVENT_GAME, {{"COUNT", count}, {"REWARD", reward}, {"AMOUNT", amount}, {"RESTART", restart}});
}

void EVENT_PASS_GET_GIFT(Text stepId, Text itemType, Text amount, Text days, Text event_key, Text paidPass) {
    Log(E::EVENT_PASS_GET_GIFT, {{"NUMBER", stepId},
                                 {"CATEGORY", itemType},
                                 {"AMOUNT", amount},
                                 {"DAYS", days},
                                 {"EVENT_KEY", event_key},
                                 {"TYPE", paidPass}});
}

// CATEGORY carries the product here, while in EVENT_PASS_GET_GIFT it carries the item type, so the
// key has to be read together with the event. All arguments are texts, so the compiler cannot
// notice two that are swapped.
void PURCHASED_EVENT_SHOP(Text productId, Text passStep, Text days, Text event_key, Text paidPass) {
    Log(E::PURCHASED_EVENT_SHOP,
        {{"CATEGORY", productId}, {"NUMBER", passStep}, {"DAYS", days}, {"EVENT_KEY", event_key}, {"TYPE", paidPass}});
}

void EVENT_RANDOM_BOARD_GET_GIFT(Text itemType, Text amount, Text reset_count, Text days, Text event_key,
                                 Text paidPass) {
    Log(E::EVENT_RANDOM_BOARD_GET_GIFT, {{"CATEGORY", itemType},
                                         {"AMOUNT", amount},
                                         {"RESET_COUNT", reset_count},
                                         {"DAYS", days},
                                         {"EVENT_KEY", event_key},
                                         {"TYPE", paidPass}});
}

}  // namespace AppEventManager
