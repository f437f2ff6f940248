// What the game counts and remembers about play.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/DateText.h"
#include "data/player/AnalyticsRecords.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"
#include "progression/model/ProgressionRecords.h"
#include "shop/model/ShopRecords.h"

class EquipmentItem;
enum class SpecialPackageType : int;

struct KillCount {
    int32_t id = 0;  // of the monster
    int32_t value = 0;
    FIELDS(id, value)

    Notice<> OnUpdateKillCount;
};

struct DungeonInfo {  // one of the gold, gem, equipment and scroll dungeons
    int32_t index = 0;
    int32_t diff = 0;                            // the difficulty chosen
    int32_t clearDiff = 0, lastEnteredDiff = 0;  // the highest ones
    FIELDS(index, diff, clearDiff, lastEnteredDiff)

    bool isNew = false;  // a higher difficulty was just opened
};

ENUM(ePlayLog, FIRST_LAUNCH, SET_NICKNAME, GET_NOTICE_REWARD, GET_NEW_RANK_REWARD)

struct PlayLog {
    std::string key;  // a name of ePlayLog, or "rank_" and a ranking reward
    std::string time;
    FIELDS(key, time)
};

struct GamePlayData {
    static constexpr size_t kCardDailyPacks = 3;

    Mission currentMission;
    std::vector<std::shared_ptr<KillCount>> killCountList;
    std::vector<std::shared_ptr<SpecialPackageHistory>> specialPackageHistories;
    std::vector<int32_t> dialogueHistory;                      // steps seen
    std::vector<int32_t> equippedHistory, acquisitionHistory;  // equipment ids
    std::vector<std::string> equipmentCollections;
    std::vector<int32_t> petAcquisitionHistory, petSSSAccHistory;  // pet ids
    std::vector<std::string> encounterHistory;                     // bosses met
    int32_t wavefailCount = 0;
    int32_t middleBossKillCount = 0;
    int32_t totalKillCount = 0;
    bool tutorialFinished = false;
    int32_t maxReachedStage = 0;
    int32_t returningCount = 0;  // rebirths
    int32_t repeatableReturningCount = 0;
    int32_t weaponSwapCount = 0;
    int32_t playtime = 0;  // seconds
    int32_t rushCount = 0;
    int32_t repeatAbleGoldDungeonClearCount = 0, repeatAbleJewelDungeonClearCount = 0,
            repeatAbleEquipmentDungeonClearCount = 0, repeatAbleScrollDungeonClearCount = 0;
    int32_t scrollDungeonClearCount = 0;
    int32_t equipmentMileageRewardedCount = 0, equipmentMileageRewardedCountNew = 0;
    int32_t petMileageRewardedCount = 0, petMileageRewardedCountNew = 0;
    int32_t monsterCardMileageLevel = 0, monsterCardMileageCount = 0;
    bool waveRewardedCheckFinished = false;
    int32_t petOpenCnt = 0;
    bool firstMonsterCardRewarded = false, firstMonsterCardPointRewarded = false;
    int32_t stepUpPackageLevel = 0;  // pages bought
    std::array<int32_t, 6> stepSelected{};
    std::string growUpPackageStr;  // the end of the last one; stays, for a wrong date may have passed it
    std::array<std::string, kCardDailyPacks> cardDailyPackDatePurchasedTimeStrings,
        cardDailyPackDateLastReceivedTimeStrings, cardDailyPackDateExpireTimeStrings;
    uint64_t accumulativeGem = 0, accumulativeUsedGem = 0;
    uint64_t accumulativeCardPoint1 = 0, accumulativeCardPoint2 = 0, accumulativeCardPoint3 = 0;
    uint64_t accumulativeUsedCardPoint1 = 0, accumulativeUsedCardPoint2 = 0, accumulativeUsedCardPoint3 = 0;
    uint64_t accumulativeTranscendenceDice = 0, accumulativeUsedTranscendenceDice = 0;
    // Presets to return to after the master dungeon
    int32_t lastEquippedEquipmentPresetId = 0, lastEquippedPetPresetId = 0, lastEquippedMonsterCardPresetId = 0;
    std::vector<int32_t> rewardedWaveIds;
    std::vector<PlayLog> playLogs;
    std::vector<DungeonInfo> dungeonInfos;
    DailyCurrencyAppevent _dailyCurrencyAppevent;
    FIELDS(currentMission, killCountList, specialPackageHistories, dialogueHistory, equippedHistory, acquisitionHistory,
           equipmentCollections, petAcquisitionHistory, petSSSAccHistory, encounterHistory, wavefailCount,
           middleBossKillCount, totalKillCount, tutorialFinished, maxReachedStage, returningCount,
           repeatableReturningCount, weaponSwapCount, playtime, rushCount, repeatAbleGoldDungeonClearCount,
           repeatAbleJewelDungeonClearCount, repeatAbleEquipmentDungeonClearCount, repeatAbleScrollDungeonClearCount,
           scrollDungeonClearCount, equipmentMileageRewardedCount, equipmentMileageRewardedCountNew,
           petMileageRewardedCount, petMileageRewardedCountNew, monsterCardMileageLevel, monsterCardMileageCount,
           waveRewardedCheckFinished, petOpenCnt, firstMonsterCardRewarded, firstMonsterCardPointRewarded,
           stepUpPackageLevel, stepSelected, growUpPackageStr, cardDailyPackDatePurchasedTimeStrings,
           cardDailyPackDateLastReceivedTimeStrings, cardDailyPackDateExpireTimeStrings, accumulativeGem,
           accumulativeUsedGem, accumulativeCardPoint1, accumulativeCardPoint2, accumulativeCardPoint3,
           accumulativeUsedCardPoint1, accumulativeUsedCardPoint2, accumulativeUsedCardPoint3,
           accumulativeTranscendenceDice, accumulativeUsedTranscendenceDice, lastEquippedEquipmentPresetId,
           lastEquippedPetPresetId, lastEquippedMonsterCardPresetId, rewardedWaveIds, playLogs, dungeonInfos,
           _dailyCurrencyAppevent)

