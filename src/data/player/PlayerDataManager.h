// The one owner of the saved player record. Everything else reads and changes the player's state through it, and it
// alone writes the local save. All operations are class-level; those that need the record expect `Load` or
// `CreateNewPlayerData` to have run. What only reads or sets a field is defined in PlayerDataManagerAccess.cpp.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/DateText.h"
#include "core/SceneSingleton.h"
#include "data/player/CurrencyType.h"
#include "engine/base/Notice.h"
#include "engine/scene/Routine.h"

namespace KZ {
struct PlayerData;
}
struct Currency;
struct Option;
struct Preset;
struct PetPreset;
struct MonsterCardPreset;
struct ShopProduct;
struct VipInfo;
struct SeasonPassInfo;
struct GamePlayData;
struct Mission;
struct KillCount;
class PeriodicItem;

class EquipmentItem;
class EquipmentInventory;
class SmithyDataSet;
class Skill;
class SkillDataSet;
class WeaponProficiency;
class RelicsDataSet;
class ReinforceDataSet;
class MasteryDataSet;
class SkinDataSet;
class TitleDataSet;
class Pet;
class PetBoxItem;
class PetDataSet;
class PetEquipSlot;
class PetQuest;
class PetQuestDataSet;
class MonsterCard;
class MonsterCardDataSet;
class MonsterCardSet;
class MonsterCardSlot;
class EnhanceDungeonDataSet;
class MasterDungeonDataSet;
class StagePassDataSet;
class BiweeklyEventDataSet;
class DynamicSeasonEventData;
class SeasonEventPassData;
class Quest;
enum class eQuestGroup : int;
enum class eWeaponClass : int;

enum class eDataPath { SERVER = 0, BOTH = 1 };

class PlayerDataManager : public SceneSingleton<PlayerDataManager> {
public:
    // ---- The record: choosing, making, starting
    static inline std::shared_ptr<KZ::PlayerData> playerData;        // always replaced whole
    static inline std::shared_ptr<KZ::PlayerData> serverPlayerData;  // delivered at login; empty when there was none
    static inline double serverSaveTimestamp = 0;                    // Unix seconds, came with it

    static bool ServerDataExist();
    static bool LocalDataExist();
    // Of the signed-in account: the newer of its two copies, or else a new one. Another account's is never taken.
    static void LoadForAccount();
    static bool Load(eDataPath path);  // a local text that cannot be read is kept aside and counts as none
    static void CreateNewPlayerData();
    static void Initialize();  // prepares the chosen record and starts the autosave
    static void InitializeLoadedPlayerData();
    // The text of the server's copy. False: nothing of it can be read, and the device has no record to go on with.
    static bool TakeServerCopy(const std::string& text, double savedAt);
    static void SetServerPlayerData(std::shared_ptr<KZ::PlayerData> data) { serverPlayerData = std::move(data); }
    static void SetServerSaveTimestamp(double seconds) { serverSaveTimestamp = seconds; }
    static void SetClientData();

    // ---- Saving: rules/PlayerDataManagerSaving.cpp
    static inline bool saveCalled = false;  // a local write is wanted; the autosave follows
    static void Save();                     // at once, unless the game is in the background or must not write
    static void AppendSave();               // at the end of the frame, so that no write falls within a change
    static inline Notice<> OnSaved;         // the record is on the disk as it stands; the autosave does not tell
    static void SetLastServerTimestamp(double seconds);
    static double GetLastServerTimestamp();  // -1: none
    static bool SyncCompleted();
    static bool SyncRewarded();
    static void SetToSyncCompleted();
    static constexpr int32_t kSyncRewardGems = 3000;
    static bool ProcessRewardSync();  // pays them, once after a data sync

    // ---- The account, filled by the login
    static inline DateTime signUpDate;
    static inline int32_t UID = 0;
    static inline std::string NickName;
    static inline int32_t IsFirst = 0;
    static inline DateTime LastStageClearTimeInCurrentSession;
    static void SetUID(int32_t uid);
    static void SetNickname(const std::string& nickname) { NickName = nickname; }

    // ---- Notices
    static inline Notice<CurrencyType> OnUpdateCurrency;
    static inline Notice<> OnUpdateGold, OnUpdateUID;
    static inline Notice<> OnUpdateMonsterCardMileage, OnUpdateEquipmentMilage, OnUpdatePetMilage, OnUpdateEventMilage;
    static inline Notice<> OnEventAddStage, OnUpdateBestStage;
    static inline Notice<> OnBestStageSet;             // `SetStage` has raised it, not a clear
    static inline Notice<> OnShopOpened, OnTabOpened;  // the tab of the shop, the cards or the pets

