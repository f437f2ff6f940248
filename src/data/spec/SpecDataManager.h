// The game's tables: every number, probability, text and schedule comes from here. Read-only once `Initialize` has run.
// A lookup of one row answers null when there is none; a lookup of several answers an empty list.
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/spec/Rows.h"
#include "engine/base/Notice.h"

class Text;
struct GameSpec;

struct BiweeklyEventDailyRewardSpecData;
struct BiweeklyEventLocalizeSpecData;
struct BiweeklyEventMinigameSpecdata;
struct BiweeklyEventPassSpecData;
struct BiweeklyEventShopSpecData;
struct BiweeklyEventSpecData;
struct CageProbabilitySpecData;
struct CageSpecData;
struct CloverSpecData;
struct DailyRewardSpecData;
struct DialogueSpecData;
struct EquipmentBuffSpecData;
struct EquipmentSpecData;
struct LocalizedTextSpecData;
struct MarsterySpecData;
struct MissionSpecData;
struct MonsterCardOptionSpecData;
struct MonsterCardSetSpecData;
struct MonsterCardSpecData;
struct NoteSpecData;
struct PetAbilitySpecData;
struct PetElementSpecData;
struct PetQuestLevelSpecData;
struct PetQuestSpecData;
struct PetSpecData;
struct QuestSpecData;
struct RelicsSpecData;
struct RuneSpecData;
struct SeasonAutomationSpecData;
struct SeasonEventBoardSpecData;
struct SeasonEventExchangeSpecData;
struct SeasonEventPassQuestSpecData;
struct SeasonEventPassSpecData;
struct SeasonEventQuestSpecData;
struct SeasonEventSpecData;
struct SeasonLocalizingSpecData;
struct SeasonPassSpecData;
struct SeasonShopSpecData;
struct ShopOrderSpecData;
struct ShopSpecData;
struct SkillSpecData;
struct SkinSpecData;
struct SmithySpecData;
struct TitleSpecData;
struct TranscendenceRateSpecData;
struct TranscendenceSpecData;
struct TriggerSpecData;
struct VeskRewardSpecData;
struct VipSpecData;
struct WaveRewardSpecData;
struct WaveSpecData;

class SpecDataManager {
public:
    // ---- Loading, driven by the login
    static const GameSpec& Spec();
    static bool SetSpecData(GameSpec data);  // false: the document is incomplete, and the present one stays
    static void SetLanguageData(std::vector<LocalizedTextSpecData> rows);
    static void SetSpecVersion(int32_t version) { specVersion = version; }
    static void SetLangaugeVersion(int32_t version) { lanVersion = version; }
    static int32_t SpecVersion() { return specVersion; }
    static int32_t LanVersion() { return lanVersion; }
    static bool SaveSpecData(std::string_view fileName, std::string_view text);  // encrypted; false: not written
    static std::optional<std::string> LoadSpecData(std::string_view fileName);   // none: no such file, or unreadable
    static void Initialize();  // builds the lookups, once the tables and the texts are in place

    static inline bool SpecInitialized = false;
    static inline Notice<> OnSpecInitialized;

    // ---- Options and texts
    static int32_t GetOptionValue(std::string_view key);  // 0: no such option
    static uint64_t GetStageOption(std::string_view key) { return uint64_t(std::max(0, GetOptionValue(key))); }
    static std::string GetLocalizedText(std::string_view key);  // the key itself when there is no text
    static std::string GetLocalizedText(std::string_view key, int language);
    static const std::vector<LocalizedTextSpecData>& TitleTexts();  // installed: they show before any download
    static void ManageText(Text* widget, std::function<std::string()> getter);  // follows the language from now on
    static void UpdateManagedTexts();

    // ---- Equipment
    static const std::vector<EquipmentSpecData>& GetEquipmentSpecDatas();
    static const EquipmentSpecData* GetEquipmentSpecData(int32_t id);
    static const EquipmentSpecData* GetEquipmentSpecData(int32_t group, int32_t grade);
    static const EquipmentSpecData* GetEquipmentGroupSpecData(int32_t group);
    static const Rows<EquipmentSpecData>& GetEquipmentGroup(int32_t group);  // of all grades
    // Any class when weaponClass is -1.
    static Rows<EquipmentSpecData> GetEquipmentSpecDatas(int32_t eq_type, int32_t grade, int32_t weaponClass = -1);
    static const std::vector<EquipmentBuffSpecData>& GetEquipmentBuffSpecDatas();
    static const TranscendenceSpecData* GetTranscendenceSpecData(int32_t id);
    static Rows<TranscendenceSpecData> GetTranscendenceSpecDataListForKey(std::string_view key);
    static const TranscendenceRateSpecData* GetTranscendenceRateSpecData(int32_t star);
    static const SmithySpecData* GetSmithySpecData(int32_t id);

