// The one saved record of a player's progress.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "cards/model/CardRecords.h"
#include "data/player/GamePlayData.h"
#include "data/player/KeptAside.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerRecords.h"
#include "data/time/PeriodicItem.h"
#include "dungeons/model/DungeonRecords.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/SmithyRecords.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/SeasonRecords.h"
#include "growth/model/MasteryRecords.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/SkinRecords.h"
#include "growth/model/TitleRecords.h"
#include "growth/model/TrainingRecords.h"
#include "pets/model/PetQuestRecords.h"
#include "pets/model/PetRecords.h"
#include "progression/model/PostRecord.h"
#include "shop/model/ShopRecords.h"
#include "skills/model/SkillRecords.h"

namespace KZ {

struct PlayerData {
    // Not inline: every file that makes or drops a record would compile those of all its members.
    PlayerData();
    PlayerData(const PlayerData&);
    PlayerData& operator=(const PlayerData&);
    ~PlayerData();

    bool isValid = false;  // prepared by `Init`; a server copy without it counts as none
    bool syncCompleted = false, syncRewarded = false;
    GamePlayData gamePlayData;
    ShopProduct shopProduct;
    Clover clover;
    DailyReward dailyReward;
    Profile profile;
    Currency currency;
    EquipmentInventory equipmentInventory;
    RelicsDataSet relicsDataSet;
    EnhanceDungeonDataSet enhanceDungeonDataSet;
    SkillDataSet skillDataSet;
    MasteryDataSet masteryDataSet;
    ReinforceDataSet reinforceDataSet;
    SkinDataSet skinDataSet;
    PetDataSet petDataSet;
    MonsterCardDataSet monsterCardDataSet;
    TitleDataSet titleDataSet;
    MasterDungeonDataSet masterDungeonDataSet;
    SmithyDataSet smithyDataSet;
    SeasonPassInfo seasonPassInfo;
    VipInfo vipInfo;
    std::vector<Preset> presets;
    std::vector<PetPreset> petPresets;
    std::vector<MonsterCardPreset> cardPresets;
    BiweeklyEventDataSet biweeklyEventDataset;
    VeskRewardData veskRewardData;
    StagePassDataSet stagePassDataSet;
    std::vector<int32_t> equippedMonsterCardUIDs;  // of records from before the card presets
    Option option;
    std::vector<std::shared_ptr<PeriodicItem>> periodicItems;  // entry tokens of the dungeons
    int32_t petRewardCheck = 0;
    int32_t level = -1;                                   // of older records
    int32_t obscuredlevel = 1;                            // of the hero
    int64_t exp = 0;                                      // towards the next level
    uint64_t stage = 0, bestStage = 0, nowBestStage = 0;  // of older records
    int32_t enhanceStageFix2 = 0;                         // -1: the cap of `enhanceStage` was applied
    int32_t enhanceStage = -1;                            // best cleared floor of the scroll dungeon
    uint64_t _stageObscured = 1, _bestStageObscured = 1;
    uint64_t _nowBestStageObscured = 0;  // since the last rebirth
    int32_t _converObscuredStage = 0;    // -1: the stages of an older record were taken over
    std::vector<std::string> attributionSentList;
    int32_t weaponIndex = 0;  // in hand, 0 or 1
    int32_t rushCnt = 0;
    int32_t discordCheck = 0;
    std::string rushAdTime, rushCoolStartTime;
    int32_t stepPlayTime = 0;
    double stepPlayTimeNew = 0;
    uint64_t monsterKillCnt = 0, eqGetCnt = 0, midBossKillCnt = 0, returnCnt = 0;  // ever
    std::string returnTime;                                                        // next rebirth
    std::string lastLoginTimeStr;                                                  // since then the idle reward grows
    int32_t dayFromBase = 0, weekFromBase = 0;                                     // of the last new quests
    std::vector<std::shared_ptr<Quest>> dailyQuests, weeklyQuests, permenantQuests;
    std::vector<std::shared_ptr<ResPacketGetPostData>> localPostList;  // made by the game itself
    std::vector<int32_t> noteClaimedList;
    IAPHistory iapHistory;
    int32_t equipmentMilage = 0, petMilage = 0, monsterCardMileage = 0, monsterCardMileageLevel = 0;
    int32_t equipmentBuyCount = 0;
    int32_t gameSpeedIdx = 1;
    std::vector<std::string> deepLinkRwdList;
    int32_t lastVersion = 0;  // the build that last started with this record
    std::string mail;
    PetQuestDataSet petQuestDataSet;
    DynamicSeasonEventData DynamicSeasonEvent;
    int32_t SetClientData = 0;  // 1: the points of the VIP levels were checked
    KeptAside seasonPassesAside, biweeklyEventsAside, seasonEventsAside;
    FIELDS(isValid, syncCompleted, syncRewarded, gamePlayData, shopProduct, clover, dailyReward, profile, currency,
           equipmentInventory, relicsDataSet, enhanceDungeonDataSet, skillDataSet, masteryDataSet, reinforceDataSet,
           skinDataSet, petDataSet, monsterCardDataSet, titleDataSet, masterDungeonDataSet, smithyDataSet,
           seasonPassInfo, vipInfo, presets, petPresets, cardPresets, biweeklyEventDataset, veskRewardData,
           stagePassDataSet, equippedMonsterCardUIDs, option, periodicItems, petRewardCheck, level, obscuredlevel, exp,
           stage, bestStage, nowBestStage, enhanceStageFix2, enhanceStage, _stageObscured, _bestStageObscured,
           _nowBestStageObscured, _converObscuredStage, attributionSentList, weaponIndex, rushCnt, discordCheck,
           rushAdTime, rushCoolStartTime, stepPlayTime, stepPlayTimeNew, monsterKillCnt, eqGetCnt, midBossKillCnt,
           returnCnt, returnTime, lastLoginTimeStr, dayFromBase, weekFromBase, dailyQuests, weeklyQuests,
           permenantQuests, localPostList, noteClaimedList, iapHistory, equipmentMilage, petMilage, monsterCardMileage,
           monsterCardMileageLevel, equipmentBuyCount, gameSpeedIdx, deepLinkRwdList, lastVersion, mail,
           petQuestDataSet, DynamicSeasonEvent, SetClientData, seasonPassesAside, biweeklyEventsAside,
           seasonEventsAside)

