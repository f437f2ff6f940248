// The player's state of the current biweekly event. It belongs to one schedule row and starts anew with the next.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"

struct BiweeklyEventSpecData;

ENUM(eBiweeklyThemeType, Common, Stone, Firefly, Fossil)
ENUM(eBiweeklyEventGameType, None, Billboard)
ENUM(eBiweeklyEventPassPointRewardType, None, WaveBossClear, DailyReward, EquipmentSummon, EquipmentUpgrade,
     PetCageOpen, PetUpgrade, EnemyKill, DungeonClear, MonsterCardUpgrade)

struct BiweeklyEventPassCellData {
    int32_t _stepIdx = 0;
    int32_t _isFreeRewarded = 0;
    int32_t _isPayedRewarded = 0;
    FIELDS(_stepIdx, _isFreeRewarded, _isPayedRewarded)
};

// A ladder of steps climbed with points, and behind the last step a chest with a number of openings a day.
struct BiweeklyEventPassData {
    int32_t _obscuredPoint = 0;  // towards the next step
    int32_t _step = 0;           // 1 at the start of an event
    int32_t _obsucredPayed = 0;
    int32_t _obscuredChestPoint = 0;
    int32_t _chestRewardCount = 0;  // opened today
    std::string _chestDueDate;      // end of the chest's day
    int32_t _bossKillCount = 0, _rushCount = 0, _enemyKillCount = 0, _permanTrainingCount = 0;
    std::vector<BiweeklyEventPassCellData> _rewardList;
    FIELDS(_obscuredPoint, _step, _obsucredPayed, _obscuredChestPoint, _chestRewardCount, _chestDueDate, _bossKillCount,
           _rushCount, _enemyKillCount, _permanTrainingCount, _rewardList)

    void InitializeData();
    void InitializeRewardCellList();
    void InitializeChest(bool isInitializePoint);  // a new day
    void InitializeChestDueDate();
    bool CheckChestDueDateValid() const;

    // `isShowPointUI`: the gauge on the game screen follows.
    void AddPoint(int32_t point, int32_t multiple, eBiweeklyEventPassPointRewardType source, bool isShowPointUI);
    inline static Notice<eBiweeklyEventPassPointRewardType, int32_t> OnShowPoint;  // before a gain, and again after it
    bool IsChestOpened() const;                                                    // the last step is reached
    static bool isBoostMode();  // the last two days: points count double
    bool IsPayedUser() const { return _obsucredPayed == 1; }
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

    // Tickets. Both do nothing below the stage that opens the event.
    void AddCurrency(int32_t addAmount, const std::string& at, const std::string& at_detail);
    void SpendCurrency(int32_t spendAmount);  // the caller has checked the balance
};