    // ---- Skins, skills, relics, mastery, titles, clover
    static const std::vector<SkinSpecData>& GetAllSkins();
    static const SkinSpecData* GetSkinSpecData(int32_t id);
    static const SkinSpecData* GetSkinSpecData(int32_t setId, int32_t setCnt);
    static Rows<SkinSpecData> GetSkinSetSpecDatas(int32_t setId);
    static Rows<SkinSpecData> GetSkinSpecDatas(int32_t weaponType, int32_t type, int32_t grade);
    static Rows<SkinSpecData> GetSkinSpecDatas(int32_t weaponType, int32_t type);
    static Rows<SkinSpecData> GetSkinSpecDatas(int32_t grade);
    // Without the rewards of season events that have not started.
    static Rows<SkinSpecData> GetSkinSpecDatasWithSeasonEvent(int32_t weaponType, int32_t type);
    static bool HaveSkinSet(const SkinSpecData& skin);
    static const std::vector<SkillSpecData>& GetSkillSpecDatas();
    static const SkillSpecData* GetSkillSpecData(int32_t id);
    static const RuneSpecData* GetRuneSpecdata(int32_t id);
    static Rows<RuneSpecData> GetRuneSpecdatas(int32_t skillId);
    static const std::vector<RelicsSpecData>& GetRelicsArray();
    static const RelicsSpecData* GetRelicSpecData(int32_t id);
    static int32_t GetRelicsSpecGradeAllCnt(int32_t grade);  // of this grade and below
    static int32_t GetRelicsSpecCnt(int32_t grade);
    static const std::vector<MarsterySpecData>& GetMasteryArray();
    static const MarsterySpecData* GetMarsterySpecData(int32_t id);
    static const std::vector<TitleSpecData>& GetTitleSpecDataAll();
    static const TitleSpecData* GetTitleSpecData(int32_t id);
    static const TitleSpecData* GetTitleSpecDataByWeaponAndLevel(int32_t weaponClass, int32_t level);
    // Clover slots are counted from 0 in calls.
    static const CloverSpecData* GetCloverNeedExp(int32_t slot, int32_t myExp);        // the next level
    static const CloverSpecData* GetExpToCloverSpecData(int32_t slot, int32_t myExp);  // the level reached
    static const CloverSpecData* GetCloverSpecData(int32_t slot, int32_t level);
    static bool LoadGameSpeedList();  // true: the number of unlocked speeds changed
    static inline std::vector<float> gameSpeedList;

    // ---- Pets and cards
    static const std::vector<PetSpecData>& GetPetSpecDataAll();
    static const PetSpecData* GetPetSpecData(int32_t id);
    static const PetAbilitySpecData* GetPetAbilitySpecDataID(int32_t id);
    static Rows<PetAbilitySpecData> GetPetAbilitySpecData(int32_t petId);
    static const PetElementSpecData* GetPetElementSpecDataByType(int32_t elemType);
    static const std::vector<PetQuestSpecData>& GetPetQuestSpecDatas();
    static const PetQuestSpecData* GetPetQuestSpecData(int32_t quest_id);
    static const std::vector<PetQuestLevelSpecData>& GetPetQuestLevelSpecDatas();
    static const CageSpecData* GetCageSpec(int32_t id);
    static const Rows<CageProbabilitySpecData>& GetCageProbabilitySpec(int32_t probId);
    static const std::vector<MonsterCardSpecData>& GetMonsterCardSpecDatas();
    static const MonsterCardSpecData* GetMonsterCardSpecData(int32_t id);
    static const MonsterCardSpecData* GetMonsterCardSpecData(std::string_view dicId);  // "type_grade_star"
    static const MonsterCardSpecData* GetMonsterCardSpecData(int32_t monster_type, int32_t grade, int32_t star);
    static const Rows<MonsterCardSpecData>& GetMonsterCardsOfGrade(int32_t grade);  // those of star 1
    static const std::vector<MonsterCardOptionSpecData>& GetMonsterCardOptionSpecDatas();
    static const MonsterCardOptionSpecData* GetMonsterCardSynergySpecData(int32_t id);
    static const std::vector<MonsterCardSetSpecData>& GetMonsterCardSetSpecDataAll();

    // ---- Progression
    static int32_t LastMissionStep();
    static const MissionSpecData* GetMissionSpecData(int32_t step);
    static const std::vector<DialogueSpecData>& GetDialogueSpecDatas();
    static const std::vector<TriggerSpecData>& GetTriggerSpecDatas();
    static const std::vector<QuestSpecData>& GetQuestSpecDatas();
    static const std::vector<DailyRewardSpecData>& GetDailyRewardSpecDataArray();
    static Rows<NoteSpecData> GetNoteSpecDatas();