    // ---- Currencies: rules/PlayerDataManagerCurrencies.cpp. Reports name the place of a change by `at` and `detail`.
    using Text = const std::string&;
    static uint64_t GetCurrency(CurrencyType type);  // an undefined type throws
    static bool SetCurrency(CurrencyType type, uint64_t amount);
    static bool AddCurrency(CurrencyType type, uint64_t amount);
    static bool SubCurrency(CurrencyType type, uint64_t amount, Text at = "", Text detail = "");
    // Spends, tells `done` whether the balance sufficed, reports it and asks for a save. Alerts are up to the caller.
    static void UseCurrency(CurrencyType type, uint64_t amount, const std::function<void(bool)>& done, Text at = "",
                            Text detail = "");
    static void UseCurrencyWithoutSave(CurrencyType type, uint64_t amount, const std::function<void(bool)>& done,
                                       Text at = "", Text detail = "");
    static bool SetGold(uint64_t amount) { return SetCurrency(CurrencyType::GOLD, amount); }
    static bool AddGold(uint64_t amount, Text at = "", Text detail = "");
    static bool AddGem(uint64_t amount, Text at = "", Text detail = "");
    static bool AddEquipmentStone(uint64_t amount, Text at = "", Text detail = "");
    static bool AddSkillStone(uint64_t amount, Text at = "", Text detail = "");
    static bool AddReinforceStone(uint64_t amount, Text at = "", Text detail = "") {
        return Earn(CurrencyType::REINFORCE_STONE, amount, at, detail);
    }
    static bool AddCardPoint1(uint64_t amount, Text at = "", Text detail = "") {
        return Earn(CurrencyType::CARD_POINT_1, amount, at, detail);
    }
    static bool AddCardPoint2(uint64_t amount, Text at = "", Text detail = "") {
        return Earn(CurrencyType::CARD_POINT_2, amount, at, detail);
    }
    static bool AddCardPoint3(uint64_t amount, Text at = "", Text detail = "") {
        return Earn(CurrencyType::CARD_POINT_3, amount, at, detail);
    }
    static bool AddTranscendenceDice(uint64_t amount, Text at = "", Text detail = "") {
        return Earn(CurrencyType::TRANSCENDENCE_DICE, amount, at, detail);
    }
    static bool SubCardPoint1(uint64_t amount, Text at = "", Text detail = "") {
        return SubCurrency(CurrencyType::CARD_POINT_1, amount, at, detail);
    }
    static bool SubCardPoint2(uint64_t amount, Text at = "", Text detail = "") {
        return SubCurrency(CurrencyType::CARD_POINT_2, amount, at, detail);
    }
    static bool SubCardPoint3(uint64_t amount, Text at = "", Text detail = "") {
        return SubCurrency(CurrencyType::CARD_POINT_3, amount, at, detail);
    }
    static bool SubTranscendenceDice(uint64_t amount, Text at = "", Text detail = "") {
        return SubCurrency(CurrencyType::TRANSCENDENCE_DICE, amount, at, detail);
    }

    static void AddEquipmentMilage(int32_t points);
    static void SubEquipmentMilage(int32_t points) { AddEquipmentMilage(-points); }
    static void AddPetMilage(int32_t points);
    static void SubPetMilage(int32_t points) { AddPetMilage(-points); }
    static void AddMonsterCardMileage(int32_t points);
    static void SubMonsterCardMileage(int32_t points) { AddMonsterCardMileage(-points); }
    static void AddMonsterCardMileageLevel();
    static int32_t GetEquipmentMilage();
    static int32_t GetPetMilage();
    static int32_t GetMonsterCardMileage();
    static int32_t GetMonsterCardMileageLevel();

