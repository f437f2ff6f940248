/*
 * Moves the player's season event record along with the schedule, keeps its currencies and lights
 * its red dots. FollowSchedule refreshes the dates, changes the event if it is due, hands out what
 * waited for a running event and then updates the dots, in that order. Goods that arrive when they
 * cannot be used go to forNextEvent, which outlives the change of event. The dice, coin and
 * mileage methods keep a balance and running totals side by side and report each movement.
 */
#include "events/model/SeasonEventSystem.h"

#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Lists.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/SeasonEventPass.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonShop.h"
#include "events/model/SeasonSpecs.h"

static bool GiveWhatWaited(DynamicSeasonEventData& event) {
    const SeasonEventGoods waited = event.forNextEvent;
    if (waited == SeasonEventGoods() || !event.IsRunning()) return false;
    const std::string at = "kept_from_before";
    // Cleared before anything is given, from the copy above. An adder that has to put its goods
    // back through KeepForNext would otherwise have them wiped.
    event.forNextEvent = {};
    if (waited.pass > 0) event.PassData.ConvertToPayedUser();
    if (waited.points > 0) event.PassData.AddPoint(waited.points, 1, false, "");
    if (waited.dice > 0) event.AddEventDice(uint32_t(waited.dice), at);
    if (waited.coins > 0) event.AddEventCoin(uint32_t(waited.coins), at);
    if (waited.mileage > 0) event.AddEventMileage(waited.mileage, at);
    PlayerDataManager::AppendSave();
    return true;
}

void SeasonEventSystem::FollowSchedule() {
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    // Dates are read again first, so that a changed schedule row counts in the comparison that
    // follows.
    event.UpdateDateTime();
    // An event that is held changes only after its grace time; with none held, a row in the
    // schedule is enough.
    const bool changes =
        event.IsValid() ? Timer::Time() > event.periodDate : SpecDataManager::GetCurSeasonEventSpecData() != nullptr;
    if (changes) event.CheckUpdateDynamicSeasonEvent();
    // Follows the change, since only a running event can take the goods.
    const bool given = GiveWhatWaited(event);
    // In the grace time the dots are updated on each call, because passing the end date sets off
    // neither of the other two conditions and the dots must go out.
    if (changes || given || event.IsPeriodTime()) CheckNoti();
}

void SeasonEventSystem::CheckNoti() {
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    if (!event.specData && SpecDataManager::GetCurSeasonEventSpecData()) event.CheckUpdateDynamicSeasonEvent();

    // Grace time counts as not running here, although coins can still be spent then.
    const bool runs = event.IsValid() && !event.IsPeriodTime();
    // The pass is asked only while the event runs, as asking brings its chest up to date and may
    // change the record.
    const bool game = runs && event.eventDice > 0, pass = runs && IsPassNoti();
    const bool package = runs && SeasonShop::IsAdReady();
    GameHost::SetNotification("SEASON_EVENT/EVENT_GAME", game);
    GameHost::SetNotification("SEASON_EVENT/EVENT_PASS", pass);
    GameHost::SetNotification("SEASON_EVENT/EVENT_PACKAGE", package);
    GameHost::SetNotification("SEASON_EVENT/EVENT_EXCHANGE", false);
    GameHost::SetNotification("SEASON_EVENT", game || pass || package);
}

uint64_t SeasonEventSystem::UnlockStage() { return SpecDataManager::GetStageOption("EVENT_SPRING_UNLOCK_STAGE"); }

bool SeasonEventSystem::IsUnlocked() { return PlayerDataManager::GetBestStage() >= UnlockStage(); }

bool SeasonEventSystem::IsPassNoti() {
    SeasonEventPass pass;
    pass.BringUpToDate();  // a new day opens the chest again
    return pass.IsExistClaimAble();
}

bool SeasonEventSystem::IsNotOpenedEventSkin(int32_t skinId) {
    const int32_t offeredBy = SpecDataManager::GetLastSeasonEventIdBySkinId(skinId);
    // Zero means that no event offers the skin, so there is nothing to wait for.
    if (offeredBy == 0) return false;
    const auto begun = SpecDataManager::GetBeforeSeasonEventSpecDataList();
    // If event 7 offers it and the list holds 5 and 6, the answer is true.
    return !FindBy(begun, &SeasonEventSpecData::id, offeredBy);
}

std::string SeasonEventSystem::GetThemeKey(std::string_view key) {
    const auto* row = SpecDataManager::GetCurSeasonLocalizingSpecData(key);
    // A key without a row for this event comes back unchanged, so callers need no check.
    return row ? row->call_localizing : std::string(key);
}

// ---- Events come and go

void DynamicSeasonEventData::UpdateDynamicSpecData() {
    specData = SpecDataManager::GetCurSeasonEventSpecData();
    // With 4 stored, a schedule showing 5 forces a change even before 4's grace time is over. With
    // no row, event 4 stays until periodDate. An empty record has the latest possible date there
    // and so does not count as over.
    const bool over = Timer::Time() >= periodDate, changes = over || (specData && id != specData->id);
    if (changes) ChangeTo(specData ? specData->id : 0);
    if (!specData) return;
    // Dates, quests and alert follow the change: it resets the dates and sets the id by which
    // quests are looked up, and the alert reads the new end date.
    UpdateDateTime();
    UpdateQuestData();
    if (changes) SeasonEventSystem::OnEventChanged();
    CheckAlert();
}