    static inline Notice<> OnUpdateTotalKillCount;
    bool growUpPackageRuns = false;  // as of the last check

    void InitializeGamePlayData();  // at every start

    // ---- Counters and histories
    void AddKillCount(int32_t id);
    std::shared_ptr<KillCount> GetKillCount(int32_t id) const;  // empty: none was killed yet
    bool UpdateMaxReachedStage(int32_t stageLevel);             // true: it is a new one
    void UpdateEquipmentCollectionsDictionary(const EquipmentItem& item);
    bool IsCollected(std::string_view collectionKey) const;  // such a piece was ever obtained
    void Log(std::string_view key);                          // a full log takes only ranking rewards
    bool CheckLog(std::string_view key) const;

    // ---- Difficulties of the dungeons 0 to 3
    int32_t GetDiff(int32_t index) { return Dungeon(index).diff; }
    void SetDiff(int32_t index, int32_t val) { Dungeon(index).diff = val; }
    int32_t GetClearDiff(int32_t index) { return Dungeon(index).clearDiff; }
    void SetClearDiff(int32_t index, int32_t val);
    void EnterDiff(int32_t index, int32_t val);
    bool IsNew(int32_t index) { return Dungeon(index).isNew; }

    // ---- Special offers
    void AddSpecialPackageHistory(std::shared_ptr<SpecialPackageHistory> history);  // one for each product
    void RemoveSpecialPackageHistory(std::string_view itemId);
    std::shared_ptr<SpecialPackageHistory> GetSpecialPackageHistory(SpecialPackageType type) const;

    // ---- The choice on each page of the step-up package
    void SetStepSelected(int32_t step, int32_t page) { stepSelected.at(size_t(step)) = page; }
    int32_t GetStepSelected(int32_t step) const { return stepSelected.at(size_t(step)); }

    // ---- Daily card point packs, 0 to 2: a post for each day from the purchase to the end
    void SetCardDailyPackStart(int32_t packIndex, DateTime start, DateTime end);
    void UpdateCardDailyPack();  // posts the days that have passed
    void ResetCardDailyPack();
    bool CardDailyPackageInUse(int32_t packIndex) const;
    int32_t GetRemainedDays(int32_t packIndex) const;

    // ---- The grow-up package raises gold and experience while it runs
    void SetGrowUpPackageTime(const std::string& value);
    void AddGrowUpPackageTime(int32_t seconds);
    void CheckGrowUpPackageTime();
    DateTime GrowUpPackageExpireDate() const;  // now, when it does not run
    bool GrowUpPackageEnabled() const { return growUpPackageRuns; }

private:
    DungeonInfo& Dungeon(int32_t index);
    void InitDungeonInfo();
    void SetCardDailyPack(size_t pack, const std::string& purchased, const std::string& expires);
    bool HasCardDailyPack(size_t pack) const;
    DateTime CardDailyPackLastDay(size_t pack) const;   // of the last post, or of the purchase
    TimeSpan CardDailyPackTimeLeft(size_t pack) const;  // from that day on
    void ClaimCardDailyPack(size_t pack);
};