    // ---- Stage, level and run counters: progression/model/PlayerDataManagerStages.cpp
    static uint64_t GetStage();
    static uint64_t GetNowBestStage();
    static uint64_t GetBestStage();
    static void AddStage(uint64_t count);  // by clearing stages
    static void SetStage(uint64_t stage);  // after a failure, a rebirth or time away; the caller saves
    static void SetStageCheat(uint64_t stage);
    static int32_t GetLevel();  // 1 while no record is loaded
    static void SetLevel(int32_t level);
    static bool AddExp(int32_t exp);
    static int64_t GetExp();
    static int64_t GetNeedExp();
    static int32_t GetEnhanceStage();
    static void SetEnhanceStage(int32_t floor);
    static void AddMonsterKillCnt(uint64_t count);
    static void AddEqGetCnt(uint64_t count);
    static void AddMidBossKillCnt(uint64_t count);
    static void AddReturnCnt(uint64_t count);
    static uint64_t GetMonsterKillCnt();
    static uint64_t GetEqGetCnt();
    static uint64_t GetMidBossKillCnt();
    static uint64_t GetReturnCnt();
    static void MonsterCardOpenCheck();
    static void ShopOpenCheck();
    static void PetOpenCheck();

    // ---- Parts of the record: PlayerDataManagerAccess.cpp
    static KZ::PlayerData& GetPlayerData();
    static GamePlayData& GetGamePlayData();
    static ::Option& GetOption();
    static ShopProduct& GetShopProduct();
    static VipInfo& GetVipInfo();
    static SeasonPassInfo& GetSeasonPassInfo();
    static EquipmentInventory& GetEquipmentInventory();
    static SmithyDataSet& GetSmithyDataSet();
    static SkillDataSet& GetSkillDataSet();
    static RelicsDataSet& GetRelicsDataSet();
    static ReinforceDataSet& GetReinforceDataSet();
    static MasteryDataSet& GetMasteryDataSet();
    static SkinDataSet& GetSkinDataSet();
    static TitleDataSet& GetTitleDataSet();
    static PetDataSet& GetPetDataSet();
    static PetQuestDataSet& GetPetQuestDataSet();
    static MonsterCardDataSet& GetMonsterCardDataSet();
    static EnhanceDungeonDataSet& GetEnhanceDungeonDataSet();
    static MasterDungeonDataSet& GetMasterDungeonDataSet();
    static StagePassDataSet& GetStagePassDataSet();
    static BiweeklyEventDataSet& GetBiweeklyEventDataSet();
    static DynamicSeasonEventData& GetDynamicSeasonEventData();
    static bool IsPeriodTime();
    static int32_t GetVipLevel();
    static int32_t GetVipPoint();
    static int32_t GetAccumulatedVipPoint();
    static int32_t DayFromBase();
    static int32_t WeekFromBase();

    // ---- Equipment slots of the hero and of presets: PlayerDataManagerPresets.cpp
    using EquipmentPtr = std::shared_ptr<EquipmentItem>;
    static EquipmentPtr Weapon1();  // these answer empty when nothing is worn
    static EquipmentPtr Weapon2();
    static EquipmentPtr Helmet();
    static EquipmentPtr Armor();
    static EquipmentPtr Shoes();
    static EquipmentPtr Neckless();
    static EquipmentPtr Rings();
    static int32_t WeaponIndex();
    static void SetWeaponIndex(int32_t index);
    static void AddEquipmentCollection(const EquipmentItem& item);
    static bool IsEquippedOnPreset(const EquipmentItem* item, int32_t presetId);

    static void SetPreset(int32_t id);
    static void SetPetPreset(int32_t id);
    static void SetMonsterCardPreset(int32_t id);
    static int32_t GetSelectedPresetId();
    static int32_t GetSelectedPetPresetId();
    static int32_t GetSelectedMonsterCardPresetId();
    static Preset* GetCurrentPreset();
    static PetPreset* GetCurrentPetPreset();
    static int32_t GetCurrentMonsterCardPresetId() { return GetSelectedMonsterCardPresetId(); }
    static std::vector<int32_t>* GetCurrentMonsterCardPreset();
    static Preset* GetPreset(int32_t presetId);
    static PetPreset* GetPetPreset(int32_t presetId);
    static std::vector<int32_t>* GetMonsterCardPreset(int32_t presetId);
    static void CheckEquipmentValidation();
    static void EquipCurrentPreset();
    static void EquipCurrentPetPreset();
    static void EquipCurrentMonsterCardPreset();
    static void UpdateMonsterCardPresetEquipState();
    static bool TryEquipItemToPreset(const EquipmentItem& item, int32_t slot, int32_t presetId);
    static bool TryUnequipItemToPreset(const EquipmentItem& item, int32_t slot, int32_t presetId);
    static void CopyPresetArmors(int32_t from, int32_t to);
    static void EmptyDungeonArmors();  // what the master dungeon's presets hold cannot be sold
    static void UnEquipAll();
    static bool IsEquippedItem(int32_t uid) { return !GetUIDEquippedPreset(uid).empty(); }
    static std::vector<Preset*> GetUIDEquippedPreset(int32_t uid);
    static bool IsEquippedItemInCurrentSlot(int32_t uid);
    static void UnEquipFromAllPreset(int32_t uid);

