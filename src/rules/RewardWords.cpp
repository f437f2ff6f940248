/*
 * Translates the reward words of the data tables into item types, and a product's word and count
 * into the RewardData entries that it stands for. A word is first compared as a whole with the
 * known words and the graded random ones, and only then read as a composite that carries a number,
 * such as "petCage3". GetShopItemToType hands that number on as `detail`, and GetStringToData
 * looks up the row of the spec tables with it. The grade table serves both ways, from letters to
 * types and from types back to grades.
 */
#include <algorithm>
#include <cctype>
#include <charconv>
#include <optional>
#include <stdexcept>

#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "pets/model/CageOpening.h"
#include "rules/Rewards.h"
#include "shop/model/ShopSpecs.h"

namespace {

using Type = eItemType;

struct Word {
    std::string_view text;
    Type type;
    bool inShop = true;  // products know it too
};

// clang-format off
constexpr Word kWords[] = {
    {"gold", Type::Gold},
    {"relicStone", Type::Stone},
    {"gem", Type::Jewel},
    {"equipment", Type::Eq},
    {"costume", Type::Skin},                {"skin", Type::Skin},
    {"scroll", Type::EnhanceScroll},
    {"skillStone", Type::SkillPoint},
    {"pet", Type::Pet},
    {"cage", Type::Cage},
    {"stage", Type::None},
    {"vipPoint", Type::VipPoint},
    {"season_pass", Type::SeasonPass},      {"seasonPass", Type::SeasonPass, false},
    {"package", Type::Package},
    {"monsterCard", Type::MonsterCard, false},
    {"cardPoint1", Type::CardPoint1},       {"cardPoint2", Type::CardPoint2},       {"cardPoint3", Type::CardPoint3},
    {"dice", Type::SeasonEventDice},        {"event_dice", Type::SeasonEventDice, false},
    {"event_coin", Type::EventCoin},        {"eventcoin", Type::EventCoin, false},
    {"event_mileage", Type::EventMileage},
    {"dice_transcendence", Type::TranscendenceDice},
    {"biweeklyEventCurrency", Type::BiweeklyEventCurrency},
    {"biweeklyEventPoint", Type::BiweeklyEventPoint},
    {"biweeklyEventPass", Type::BiweeklyEventPass},
    {"SeasonEventPass", Type::SeasonEventPass},
    {"SeasonEventPoint", Type::SeasonEventPoint},
    {"grow_pack_time", Type::GrowPackTime},
    {"card_daily_pack_time_1", Type::CardDailyPackTime1},
    {"card_daily_pack_time_2", Type::CardDailyPackTime2},
    {"card_daily_pack_time_3", Type::CardDailyPackTime3},
    {"no_ad_day", Type::NoAdDay},
};
// clang-format on

// Words that end in a row's id, in the order in which they are looked for.
constexpr Word kBeginnings[] = {
    {"monster_card_", Type::MonsterCard},
    {"skin_", Type::Skin},
    {"OpenPetCage", Type::OpenCage},
    {"petCage", Type::Cage},
    {"equipment_", Type::Eq},
};

// From grade 1 on. The letters end the words "random_equipment_ss", "random_pet_ss" and "pet_7_grade_ss".
struct Grade {
    std::string_view letters;
    Type equipment, pet;
};
// The grade is the position plus one, so a row put in between would shift the grades after it.
constexpr Grade kGrades[] = {
    {"c", Type::RandomEquipmentC, Type::RandomPetC},    {"b", Type::RandomEquipmentB, Type::RandomPetB},
    {"a", Type::RandomEquipmentA, Type::RandomPetA},    {"s", Type::RandomEquipmentS, Type::RandomPetS},
    {"ss", Type::RandomEquipmentSS, Type::RandomPetSS}, {"sss", Type::RandomEquipmentSSS, Type::RandomPetSSS},
};

// `kind` picks the column to search. RandomPetA stands at index 2 and gives 3; 0 is free to mean
// "not found", since grades begin at 1.
int32_t GradeOf(Type type, Type Grade::*kind) {
    const auto found = std::ranges::find(kGrades, type, kind);
    return found == std::end(kGrades) ? 0 : int32_t(found - kGrades) + 1;
}

bool Has(std::string_view word, std::string_view part) { return word.find(part) != word.npos; }

// The word must contain `beginning`, which CompositeType checks first. An empty one reads from the
// start of the word.
int32_t NumberAfter(std::string_view word, std::string_view beginning) {
    int32_t number = 0;
    // Reading stops at the first character that is no digit, and without a readable number the 0
    // from above stays.
    std::from_chars(word.data() + word.find(beginning) + beginning.size(), word.data() + word.size(), number);
    return number;
}

std::optional<Type> PlainType(std::string_view word, bool inShop) {
    for (const Word& known : kWords)
        if (known.text == word && (known.inShop || !inShop)) return known.type;
    for (const Grade& grade : kGrades) {
        if (word == "random_equipment_" + std::string(grade.letters)) return grade.equipment;
        if (word == "random_pet_" + std::string(grade.letters)) return grade.pet;
    }
    // Not the same as Type::None, which the known word "stage" gives: that one ends the search,
    // while nullopt lets the callers try the composite words.
    return std::nullopt;
}

// Writes `detail` only when something matches, so callers set it to 0 beforehand.
Type CompositeType(std::string_view word, int32_t& detail) {
    for (const Word& beginning : kBeginnings) {
        if (!Has(word, beginning.text)) continue;
        detail = NumberAfter(word, beginning.text);
        return beginning.type;
    }
    const auto parts = Split(word, '_');
    // The size check keeps parts[1] and parts[3] in range. "pet_7_grade_ss" splits into "pet",
    // "7", "grade" and "ss", which gives RandomPetSS with detail 7.
    if (!Has(word, "pet_") || !Has(word, "grade_") || parts.size() < 4) return Type::None;
    detail = NumberAfter(parts[1], "");
    for (const Grade& grade : kGrades)
        if (ToLower(parts[3]) == grade.letters) return grade.pet;
    return Type::None;
}

using Rewards = std::vector<RewardData>;

// A negative count would turn into a huge size_t, so it is raised to 0 first.
Rewards Copies(const RewardData& reward, int32_t count) { return Rewards(size_t(std::max(count, 0)), reward); }

Rewards EquipmentRewards(int32_t rowId, int32_t count) {
    const auto* row = SpecDataManager::GetEquipmentSpecData(rowId);
    return row ? Copies(RewardData(EquipmentItem(row->group, row->grade, 0)), count) : Rewards();
}

// A costume that the player has already is paid out in gems, if it is sold for gems.
Rewards SkinRewards(int32_t position) {
    const auto* row = SpecDataManager::GetSkinSpecData(position);
    if (!row) return {};
    if (PlayerDataManager::GetSkinDataSet().IsHaveSkin(row->id) && row->price_type == "gem")
        return {RewardData(Type::Jewel, row->price_value)};
    // The count can stay 0, because Grant adds a costume by its id alone.
    return {RewardData(Type::Skin, 0, row->id, row->grad)};
}

Rewards CageRewards(int32_t cageId, int32_t count) {
    const auto* row = SpecDataManager::GetCageSpec(cageId);
    // One entry holds the whole count, unlike equipment with its entry per piece; Grant adds the
    // boxes one by one.
    return row ? Rewards{RewardData(Type::Cage, count, cageId, row->grade)} : Rewards();
}

Rewards CardRewards(int32_t rowId, int32_t count) {
    const auto* row = SpecDataManager::GetMonsterCardSpecData(rowId);
    // Equipment, costumes and cages without a row give an empty list, but a missing card stops
    // with an exception.
    if (!row) throw std::out_of_range("a reward names the missing card " + std::to_string(rowId));
    return Copies(RewardData(MonsterCard(*row)), count);
}

Rewards PetRewards(int32_t petId, int32_t grade, int32_t count) {
    Rewards pets;
    for (int32_t i = 0; i < count; i++) pets.emplace_back(Pet(petId, grade, 0));
    return pets;
}

}  // namespace