    // ---- Waves and region bosses. Both go on beyond their tables, so these answer copies.
    static std::optional<WaveSpecData> GetWaveSpecData(int64_t wave);  // none: below 1
    static const std::vector<WaveRewardSpecData>& GetWaveRewardSpecDatas();
    static std::optional<WaveRewardSpecData> GetWaveReward(int32_t stage);      // the next boss, at or after the stage
    static std::optional<WaveRewardSpecData> GetWaveRewardPrev(int32_t stage);  // the boss before that one

    // ---- Shop, passes and VIP
    static const std::vector<ShopSpecData>& GetShoptSpecDatas();
    static const ShopSpecData* GetShoptSpecData(int32_t id);
    static const ShopSpecData* GetShoptSpecData(std::string_view pid);
    static Rows<ShopOrderSpecData> GetShopOrderSpecData(std::string_view category);
    // The live products of a type without the four named.
    static Rows<ShopSpecData> GetShopTimeProductSpecData(std::string_view productType, int32_t eqBuy1, int32_t eqBuy2,
                                                         int32_t etcIdx1, int32_t etcIdx2);
    static const Rows<ShopSpecData>& GemSpecialPackageList();  // products of "stage"
    static Rows<SeasonPassSpecData> GetSeasonPassSpecDatas(int32_t season);
    static Rows<SeasonPassSpecData> GetStagePassSpecDatas(int32_t season);
    static const Rows<SeasonPassSpecData>& GetSeasonPassSpecDatas();  // of the player's season
    static const Rows<SeasonPassSpecData>& GetStagePassSpecDatas();
    static int32_t GetSeasonPassSpecCnt();
    static void ResetSeasonPassSpecData();
    // Past the last step: the last row, and the player's pass stands at its end.
    static const SeasonPassSpecData* GetSeasonPassSpecData(int32_t id);
    static int32_t GetVipSpecDataLength();
    static const VipSpecData* GetVipSpecData(int32_t vip);  // the nearest row
    static const VeskRewardSpecData* GetVeskRewardSpecData(int32_t vipLevel);

    // ---- Season events
    static int32_t GetCurSeasonEventId();  // of the player's record; 0: none
    static const SeasonEventSpecData* GetCurSeasonEventSpecData();
    static Rows<SeasonEventSpecData> GetBeforeSeasonEventSpecDataList();  // those that have started
    static Rows<SeasonEventQuestSpecData> GetSeasonEventQuestSpecDatas(int32_t eventID);
    static Rows<SeasonEventExchangeSpecData> GetSeasonEventExchangeSpecDatas(std::string_view type, int32_t id);
    static int32_t GetLastSeasonEventIdBySkinId(int32_t skin);
    static Rows<SeasonEventBoardSpecData> GetSeasonEventBoardSpecDatas(int32_t event_id);
    static Rows<SeasonEventPassSpecData> GetSeasonEventPassSpecsByEventId(int32_t eventId, bool withoutCoinBank);
    static const SeasonEventPassSpecData* GetCurCoinBankSpecData();
    static Rows<SeasonEventPassQuestSpecData> GetSeasonEventPassQuestSpecData(int32_t eventId);
    static Rows<SeasonShopSpecData> GetCurSeasonShopSpecDataList();
    static int32_t GetCurShopId(int32_t shop_id);  // 0: none
    static const SeasonLocalizingSpecData* GetSeasonLocalizingSpecData(int32_t id, std::string_view key);
    static const SeasonLocalizingSpecData* GetCurSeasonLocalizingSpecData(std::string_view key_id);
    static const SeasonAutomationSpecData* GetCurSeasonAutomationSpecData();

    // ---- Biweekly events
    static const std::vector<BiweeklyEventSpecData>& GetBiweeklyEventSpecs();
    static const BiweeklyEventSpecData* GetBiweeklyEventSpecsByKeyId(int32_t keyId);
    static Rows<BiweeklyEventMinigameSpecdata> GetBiweeklyEventMinigameSpecsByEventId(int32_t eventId);
    static Rows<BiweeklyEventDailyRewardSpecData> GetBiweeklyEventDailyRewardSpecsByEventId(int32_t eventId);
    static Rows<BiweeklyEventPassSpecData> GetBiweeklyEventPassSpecsByEventId(int32_t eventId);
    static Rows<BiweeklyEventShopSpecData> GetBiweeklyEventShopSpecsByEventId(int32_t eventId);
    static Rows<BiweeklyEventPassSpecData> GetBiweeklyEventPassSpecDataList();
    static const BiweeklyEventLocalizeSpecData* GetBiweeklyEventLocalizeSpec(std::string_view key_id);

private:
    static void BuildLookups();
    static void ReportMissingOption(std::string_view key);

    struct Lookups;
    static Lookups lookups;
    static inline int32_t specVersion = 0, lanVersion = 0;  // as the server announced them
};