    // ---- Pets: pets/model/PlayerDataManagerPets.cpp. Slots are counted from 1 in calls.
    using PetPtr = std::shared_ptr<Pet>;
    static void AddPet(const PetPtr& pet, Text at, Text detail);
    static void RemovePet(const PetPtr& pet);
    static std::vector<PetPtr> GetPetListById(int32_t petId);
    static PetPtr GetPet(int32_t petId);
    static std::vector<PetPtr>& GetAllPets();
    static std::vector<PetPtr> GetCurrentEquippedPetDatas() { return GetEquippedPetDatas(GetSelectedPetPresetId()); }
    static std::vector<PetPtr> GetEquippedPetDatas(int32_t presetId);
    static void UpdateEquippedAllPetPreset();
    static bool TryEquipPet(Pet& pet, int32_t slot, int32_t presetId);
    static bool TryUnEquipPet(Pet& pet, int32_t presetId);
    // The slot of a pet of this kind, which is taken out, or else the first free one. -1: none.
    static int32_t GetEquipablePetSlotIndex(int32_t presetId, int32_t petId);
    static bool IsEquippedPet(const Pet& pet, int32_t presetId);
    static bool IsEquippedPet(const Pet& pet);
    static std::array<PetEquipSlot, 3>& GetEquipSlots();
    static bool IsPetEquipSlotLocked(int32_t slot);

    static std::shared_ptr<PetBoxItem> AddPetBox(int32_t cageId, Text source);
    static std::string GetCageName(int32_t grade);  // for reports
    static std::vector<std::shared_ptr<PetBoxItem>>& GetAllPetBoxes();
    static int32_t GetAcquiredPetCount();
    static int32_t GetSlotCapacity();  // of cages in purification
    static int32_t GetPetPurificationSlotCapacity() { return GetSlotCapacity(); }
    static bool TryAddSlotCapacity();
    static std::shared_ptr<PetBoxItem> GetPurifyingSlot(int32_t slot);
    static int32_t GetAvailablePurificationSlotIndex();  // -1: none
    static std::vector<int32_t> GetAvailablePurificationSlotIndexes();
    static void RemovePetBox(const std::shared_ptr<PetBoxItem>& cage);

    static std::vector<std::shared_ptr<PetQuest>>& GetPetQuests();
    static int32_t GetPetQuestLevel();
    static void UpdatePetQuest();
    static void CompletePetQuest(PetQuest& quest);
    static void ResetPetQuest();
    static std::string GetTimeRemainedForPetQuestReset();
    static bool IsPetQuestResetTimeOver();

    // ---- Monster cards: cards/model/PlayerDataManagerCards.cpp
    using CardPtr = std::shared_ptr<MonsterCard>;
    static std::vector<CardPtr>& GetMonsterCards();
    static std::vector<MonsterCardSlot>& GetMonsterCardSlots();
    static std::vector<MonsterCardSet>& GetMonsterCardSetList();
    static std::vector<int32_t>& GetSSSCardHistory();
    static void AddMonsterCard(const CardPtr& card, Text at, Text detail);
    static void RemoveMonsterCard(const CardPtr& card);
    static bool TryEquipMonsterCard(MonsterCard& card, int32_t slot, int32_t presetId);
    static bool TryUnequipMonsterCard(MonsterCard& card, int32_t presetId);
    static std::vector<CardPtr> GetCurrentEquippedMonsterCardDatas() {
        return GetEquippedMonsterCardDatas(GetCurrentMonsterCardPresetId());
    }
    static std::vector<CardPtr> GetEquippedMonsterCardDatas(int32_t presetId);
    static void UnequipCurrentMonsterCardPreset();
    static void AddDailyCardPointReward(int32_t packIndex);

