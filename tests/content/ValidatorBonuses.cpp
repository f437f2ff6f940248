// The rules about what the tables grant.
#include <map>

#include "content/Validator.h"
#include "core/NumberText.h"
#include "data/Stat.h"
#include "data/spec/Rows.h"
#include "growth/model/MasteryTree.h"
#include "growth/model/RelicRecords.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"
#include "shop/model/ShopSpecs.h"

using Validator::Names;
using Validator::Problems;

namespace {

// What no row grants, on purpose.
const Names kLeftOut = {
    // A share of the target's hit points beats any curve.
    "Relic::DamageOfTargetHealth", "Relic::FineWeaponDamageOfTargetHealth",
    // The same as Relic::Defense.
    "Relic::SpareDefense",
    // They change prices that nobody pays.
    "Relic::EnhanceGoldCost", "Relic::EnhanceScrollCost",
    // The tree has no place for them.
    "Mastery::HealOnSkill", "Mastery::DamageOnSkill", "Mastery::CooldownResetOnSkill",
    // They stand for no buff.
    "eMonsterCardSetBuff::NONE", "eMonsterCardSetBuff::EMPTY",
    // Only a line in the window of a grade-up.
    "the stat transcendence_slot"};

// `bonus` must be spelled exactly as in `kLeftOut`, with its prefix, or the exception does not
// apply. A bonus that is left out and granted after all is not reported.
void Require(Problems& problems, const std::string& bonus, bool granted) {
    if (!granted && !kLeftOut.contains(bonus)) problems.push_back("no row grants " + bonus);
}

// Goes through the names of the enum, not through the rows, so it finds names without a row. A row
// with a number that has no name passes unnoticed here.
template <NamedEnum E>
void RequireAll(Problems& problems, std::string_view kind, const std::set<int>& granted) {
    for (const auto& [name, value] : NamesOf(E{}).entries)
        Require(problems, Format("{0}::{1}", kind, name), granted.contains(value));
}

// Puts the numbers of all the given columns into one set, so a value counts wherever it stands.
// Zeros of unused cells are kept, and callers have to expect them.
template <class Row>
std::set<int> Column(const std::vector<Row>& table, std::initializer_list<int Row::*> columns) {
    std::set<int> numbers;
    for (const Row& row : table)
        for (const auto column : columns) numbers.insert(row.*column);
    return numbers;
}

// Takes columns of words, and inserts them row by row. Empty cells are added too.
template <class Row, class... Columns>
void AddKeys(Names& keys, const std::vector<Row>& table, Columns... columns) {
    for (const Row& row : table) (keys.insert(row.*columns), ...);
}

// Of the tables that name their bonuses in words.
Names GrantedKeys(const GameSpec& spec) {
    using Gear = EquipmentSpecData;
    using Skin = SkinSpecData;
    using Card = MonsterCardSpecData;
    using Set = MonsterCardSetSpecData;
    // The keys of ten tables go into one set, so a stat counts as granted as soon as one of them
    // names it. A new table that grants bonuses by word must be added here, or its bonuses are
    // reported as missing.
    Names keys;
    AddKeys(keys, spec.spec_equipment, &Gear::stat_key_1, &Gear::stat_key_2, &Gear::stat_key_3, &Gear::stat_key_4,
            &Gear::stat_key_5);
    for (const auto& row : spec.spec_buff_equipment) keys.insert(row.buff_type);
    AddKeys(keys, spec.spec_transcendence, &TranscendenceSpecData::stat_key);
    AddKeys(keys, spec.spec_smithy, &SmithySpecData::stat_key);
    AddKeys(keys, spec.spec_clover, &CloverSpecData::stat_key);
    AddKeys(keys, spec.spec_title, &TitleSpecData::stat_key_1);
    AddKeys(keys, spec.spec_skin, &Skin::stat_key_1, &Skin::stat_key_2, &Skin::stat_key_3);
    AddKeys(keys, spec.spec_monster_card, &Card::stat_key_1, &Card::stat_key_2, &Card::stat_key_3);
    AddKeys(keys, spec.spec_monster_card_set, &Set::star_1_stat_key, &Set::star_2_stat_key, &Set::star_3_stat_key);
    AddKeys(keys, spec.spec_vip, &VipSpecData::stat_1, &VipSpecData::stat_2, &VipSpecData::stat_3);
    return keys;
}

}  // namespace

