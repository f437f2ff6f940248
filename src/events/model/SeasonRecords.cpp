#include "events/model/SeasonRecords.h"

#include <algorithm>

#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "data/time/EventDay.h"
#include "events/model/PassLadder.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonSpecs.h"

namespace {

Rows<SeasonEventPassSpecData> Steps() {
    return SpecDataManager::GetSeasonEventPassSpecsByEventId(SpecDataManager::GetCurSeasonEventId(), true);
}

}  // namespace

// ---- Events come and go

void DynamicSeasonEventData::UpdateDynamicSpecData() {
    if (Timer::Time() >= periodDate) ResetDynamicSeasonEvent();
    specData = SpecDataManager::GetCurSeasonEventSpecData();
    if (!specData) return;
    const bool begins = id != specData->id;
    if (begins) ResetDynamicSeasonEvent();
    id = specData->id;
    UpdateDateTime();
    UpdateQuestData();
    if (begins) {
        PassData.InitializeRewardCellList();
        SeasonEventSystem::OnEventChanged();
    }
    CheckAlert();
}

void DynamicSeasonEventData::CheckUpdateDynamicSeasonEvent() {
    UpdateDynamicSpecData();
    SeasonEventSystem::OnEventChanged();
    PlayerDataManager::AppendSave();
    GameHost::ForceSaveUserData();
}

void DynamicSeasonEventData::ResetDynamicSeasonEvent() {
    boardIdx = 1;
    eventDice = eventCoin = 0;
    eventMileage = 0;
    accGetDiceCount = accUseDiceCount = accGetCoinCount = accUseCoinCount = accGetMileageRewardCount = 0;
    for (SeasonEventQuest& quest : quests) quest.InitData();
    id = 0;
    endDate = periodDate = DateTime::Latest();
    EventGemBuyCount = EventSkillBuyCount = EventRelicBuyCount = 0;
    IsShowAlert = false;
    PassData.InitializeData();
    SeasonEventSystem::OnEventChanged();
}

void DynamicSeasonEventData::UpdateDateTime() {
    if (!specData) return;  // a schedule that has lost its row must not end the event early
    startDate = Utils::DateOf(specData->start_date);
    endDate = Utils::DateOf(specData->end_date);
    periodDate = specData->grace_period_date.empty() ? endDate : Utils::DateOf(specData->grace_period_date);
}

void DynamicSeasonEventData::UpdateQuestData() {
    const auto rows = SpecDataManager::GetSeasonEventQuestSpecDatas(id);
    std::erase_if(quests, [&](const SeasonEventQuest& quest) {
        return std::ranges::find(rows, quest.id, &SeasonEventQuestSpecData::id) == rows.end();
    });
    for (const auto* row : rows)
        if (std::ranges::find(quests, row->id, &SeasonEventQuest::id) == quests.end()) quests.push_back({row->id});
}

bool DynamicSeasonEventData::IsPeriodTime() const {
    const DateTime now = Timer::Time();
    return id != 0 && endDate < now && now <= periodDate;
}

void DynamicSeasonEventData::CheckAlert() {
    if (IsShowAlert || PlayerDataManager::GetBestStage() < SpecDataManager::GetStageOption("EVENT_SPRING_UNLOCK_STAGE"))
        return;
    if (IsValid() && Timer::Time() <= endDate) SeasonEventSystem::OnAlertDue();
}

// ---- Its currencies

void DynamicSeasonEventData::AddEventDice(uint32_t amount, const std::string& at) {
    if (id == 0) return;
    eventDice += amount;
    accGetDiceCount += amount;
    QuarixAnalyticsManagerWrapper::LogCurrencyEarned("season_event_dice", at, amount);
}

bool DynamicSeasonEventData::UseEventDice(uint32_t amount, const std::string& at) {
    if (!specData || eventDice < amount) return false;
    eventDice -= amount;
    accUseDiceCount += amount;
    QuarixAnalyticsManagerWrapper::LogCurrencySpent("season_event_dice", at, amount);
    return true;
}

void DynamicSeasonEventData::AddEventCoin(uint32_t addCoin, const std::string& at) {
    if (id == 0) return;
    eventCoin += addCoin;
    accGetCoinCount += addCoin;
    QuarixAnalyticsManagerWrapper::LogCurrencyEarned("season_event_main_currency", at, addCoin);
}

bool DynamicSeasonEventData::UseEventCoin(uint32_t useCoin, const std::string& at) {
    if (id == 0 || eventCoin < useCoin) return false;
    eventCoin -= useCoin;
    accUseCoinCount += useCoin;
    QuarixAnalyticsManagerWrapper::LogCurrencySpent("season_event_main_currency", at, useCoin);
    return true;
}

void DynamicSeasonEventData::AddEventMileage(int32_t amount, const std::string& at) {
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

// ---- The pass

void SeasonEventPassData::InitializeData() {
    *this = {};
    _step = 1;
    InitializeRewardCellList();
    InitializeChestDueDate();
}

void SeasonEventPassData::InitializeRewardCellList() {
    _rewardList.clear();
    if (SpecDataManager::GetCurSeasonEventId() == 0) return;
    for (const auto* row : Steps()) _rewardList.push_back({row->id});
}

std::vector<PassCellData>& SeasonEventPassData::rewardList() {
    if (_rewardList.empty()) InitializeRewardCellList();
    return _rewardList;
}

void SeasonEventPassData::InitializeChest(bool isInitializePoint) {
    if (isInitializePoint) _obscuredChestPoint = 0;
    _chestRewardCount = 0;
    InitializeChestDueDate();
}

void SeasonEventPassData::InitializeChestDueDate() {
    if (const auto* row = SpecDataManager::GetCurSeasonEventSpecData()) _chestDueDate = EventDay::End(row->end_date);
}

bool SeasonEventPassData::IsChestOpened() const { return _step >= int32_t(Steps().size()); }

void SeasonEventPassData::AddPoint(int32_t point, int32_t multiple, bool isShowPointUI, const std::string& questType) {
    if (SpecDataManager::GetCurSeasonEventId() == 0 || PlayerDataManager::IsPeriodTime()) return;
    if (!CheckChestDueDateValid()) InitializeChest(false);

    const int32_t before = _step;
    const int64_t left = ClimbPass(Steps(), int64_t(point) * multiple, _step, _obscuredPoint);
    if (const auto* bank = SpecDataManager::GetCurCoinBankSpecData()) Deposit(left, bank->point, bank->coinbank_count);
    if (_step > before || left > 0) SeasonEventSystem::CheckNoti();
    if (isShowPointUI) OnShowPoint(questType, multiple);
}