    // ---- Skills and training: progression/model/PlayerDataManagerProgress.cpp
    static std::vector<Skill*> GetActiveSkillList(eWeaponClass weaponClass);
    static Skill* GetSkill(int32_t id);  // a card variant answers its skill
    static void TryLevelupSkill(Skill& skill);
    static bool IsRuneEnabled(int32_t id);
    static WeaponProficiency& GetWeaponProficiency(eWeaponClass weaponClass);
    static void AddWeaponProficiency(int32_t skillId);
    static void AddWeaponProficiency();  // of the hero in battle
    static bool CanLevelUpReinforceData(Text key);
    static bool TryLevelUpReinforceData(Text key, CurrencyType type);
    static bool TryRebirthLevelUpReinforceData(Text key, CurrencyType type);

    // ---- Histories and small counters: PlayerDataManagerAccess.cpp
    static bool CheckDialogueHistory(int32_t step);
    static void AddDialogueHistory(int32_t step);
    static void RemoveDialogueHistory(int32_t step);
    static void AddEquippedHistory(int32_t equipmentId);
    static bool IsFirstEquip(int32_t equipmentId);
    static void AddAcquisitionHistory(int32_t equipmentId);
    static bool IsFirstAcquisition(int32_t equipmentId);
    static void AddPetAcquisitionHistory(int32_t petId);
    static bool IsPetAcquired(int32_t petId);
    static void AddPetSSSAccHistory(int32_t petId);
    static bool IsFirstEncounter(Text bossKey);
    static void AddEncounterHistory(Text bossKey);
    static void AddKillCount(int32_t id);
    static void ResetKillCount();
    static int32_t GetTotalKillCount();
    static std::shared_ptr<KillCount> GetKillCount(int32_t id);
    static Mission& GetCurrentMission();
    static void SetCurrentMission(Mission mission);
    static void ResetSwapCount();
    static void AddWeaponSwapCount();
    static int32_t GetWeaponSwapCount();
    static int32_t GetReturningCount();
    static int32_t GetRepeatableReturningCount();
    static int32_t GetRepeatableGoldDungeonCount();
    static int32_t GetRepeatableJewelDungeonCount();
    static int32_t GetRepeatableScrollDungeonCount();
    static int32_t GetRepeatableEquipmentDungeonCount();
    static void AddPayCount();
    static int32_t GetPayCount();
    static void AddTotalPayment(float usd);
    static float GetTotalPayment();
    static void AddPlayTimeRoutine() { Instance->CountPlayTime(); }  // seconds in the foreground, from now on

    // ---- Quests, dungeons, waves, events: progression/model/PlayerDataManagerProgress.cpp
    using Quests = std::vector<std::shared_ptr<Quest>>;
    static Quests* GetPlayerQuestGroup(eQuestGroup group);
    static Quests& GetDailyQuestAll();
    static Quests& GetWeeklyQuestAll();
    static Quests& GetPermenantQuestAll();
    static void SetNewDailyQuest(int32_t day);
    static void SetNewWeeklyQuest(int32_t week);
    static void SetPermanentQuest();
    static bool IsQuestEmpty();
    static PeriodicItem* GetDungeonToken(std::string_view key);
    static int32_t GetDiff(int32_t dungeon);
    static void SetDiff(int32_t dungeon, int32_t difficulty);
    static int32_t GetClearDiff(int32_t dungeon);
    static void SetClearDiff(int32_t dungeon, int32_t difficulty);
    static void EnterDiff(int32_t dungeon, int32_t difficulty);
    static bool IsRewardedWave(int32_t waveId);
    static void AddRewardedWave(int32_t waveId);
    static int32_t GetSeasonEventBuyCount(std::string_view type);
    static void AddSeasonEventBuyCount(std::string_view type, int32_t count);
    // What is left at the end of a season pass or a biweekly event is posted as gems. When the end was that of a wrong
    // date, those that still lie in the mailbox are taken back; what was claimed is gone from the record.
    static void ClaimJewelChest();
    static void TakeBackJewelChest();
    static void ClaimBiweeklyEndPost(int32_t previousEventId);
    static void TakeBackBiweeklyEndPost();

private:
    static constexpr int32_t kStarterCage = 9999;

    static bool Earn(CurrencyType type, uint64_t amount, Text at, Text detail);  // adds it and reports it
    Routine AutoSave();
    void AfterFrame() override;
    Routine CountPlayTime();
    Routine CheckGrowUpPackage();

    bool saveRequested = false;
};