// Relics, mastery and runes are matched by number, skin skills, card sets and stats by the words
// that `GrantedKeys` gathers.
Problems Validator::CheckBonuses(const GameSpec& spec) {
    Problems problems;
    const std::set<int> effects = Column(spec.spec_relics, {&RelicsSpecData::stats_1, &RelicsSpecData::stats_2});
    RequireAll<Relic>(problems, "Relic", effects);
    // Checks the opposite direction for relics: an effect number in a row that the enum does not
    // know. Zero is passed over, as it stands for no effect.
    for (const int effect : effects)
        if (effect != 0 && NameOf(Relic(effect)).empty())
            problems.push_back(Format("Relic has no name for {0}", effect));
    RequireAll<Mastery>(problems, "Mastery", Column(spec.spec_mastery, {&MarsterySpecData::id}));
    RequireAll<RuneEffect>(problems, "RuneEffect", Column(spec.spec_rune, {&RuneSpecData::id}));

    const Names keys = GrantedKeys(spec);
    // The tables know a skin skill by its number, the report by its name: the skill with the value
    // 3 is looked up as "skill_3".
    for (const auto& [name, number] : NamesOf(SkinSkill{}).entries)
        Require(problems, Format("SkinSkill::{0}", name), keys.contains(Format("skill_{0}", number)));
    // Here the tables hold the name of the enum value itself, so renaming a value breaks the match
    // with its rows.
    for (const auto& [name, number] : NamesOf(eMonsterCardSetBuff{}).entries)
        Require(problems, Format("eMonsterCardSetBuff::{0}", name), keys.contains(name));
    // Each field of `Stat` is a bonus, found by its field name. The wording "the stat" is part of
    // the key in `kLeftOut`.
    for (const Field& stat : RecordOf<Stat>().fields)
        Require(problems, Format("the stat {0}", stat.name), keys.contains(stat.name));
    return problems;
}

// Adds up each discount as if the player had everything at its highest level, then looks for sums
// that leave nothing to pay or to fight.
Problems Validator::CheckDiscounts(const GameSpec& spec) {
    std::map<Relic, float> relics;
    // Several relics can have the same effect, so their shares are added: 60 from one and 40 from
    // another make 100, though neither reaches it alone.
    for (const auto& row : spec.spec_relics)
        for (const RelicEffect& effect : EffectsAt(row, row.max_level)) relics[Relic(effect.id)] += effect.value;
    std::map<Mastery, float> nodes;
    // Assigned and not added, because a node's id is its effect and one row describes it.
    for (const auto& row : spec.spec_mastery) nodes[Mastery(row.id)] = row.value * MasteryTree::kMaxLevel;

    // These share a formula with a node.
    relics[Relic::TrainingCost] += nodes[Mastery::TrainingCost];
    // Added before the comparison below, so that a relic and a node which stay under 100 each are
    // still caught together.
    relics[Relic::MonstersWeaker] += nodes[Mastery::MonstersWeaker];
    relics[Relic::BossesWeaker] += nodes[Mastery::BossesWeaker];

    Problems problems;
    using enum Relic;
    // An effect that no relic grants reads as 0 and passes. Exactly 100 is already a problem,
    // since nothing would be left. A new discount is checked only once it is listed here.
    for (const Relic discount :
         {TrainingCost, SkillLevelCost, SwapCooldown, ExpeditionTime, MonstersWeaker, BossesWeaker, MonstersSlower,
          BossesSlower, ScrollMonstersFrailer, ScrollMonstersWeaker})
        if (relics[discount] >= 100) problems.push_back(Format("Relic::{0} reaches {1} %", discount, relics[discount]));
    return problems;
}

Problems Validator::CheckPacks(const GameSpec& spec) {
    // Of a light player after a month, whose fight brings the most. It brings as much less before as his stage is
    // lower.
    constexpr int kStage = 5000;
    static const std::map<std::string, int> kTenMinutes = {
        {"gold", 2'400'000}, {"relicStone", 2500}, {"skillStone", 1100}};
    // The result is the stage at which the next larger size begins, or `kStage` if none begins
    // earlier. Sizes are rows with the same `key_name`; the product itself drops out because only
    // a greater starting stage counts.
    const auto soldUpTo = [&](const ShopSpecData& product) {  // there a larger size takes its place
        int stage = kStage;
        for (const ShopSpecData* size : AllRows(spec.spec_shop, &ShopSpecData::key_name, product.key_name))
            if (size->FromStage() > product.FromStage()) stage = std::min(stage, size->FromStage());
        return stage;
    };
    Problems problems;
    for (const ShopSpecData& row : spec.spec_shop) {
        if (row.live == 0 || row.price_type == "ad") continue;
        for (const RewardLine& line : row.RewardLines()) {
            const auto found = kTenMinutes.find(line.key);
            // The rate is scaled down to the last stage of sale. For gold sold up to stage 1000
            // that is 2,400,000 * 1000 / 5000 = 480,000. The product before the division can pass
            // 32 bits, hence the cast. A reward without a rate expects 0.
            const int64_t own = found != kTenMinutes.end() ? int64_t(found->second) * soldUpTo(row) / kStage : 0;
            if (line.count < own)
                problems.push_back(
                    Format("{0} brings {1} {2}, ten minutes of fighting {3}", row.pid, line.count, line.key, own));
        }
    }
    return problems;
}
