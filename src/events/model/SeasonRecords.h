// The player's state of the current season event. It belongs to one schedule row and starts anew with the next.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"
#include "events/model/PassRecord.h"

struct SeasonEventSpecData;

struct SeasonEventQuest {  // nothing counts towards these; the pass's sources do the counting
    int32_t id = 0;
    int32_t currentValue = 0;
    int32_t completed = 0;
    FIELDS(id, currentValue, completed)

    void InitData() { currentValue = completed = 0; }
};

// Its chest is called the coin bank.
class SeasonEventPassData : public PassRecord {
public:
    // Progress of each source of points towards its next payout
    int32_t _reinforceCount = 0, _bossKillCount = 0, _enemyKillCount = 0, _returningCount = 0, _dungeonEnterCount = 0,
            _dungeonClearCount = 0, _rushCount = 0, _equipmentAcquisitionCount = 0, _purificationCount = 0,
            _dailyQuestCompleteCount = 0, _weeklyQuestCompleteCount = 0, _stageClearCount = 0;
    FIELDS_OF(PassRecord, _reinforceCount, _bossKillCount, _enemyKillCount, _returningCount, _dungeonEnterCount,
              _dungeonClearCount, _rushCount, _equipmentAcquisitionCount, _purificationCount, _dailyQuestCompleteCount,
              _weeklyQuestCompleteCount, _stageClearCount)

    void InitializeData();
    void InitializeRewardCellList();
    void InitializeChest(bool isInitializePoint);
    void InitializeChestDueDate();

    // `questType` is the deed, which isShowPointUI names on the game screen. Empty: the points were bought or won.
    void AddPoint(int32_t point, int32_t multiple, bool isShowPointUI, const std::string& questType);
    inline static Notice<std::string, int32_t> OnShowPoint;  // after a gain
    bool IsChestOpened() const;                              // the last step is reached, points go to the coin bank
    void ConvertToPayedUser();
};

// What was bought or won while no festival ran. The next one begins with it.
struct SeasonEventGoods {
    int32_t pass = 0, points = 0, dice = 0, coins = 0, mileage = 0;
    FIELDS(pass, points, dice, coins, mileage)
};

class DynamicSeasonEventData {
public:
    int32_t id = 0;         // the schedule row; 0: no event
    uint32_t boardIdx = 0;  // tile of the dice board
    uint32_t eventDice = 0, eventCoin = 0;
    int32_t eventMileage = 0;
    DateTime startDate, endDate, periodDate;  // periodDate: end of the grace period
    int64_t accGetDiceCount = 0, accUseDiceCount = 0, accGetCoinCount = 0, accUseCoinCount = 0;
    int64_t accGetMileageRewardCount = 0;
    std::vector<SeasonEventQuest> quests;
    SeasonEventPassData PassData;
    int32_t EventGemBuyCount = 0, EventSkillBuyCount = 0, EventRelicBuyCount = 0;
    bool IsShowAlert = false;  // this event has been announced
    SeasonEventGoods forNextEvent;
    FIELDS(id, boardIdx, eventDice, eventCoin, eventMileage, startDate, endDate, periodDate, accGetDiceCount,
           accUseDiceCount, accGetCoinCount, accUseCoinCount, accGetMileageRewardCount, quests, PassData,
           EventGemBuyCount, EventSkillBuyCount, EventRelicBuyCount, IsShowAlert, forNextEvent)

    const SeasonEventSpecData* specData = nullptr;  // the schedule row, attached by each refresh

    bool IsValid() const { return id != 0; }
    bool IsRunning() const;     // before its end
    bool IsPeriodTime() const;  // in the grace period

    void UpdateDynamicSpecData();          // begins or ends an event when due
    void CheckUpdateDynamicSeasonEvent();  // the same, then shows and saves it
    void ResetDynamicSeasonEvent();
    void UpdateDateTime();
    void UpdateQuestData();
    void CheckAlert();
    void ChangeTo(int32_t next);  // 0: none

    // What comes outside its time is kept for the next event; coins are good until the grace period ends.
    void KeepForNext(int32_t SeasonEventGoods::*kind, int32_t amount);

    // `at` names the place of the change for the reports. Spending answers false when the balance is too small.
    void AddEventDice(uint32_t amount, const std::string& at);
    bool UseEventDice(uint32_t amount, const std::string& at);
    void AddEventCoin(uint32_t addCoin, const std::string& at);
    bool UseEventCoin(uint32_t useCoin, const std::string& at);
    void AddEventMileage(int32_t amount, const std::string& at);
    bool UseEventMileage(int32_t amount, const std::string& at);  // unchecked: may leave a debt
};
