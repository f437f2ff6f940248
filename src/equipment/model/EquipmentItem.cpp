/*
 * Derives what a piece is and gives from its table row. `Spec` finds the row by series, grade and
 * star, and `UpdateStat` turns it into stats for the level and adds the transcendence lines. The
 * setters of level, grade and star end in `UpdateStat`; code that writes those fields directly
 * must call it afterwards, or the stats go stale.
 */
#include <algorithm>
#include <set>

#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Log.h"
#include "equipment/model/EquipmentRecords.h"
#include "events/model/PassPoints.h"
#include "rules/CostFormulas.h"

namespace {

constexpr size_t kTranscendenceLines = 5;
constexpr float kMostGrownMoveSpeed = 7.84f;
constexpr int kSellPrices[] = {10'000, 30'000, 90'000, 270'000, 1'000'000};  // C to SS

Stat StatAtLevel(const EquipmentSpecData& row, int level) {
    const struct {
        const std::string& key;
        float base, growth;
    } columns[] = {
        {row.stat_key_1, row.stat_value_1, row.up_value_1}, {row.stat_key_2, row.stat_value_2, row.up_value_2},
        {row.stat_key_3, row.stat_value_3, row.up_value_3}, {row.stat_key_4, row.stat_value_4, row.up_value_4},
        {row.stat_key_5, row.stat_value_5, row.up_value_5},
    };
    Stat base, growth;
    for (const auto& column : columns) {
        base.SetValueByKey(column.key, column.base);
        growth.SetValueByKey(column.key, column.growth);
    }
    // Level 1 is the bare base: with base 10 and growth 2, level 5 gives 10 + 2 * 4 = 18. The
    // speed limit holds for the grown part alone, and the base speed comes on top.
    return base + EquipmentItem::GetCheckLevelUpStat(growth * (level - 1));
}

std::string NoRowText(const EquipmentItem& item) {
    return Format("no equipment of series {0}, grade {1}, star {2} in the tables", item.id, item.grade, item.star);
}

}  // namespace

std::string EquipmentKindPath(eEquipType type, eWeaponClass weaponClass) {
    return ToLower(Format(type == eEquipType::Weapon ? "{0}/{1}" : "{0}", type, weaponClass));
}

EquipmentItem::EquipmentItem(int series, int itsGrade, int stars)
    : id(series), amount(1), grade(itsGrade), level(1), star(stars) {
    // Series, grade and star must be set by now, since `Spec` searches with them.
    const EquipmentSpecData* row = Spec();
    if (!row) throw std::out_of_range(NoRowText(*this));
    key = row->key;
    equipType = eEquipType(row->eq_type);
    weaponClass = eWeaponClass(row->eq_class);
    UpdateStat();
}

void EquipmentItem::SetLevel(int to) {
    level = to;
    UpdateStat();
}

void EquipmentItem::GradeUp() {
    SetGrade(grade + 1);
    // The pass point is earned here and not in `SetGrade`, so setting a grade directly earns none.
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::EquipmentUpgrade, 1);
}

void EquipmentItem::SetGrade(int to) {
    grade = to;
    UpdateStat();
}

void EquipmentItem::SetTranscendence(int to) {
    star = to;
    UpdateStat();
}

// An item that the tables have lost stays with the player, without stats: a later table may know it again.
void EquipmentItem::UpdateStat() {
    TranscendenceStat = GetTranscendenceStat();
    const EquipmentSpecData* row = Spec();
    equipmentStat = row ? StatAtLevel(*row, level) + TranscendenceStat : Stat::zero;

    // Remembers what was logged, so each missing combination is reported once per run however
    // often the stats are updated.
    static std::set<std::string> told;
    if (!row && told.insert(NoRowText(*this)).second) Log::Info(NoRowText(*this));
}

Stat EquipmentItem::GetTranscendenceStat() {
    Stat sum;
    if (grade < MAX_GRADE) return sum;
    if (listTranscendenceStat.empty()) listTranscendenceStat.resize(kTranscendenceLines);
    for (const TranscendenceStatData& line : listTranscendenceStat) {
        // Empty lines and lines whose row is missing add nothing.
        if (line.id == 0) continue;
        if (const auto* row = SpecDataManager::GetTranscendenceSpecData(line.id))
            sum.AddValueByKey(row->stat_key, line.stat);
    }
    return sum;
}

Stat EquipmentItem::GetCheckLevelUpStat(Stat stat) {
    stat.move_speed = std::min(stat.move_speed, kMostGrownMoveSpeed);
    return stat;
}

const EquipmentSpecData* EquipmentItem::Spec() const {
    const auto& series = SpecDataManager::GetEquipmentGroup(id);
    // Below grade 6 the row is found by its place, so a series must list its grades in order from
    // 1: grade 3 reads entry 2. At grade 6 several rows can share the grade, and the star decides.
    if (grade < MAX_GRADE) return grade >= 1 && grade <= int(series.size()) ? series[size_t(grade - 1)] : nullptr;
    for (const EquipmentSpecData* row : series)
        if (row->grade == grade && row->star == star) return row;
    return nullptr;
}

std::string EquipmentItem::Name() const {
    const EquipmentSpecData* row = Spec();
    // Falls back on the stored key when the row is gone.
    return ToLocalizedString(row ? row->key : key);
}

std::string EquipmentItem::CollectionKey() const { return Format("{0}_{1}", id, grade); }

std::string EquipmentItem::RedDotPath() const {
    return Format("hero/equipment/{0}/{1}/{2}", EquipmentKindPath(equipType, weaponClass), id, grade);
}

int EquipmentItem::LevelsPerStar() { return SpecDataManager::GetOptionValue("TRANSCENDENCE_LEVEL_UP"); }

int EquipmentItem::MaxLevel() const {
    const int ofGrade = SpecDataManager::GetOptionValue(Format("GRADE_{0}_EQUIPMENT_MAX_LEVEL", grade));
    // If the grade allows 100 levels and a star adds 10, three stars make 130.
    return IsMaxGrade() ? ofGrade + LevelsPerStar() * star : ofGrade;
}

uint64_t EquipmentItem::LevelUpCost() const { return Utils::GetEquipmentLevelUpCost(level); }

uint64_t EquipmentItem::GetUsedScroll() const {
    uint64_t used = 0;
    // The last level reached is not yet paid from: level 4 sums the costs at levels 1, 2 and 3,
    // and level 1 gives 0, on which `ResetLevel` refuses.
    for (int from = 1; from < level; from++) used += Utils::GetEquipmentLevelUpCost(from);
    return used;
}

// The range check keeps the index within the five prices: grade 1 reads entry 0, grade 5 entry 4.
int EquipmentItem::SellPrice() const { return grade >= 1 && grade < MAX_GRADE ? kSellPrices[grade - 1] : grade * 5000; }
