// Loading, the cache files, and the options.
#include "data/spec/SpecDataManager.h"

#include "data/spec/DataEncryption.h"
#include "data/spec/SpecLookups.h"
#include "engine/io/Storage.h"
#include "engine/scene/Template.h"

// Owns every row that the lookups point to. Whoever replaces it, or one of its tables, must renew
// the lookups in the same step.
static GameSpec document;
SpecDataManager::Lookups SpecDataManager::lookups;

const GameSpec& SpecDataManager::Spec() { return document; }

// The check comes before anything is touched, so a refused document leaves the tables and the
// lookups as they were. Row pointers that callers kept from earlier lookups do not survive a
// successful call.
bool SpecDataManager::SetSpecData(GameSpec data) {
    if (!data.CheckIsValid()) return false;
    // A second login shows texts while it waits for the new ones.
    if (data.spec_localizing.empty()) data.spec_localizing = std::move(document.spec_localizing);
    document = std::move(data);
    // The old lookups point to rows that the assignment above released. Before Initialize they
    // stay empty, and the first build is left to it.
    lookups = {};
    if (SpecInitialized) BuildLookups();
    return true;
}

// Takes the rows as they are, even an empty list. All lookups are rebuilt, not just the texts,
// which also empties the season pass list.
void SpecDataManager::SetLanguageData(std::vector<LocalizedTextSpecData> rows) {
    document.spec_localizing = std::move(rows);
    if (SpecInitialized) BuildLookups();
}

// Saving and loading both build the path here, so the same name always leads to the same file.
static std::string CacheFile(std::string_view name) { return Files::DataFolder() + "/" + std::string(name) + ".txt"; }

bool SpecDataManager::SaveSpecData(std::string_view fileName, std::string_view text) {
    return Files::Write(CacheFile(fileName), DataEncryption::EncryptString(text));
}

std::optional<std::string> SpecDataManager::LoadSpecData(std::string_view fileName) {
    const auto stored = Files::TryRead(CacheFile(fileName));
    // A missing file and one that cannot be decrypted look the same to the caller.
    return stored ? DataEncryption::DecryptString(*stored) : std::nullopt;
}

// The flag is set once the lookups stand and before the notices go out, so code that they reach
// can already look things up. From then on SetSpecData and SetLanguageData rebuild the lookups
// themselves.
void SpecDataManager::Initialize() {
    BuildLookups();
    SpecInitialized = true;
    LanguageChanged();
    OnSpecInitialized();
}

// Starts from nothing, so it can run any number of times without doubling the groups. What it
// stores are mostly pointers into the document, valid until the next replacement.
void SpecDataManager::BuildLookups() {
    lookups = {};
    for (const auto& row : document.spec_option) lookups.options[row.option_id] = row.option_value;  // the last wins
    for (const auto& row : document.spec_localizing) lookups.texts.emplace(row.key, &row);           // the first wins
    for (const auto& row : document.spec_equipment) lookups.equipmentByGroup.Add(row.group, row);
    for (const auto& row : document.spec_cage_probability) lookups.cageOdds.Add(row.probability_id, row);
    for (const auto& row : document.spec_monster_card) {
        // Three rows of one monster type and grade with stars 1, 2 and 3 add one entry to the
        // grade's list but three to the keys.
        if (row.star == 1) lookups.cardsByGrade.Add(row.grade, row);
        // Should two rows share type, grade and star, the first one stays.
        lookups.cardsByKey.emplace(Lookups::CardKey(row.monster_type, row.grade, row.star), &row);
    }
    lookups.gemSpecialPackages = AllRows(document.spec_shop, &ShopSpecData::item_1, "stage");
}