void DynamicSeasonEventData::ChangeTo(int32_t next) {
    // Held outside the record during the change and put back afterwards, whatever the change does
    // to the record.
    const SeasonEventGoods waiting = forNextEvent;  // belongs to no event yet
    const auto begin = [=, this] {
        ResetDynamicSeasonEvent();
        // Must follow the reset, which sets the id to 0.
        id = next;
        PassData.InitializeRewardCellList();
    };
    PlayerDataManager::GetPlayerData().seasonEventsAside.Change(*this, id, next, begin);
    forNextEvent = waiting;
}

void DynamicSeasonEventData::CheckUpdateDynamicSeasonEvent() {
    UpdateDynamicSpecData();
    // Listeners also hear of it when the update stopped early because the schedule has no row.
    SeasonEventSystem::OnEventChanged();
    GameHost::ForceSaveUserData();
}

void DynamicSeasonEventData::ResetDynamicSeasonEvent() {
    boardIdx = 1;
    eventDice = eventCoin = 0;
    eventMileage = 0;
    accGetDiceCount = accUseDiceCount = accGetCoinCount = accUseCoinCount = accGetMileageRewardCount = 0;
    // Quests are cleared but stay in the list; UpdateQuestData later removes those that the new
    // event lacks.
    for (SeasonEventQuest& quest : quests) quest.InitData();
    id = 0;
    // The latest date keeps an empty record from looking expired at each update. It does not look
    // running either, because the id is 0.
    endDate = periodDate = DateTime::Latest();
    EventGemBuyCount = EventSkillBuyCount = EventRelicBuyCount = 0;
    IsShowAlert = false;
    PassData.InitializeData();
    SeasonEventSystem::OnEventChanged();
}

void DynamicSeasonEventData::CheckAlert() {
    // The flag is not set here, so the notice can be raised again at a later update until it is.
    if (IsShowAlert || !SeasonEventSystem::IsUnlocked()) return;
    if (IsValid() && Timer::Time() <= endDate) SeasonEventSystem::OnAlertDue();
}

// ---- An event's currencies

void DynamicSeasonEventData::KeepForNext(int32_t SeasonEventGoods::*kind, int32_t amount) {
    // The member pointer picks the kind, and amounts add up: 3 dice waiting and 2 more make 5.
    forNextEvent.*kind += amount;
    Announce::Alert("season_event_kept_for_next");
}

void DynamicSeasonEventData::AddEventDice(uint32_t amount, const std::string& at) {
    if (!IsRunning()) return KeepForNext(&SeasonEventGoods::dice, int32_t(amount));
    eventDice += amount;
    // The total only grows until the reset, while the balance also falls with use.
    accGetDiceCount += amount;
    QuarixAnalyticsManagerWrapper::LogCurrencyEarned("season_event_dice", at, amount);
}

bool DynamicSeasonEventData::UseEventDice(uint32_t amount, const std::string& at) {
    // Checked before subtracting, so a refusal leaves balance, total and report untouched.
    if (!specData || eventDice < amount) return false;
    eventDice -= amount;
    accUseDiceCount += amount;
    QuarixAnalyticsManagerWrapper::LogCurrencySpent("season_event_dice", at, amount);
    return true;
}

void DynamicSeasonEventData::AddEventCoin(uint32_t addCoin, const std::string& at) {
    // Coins, unlike dice and mileage, are still added in the grace time, when they can be
    // exchanged.
    if (!IsRunning() && !IsPeriodTime()) return KeepForNext(&SeasonEventGoods::coins, int32_t(addCoin));
    eventCoin += addCoin;
    accGetCoinCount += addCoin;
    QuarixAnalyticsManagerWrapper::LogCurrencyEarned("season_event_main_currency", at, addCoin);
}

bool DynamicSeasonEventData::UseEventCoin(uint32_t useCoin, const std::string& at) {
    // Asks for the id and not for specData, so coins can be spent after the schedule has dropped
    // the event's row.
    if (id == 0 || eventCoin < useCoin) return false;
    eventCoin -= useCoin;
    accUseCoinCount += useCoin;
    QuarixAnalyticsManagerWrapper::LogCurrencySpent("season_event_main_currency", at, useCoin);
    return true;
}

void DynamicSeasonEventData::AddEventMileage(int32_t amount, const std::string& at) {
    if (!IsRunning()) return KeepForNext(&SeasonEventGoods::mileage, amount);
    eventMileage += amount;
    PlayerDataManager::OnUpdateEventMilage();
    QuarixAnalyticsManagerWrapper::LogCurrencyEarned("season_event_mileage", at, uint64_t(amount));
}

bool DynamicSeasonEventData::UseEventMileage(int32_t amount, const std::string& at) {
    eventMileage -= amount;
    PlayerDataManager::OnUpdateEventMilage();
    QuarixAnalyticsManagerWrapper::LogCurrencySpent("season_event_mileage", at, uint64_t(amount));
    return true;
}