    static inline float ExpFigure = 1, GoldFigure = 1;  // raised by the grow-up package
    static inline std::string tempMail;                 // of a fresh sign-in; a remembered one has none

    // ---- Making and preparing. The record has to be PlayerDataManager's by the time of `Init`.
    void CreatePlayerData();  // of a new player, on a new record
    void Init();              // at every start: completes what an older record lacks
    void ConvertObscured();   // then: takes over what an older record kept elsewhere
    void InitPreset();
    void InitPetPreset();
    void InitMonsterCardPreset();
    void AddPresetGroup(int32_t groupId);  // one preset of each kind, unless there is one

    // ---- Level and times
    static int32_t MaxHeroLevel();
    int64_t GetNeedExp() const;
    bool AddExp(float addExp);  // true: a level is full; only one is gained, however much is added
    void SetReturnTime(int32_t addTime);
    DateTime GetReturnTime() const;
    bool IsFreeAds() const;
    bool IsCurMaxStage() const { return _bestStageObscured == _stageObscured; }

    // ---- Posts and what was claimed
    void AddLocalPost(std::string_view itemType, int32_t count, std::string_view message, int32_t itemIdx = 0);
    bool WithdrawLocalPost(int32_t count, std::string_view message);  // false: it was claimed
    void FirstUserJewel();
    void OnFirstMonsterCardGet();
    void AddDailyCardPointReward(int32_t packIndex);
    void TestMonsterCard();
    void AddDeepLinkRewarded(const std::string& id) { deepLinkRwdList.push_back(id); }
    bool DeepLinkRewarded(const std::string& id) const;
    void AddNoteClaimed(int32_t noteId);
    bool IsNoteClaimed(int32_t noteId) const;

private:
    void CompletePresets();
    void StartRushTimes();
};

}  // namespace KZ

extern template const RecordType& RecordOf<KZ::PlayerData>();
