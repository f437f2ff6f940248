// Two ladders climbed with points: the VIP levels and the season pass.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"

ENUM(eSeasonQuestType, Gem, Dungeon, Return, SoulCage, Rush, None, SeasonBuy)

struct VipInfo {
    int32_t _vip = 0, _point = 0;  // of older records
    int32_t _obscuredVip = 0;      // the level, from 0
    int32_t _obscuredPoint = 0;    // towards the next level
    int32_t _accumulatedPoint = 0;
    int32_t _obscuredVipCheck = 0;       // 1: `ConvertObscured` has run, 2: and `CreditHeldBack`
    std::vector<int32_t> _rewardedList;  // levels whose reward was collected
    FIELDS(_vip, _point, _obscuredVip, _obscuredPoint, _accumulatedPoint, _obscuredVipCheck, _rewardedList)

    // `at` and `at_detail` name the source for analytics; isShow: the gauge of the top bar follows.
    // Before the ladders open the points only wait in `_accumulatedPoint`.
    void AddPoint(int32_t point, const std::string& at, const std::string& at_detail, bool isShow);
    void CreditHeldBack();  // those that have waited: once for each record, when the ladders are open
    void MinusPoint(int32_t point);
    void ProcessLevelUp();
    bool IsVipMaxLevel() const;
    static void NotiCheck();  // the red dots of the levels' rewards

    inline static Notice<> OnShowPoint;  // for the gauge: before a gain, and again after it
    inline static Notice<> OnLevelUp;

    void ConvertObscured();  // once for each record: takes over the level of an older one
    void InitAccumulated();  // for records from before `_accumulatedPoint`
    void CheckPointReset();  // once for each record
};

struct SeasonPassInfo {
    std::vector<int32_t> _freeRewarded, _payedRewarded;  // steps, from 0
    int32_t _step = 0;                                   // of older records
    int32_t _obscuredStep = 0;                           // steps reached
    int32_t _jewelStep = 0;                              // of the jewel chest, reached after the last step
    int32_t _cnt = 0;                                    // of older records
    int32_t _obscuredCnt = 0;                            // points towards the next step
    int32_t _payed = 0;                                  // of older records
    int32_t _obscuredPayed = 0;                          // 1: with the paid track
    int32_t _useGemCnt = 0;                              // gems left over at the last spending; nothing counts them
    int32_t _lastSeason = 0;                             // the season all this belongs to
    int32_t _jewelChest = 0;                             // gems in it
    int32_t _obscuredConvertCheck = 0;                   // 1: `ConvertObscured` has run
    FIELDS(_freeRewarded, _payedRewarded, _step, _obscuredStep, _jewelStep, _cnt, _obscuredCnt, _payed, _obscuredPayed,
           _useGemCnt, _lastSeason, _jewelChest, _obscuredConvertCheck)

    int32_t Step() const { return _obscuredStep + _jewelStep; }
    bool AllStepsReached() const;

    // `type` and `questValue` tell the toast where the points come from.
    void AddCnt(int32_t cnt, int32_t type, int32_t questValue, int32_t at_detail);
    void ProcessLevelUp();
    void ProcessJewelLevelUp();
    static int32_t GetNextNeedPointForJewelStep(int32_t chestLevel);
    static int32_t GetJewelReward(int32_t chestLevel);
    void StartSeason(int32_t season);  // a bought chest is posted, all else is lost
    void ResetSeason(int32_t season);  // the same, and shows it
    static void CheckNoti();           // the red dots of the steps' rewards

    inline static Notice<eSeasonQuestType, int32_t> OnShowPoint;  // for the gauge: after a gain
    inline static Notice<> OnPointAdded, OnSeasonReset;

    void ConvertObscured();  // once for each record: takes over the progress of an older one
};