// They hold until the option table has a row of the same key.
static constexpr std::pair<std::string_view, int32_t> kDefaultOptions[] = {
    {"DUNGEON_EQ_6_REWARD_CNT", 2},
    {"DUNGEON_EQ_6_GRADE_B_PER", 16},
    {"DUNGEON_EQ_6_GRADE_A_PER", 3},
    {"DUNGEON_EQ_7_REWARD_CNT", 3},
    {"DUNGEON_EQ_7_GRADE_B_PER", 16},
    {"DUNGEON_EQ_7_GRADE_A_PER", 3},
    {"DUNGEON_EQ_8_REWARD_CNT", 3},
    {"DUNGEON_EQ_8_GRADE_B_PER", 16},
    {"DUNGEON_EQ_8_GRADE_A_PER", 4},
    {"DUNGEON_EQ_9_REWARD_CNT", 3},
    {"DUNGEON_EQ_9_GRADE_B_PER", 19},
    {"DUNGEON_EQ_9_GRADE_A_PER", 4},
    {"DUNGEON_EQ_10_REWARD_CNT", 3},
    {"DUNGEON_EQ_10_GRADE_B_PER", 19},
    {"DUNGEON_EQ_10_GRADE_A_PER", 5},
    {"DUNGEON_EQ_11_REWARD_CNT", 3},
    {"DUNGEON_EQ_11_GRADE_B_PER", 22},
    {"DUNGEON_EQ_11_GRADE_A_PER", 5},
    {"DUNGEON_EQ_12_REWARD_CNT", 4},
    {"DUNGEON_EQ_12_GRADE_B_PER", 22},
    {"DUNGEON_EQ_12_GRADE_A_PER", 5},
    {"DUNGEON_EQ_13_REWARD_CNT", 4},
    {"DUNGEON_EQ_13_GRADE_B_PER", 22},
    {"DUNGEON_EQ_13_GRADE_A_PER", 6},
    {"DUNGEON_EQ_14_REWARD_CNT", 4},
    {"DUNGEON_EQ_14_GRADE_B_PER", 25},
    {"DUNGEON_EQ_14_GRADE_A_PER", 6},
    {"DUNGEON_EQ_15_REWARD_CNT", 4},
    {"DUNGEON_EQ_15_GRADE_B_PER", 25},
    {"DUNGEON_EQ_15_GRADE_A_PER", 7},
    {"REF_MASTER_STAGE_1", 1000},
    {"REF_MASTER_STAGE_2", 3269},
    {"REF_MASTER_STAGE_3", 5538},
    {"REF_MASTER_STAGE_4", 7808},
    {"REF_MASTER_STAGE_5", 10077},
    {"REF_MASTER_STAGE_6", 12346},
    {"REF_MASTER_STAGE_7", 14616},
    {"REF_MASTER_STAGE_8", 16885},
    {"REF_MASTER_STAGE_9", 19154},
    {"REF_MASTER_STAGE_10", 21424},
    {"REF_MASTER_STAGE_11", 24339},
    {"REF_MASTER_STAGE_12", 27254},
    {"REF_MASTER_STAGE_13", 30169},
    {"REF_MASTER_STAGE_14", 33084},
    {"REF_MASTER_STAGE_15", 36000},
    {"PET_QUEST_AD_SUB_AMOUNT_SEC", 600},
    {"PET_QUEST_JEWEL_SUB_AMOUNT_SEC", 600},
    {"PET_QUEST_DAILY_RESET_MAX", 3},
    {"PET_QUEST_UNLOCK_CONDITION", 3},
    {"FAST_BOSS_KILL_THR", 25},
    {"SHOP_VALUE_TAG_LEVE_UP_PACK", 6},
    {"SHOP_VALUE_TAG_GOOGLE_ONLY_PRODUCT", 2},
    {"MASTER_NORMAL_BEE_HP_PER", 10},
    {"MASTER_ARCHER_BEE_HP_PER", 10},
    {"MASTER_POISON_BEE_HP_PER", 10},
    {"MASTER_DEFENDER_BEE_HP_PER", 10},
    {"MASTER_DEFENDER_BEE_SHIELD_PER", 10},
    {"MASTER_HONEY_COMB_HP_PER", 50},
    {"STAGE_PASS_VERSION", 1},
};

// A row of the option table wins even when its value is 0. For example, DUNGEON_EQ_6_REWARD_CNT
// answers 2 without a row and 5 with a row that says 5. Before the lookups are built, only the
// defaults can answer.
int32_t SpecDataManager::GetOptionValue(std::string_view key) {
    if (const auto row = lookups.options.find(key); row != lookups.options.end()) return row->second;
    for (const auto& [name, value] : kDefaultOptions)
        if (name == key) return value;
    // Reached only when neither source knows the key. The 0 returned looks like a real value to
    // the caller, so the report is what tells them apart.
    ReportMissingOption(key);
    return 0;
}
