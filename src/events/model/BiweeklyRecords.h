// The player's state of the current biweekly event. It belongs to one schedule row and starts anew with the next.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"
#include "events/model/PassRecord.h"

struct BiweeklyEventSpecData;

ENUM(eBiweeklyThemeType, Common, Stone, Firefly, Fossil)
ENUM(eBiweeklyEventGameType, None, Billboard)
ENUM(eBiweeklyEventPassPointRewardType, None, WaveBossClear, DailyReward, EquipmentSummon, EquipmentUpgrade,
     PetCageOpen, PetUpgrade, EnemyKill, DungeonClear, MonsterCardUpgrade)

struct BiweeklyEventPassData : PassRecord {
    int32_t _bossKillCount = 0, _rushCount = 0, _enemyKillCount = 0, _permanTrainingCount = 0;
    FIELDS_OF(PassRecord, _bossKillCount, _rushCount, _enemyKillCount, _permanTrainingCount)

    void InitializeData();
    void InitializeRewardCellList();
    void InitializeChest(bool isInitializePoint);  // a new day
    void InitializeChestDueDate();

    // `source` None: bought or won. `isShowPointUI`: the gauge on the game screen follows.
    void AddPoint(int32_t point, int32_t multiple, eBiweeklyEventPassPointRewardType source, bool isShowPointUI);
    inline static Notice<eBiweeklyEventPassPointRewardType, int32_t> OnShowPoint;  // before a gain, and again after it
    bool IsChestOpened() const;                                                    // the last step is reached
    static bool isBoostMode();  // the last two days: points count double
    void ConvertToPayedUser();
};

struct BiweeklyEventGameBillboardCellData {
    int32_t _idx = 0;
    int32_t _tier = 0;
    int32_t _rewardId = 0;
    int32_t _rewardSubId = -1;  // the pick of a random reward; -1: none yet
    int32_t _isRewarded = 0;
    FIELDS(_idx, _tier, _rewardId, _rewardSubId, _isRewarded)
};

// The board: 35 prizes, won one by one. The player chooses the grand one.
struct BiweeklyEventGameBillboardData {
    static constexpr int32_t GRAND_CELL_SIZE = 1, RARE_CELL_SIZE = 4, NORMAL_CELL_SIZE = 30;

    std::string _grandType = "none";  // "equipment", "pet", "monstercard"
    int32_t _grandId = 0;
    std::vector<BiweeklyEventGameBillboardCellData> _boardList;
    FIELDS(_grandType, _grandId, _boardList)

    void InitializeBillboard();
    void ResetBillboardData(const std::string& grandType, int32_t grandId, bool isAccResetCount);
    void AddBoardCellToList(int32_t idx, int32_t tier, int32_t rewardId);
    bool SetRewardToBoardList(int32_t idx);  // false: won already
    void SetSubIdToBoardList(int32_t idx, int32_t subId);
    bool HasGrandReward() const { return !_grandType.empty() && _grandType != "none"; }
    bool IsFull() const;  // no cell is left to win
};

struct BiweeklyEventdailyRewardCellData {
    int32_t _step = 0;  // the day
    int32_t _isRewarded = 0;
    FIELDS(_step, _isRewarded)
};

struct BiweeklyEventdailyRewardData {
    std::vector<BiweeklyEventdailyRewardCellData> _rewardCellList;
    FIELDS(_rewardCellList)

    void InitializeRewardCellList();
    BiweeklyEventdailyRewardCellData* GetRewardCellByStep(int32_t step);
    bool SetRewardToCellList(int32_t step);  // false: claimed already
    bool IsExistRewardableCell() const;      // of today or a day that was missed
};

struct BiweeklyEventShopCellData {
    int32_t _id = 0;
    int32_t _buyCount = 0;   // today
    std::string _adEndTime;  // end of the advertisement's waiting time
    FIELDS(_id, _buyCount, _adEndTime)
};

struct BiweeklyEventShopData {
    std::string _shopDueDate;  // end of the shop's day
    std::vector<BiweeklyEventShopCellData> _shopItemList;
    FIELDS(_shopDueDate, _shopItemList)

    void InitializeShop();
    void InitializeShopDueDate();
    void InitializeShopItemList();
    bool CheckShopDueDateValid() const;
    TimeSpan GetShopLeftTimeToEnd() const;

    BiweeklyEventShopCellData* GetShopCellById(int32_t id);
    void AddShopCellBuyCount(int32_t id, int32_t countToAdd);
    void ResetItemAdTime(int32_t id, int32_t addTime);  // in seconds from now
    DateTime GetAdEndTime(int32_t id) const;            // never watched: the earliest date
    bool IsAdEndTime(int32_t id) const;
    bool IsExistBuyableAdCell() const;
};

class BiweeklyEventDataSet {
public:
    int32_t _id = 0;  // the schedule row; -1: the event ended and none followed
    int32_t _eventId = 0;
    int32_t _obscuredCurrency = 0;  // tickets
    int64_t _accCurrencyAcquired = 0, _accCurrencySpend = 0;
    int64_t _accGameReset = 0;
    std::shared_ptr<BiweeklyEventGameBillboardData> _gameBillBoard;  // these four: none before the first event
    std::shared_ptr<BiweeklyEventdailyRewardData> _dailyReward;
    std::shared_ptr<BiweeklyEventPassData> _eventPass;
    std::shared_ptr<BiweeklyEventShopData> _eventShop;
    FIELDS(_id, _eventId, _obscuredCurrency, _accCurrencyAcquired, _accCurrencySpend, _accGameReset, _gameBillBoard,
           _dailyReward, _eventPass, _eventShop)

    eBiweeklyEventGameType curEventGameType = eBiweeklyEventGameType::None;
    eBiweeklyThemeType curEventThemeType = eBiweeklyThemeType::Common;
    Notice<> OnEventStateChange;  // an event began or ended
    Notice<> OnNeedUpdateUI;      // tickets or pass points changed
    static inline Notice<> OnThemeInitialize;

    // The schedule
    static int32_t GetNowOpenedKeyId();  // -1: none
    bool CheckNowOpenedEvent();          // begins, changes or ends the event when due
    void InitializeData();               // once after the record is loaded
    void ResetAndUpdateToNewSeason();
    void ResetEventData(int32_t prevEventId);
    void SetEventThemeType();
    const BiweeklyEventSpecData* EventSpecData() const;
    TimeSpan GetLeftTimeToEnd() const;
    TimeSpan GetSpendingTimeFromStart() const;
    int32_t GetSpendingDay() const { return GetSpendingTimeFromStart().Days(); }  // 0 in the first 24 hours

    // Tickets. Both do nothing below the stage that opens the event.
    void AddCurrency(int32_t addAmount, const std::string& at, const std::string& at_detail);
    void SpendCurrency(int32_t spendAmount);  // the caller has checked the balance
};