eItemType Utils::GetStringToItemType(std::string_view itemTypeStr) {
    // Whole words must come first: "random_equipment_ss" also contains "equipment_" and would
    // otherwise be read as plain equipment with number 0.
    if (const auto type = PlainType(itemTypeStr, false)) return *type;
    int32_t detail = 0;
    return Has(itemTypeStr, "skin") ? Type::Skin : CompositeType(itemTypeStr, detail);
}

eItemType Utils::GetShopItemToType(std::string_view itemTypeStr, int32_t& detail) {
    // Plain words and unknown ones leave this 0 in place.
    detail = 0;
    if (const auto type = PlainType(itemTypeStr, true)) return *type;
    return CompositeType(itemTypeStr, detail);
}

int32_t Utils::GetCageID(std::string_view name) {
    int32_t id = 0;
    const Type type = GetShopItemToType(name, id);
    // Other composites carry numbers too: "skin_5" sets id to 5, but is no cage and must give 0.
    return type == Type::Cage || type == Type::OpenCage ? id : 0;
}

int32_t Utils::RandomPetGrade(eItemType type) { return GradeOf(type, &Grade::pet); }
int32_t Utils::RandomEquipmentGrade(eItemType type) { return GradeOf(type, &Grade::equipment); }

std::vector<RewardData> Utils::GetStringToData(std::string_view rewardType, int32_t rewardCount) {
    int32_t detail = 0;
    const Type type = GetShopItemToType(rewardType, detail);
    if (type == Type::None) return {};
    if (type == Type::Eq) return EquipmentRewards(detail, rewardCount);
    if (type == Type::Skin) return SkinRewards(detail);
    if (type == Type::Cage) return CageRewards(detail, rewardCount);
    if (type == Type::MonsterCard) return CardRewards(detail, rewardCount);
    if (type == Type::OpenCage) return rewardCount > 0 ? PetBoxOpenResultPets(detail, rewardCount) : Rewards();
    // "pet_7_grade_ss" arrives with grade 5 and detail 7 and becomes fixed pets of that row. If
    // `detail` names no pet, the entry below keeps the random type.
    if (const int32_t grade = RandomPetGrade(type))
        if (const auto* row = SpecDataManager::GetPetSpecData(detail)) return PetRewards(row->id, grade, rewardCount);
    // Random types leave here as a single entry with their count; RewardPayments draws the pieces
    // when it grants them.
    return {RewardData(type, rewardCount)};
}

int32_t ShopSpecData::GetItemTypeCount(eItemType type) const {
    int32_t sum = 0;
    // Lines of the same type add up, and composite words count under their type, so "skin_3" and
    // "costume" both count as Skin.
    for (const RewardLine& line : RewardLines())
        if (Utils::GetStringToItemType(line.key) == type) sum += line.count;
    return sum;
}
