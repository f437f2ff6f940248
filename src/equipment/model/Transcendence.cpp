/*
 * Rolls the random stat lines of a piece and turns them into text. In ChangeStat, LinesToRoll
 * picks the lines, CreateStatData draws a stat, a grade and a value for each, and the piece takes
 * the result only after all draws and the payment have succeeded. GetTranscendenceState decides
 * which lines count, and rolling, cost and report all rely on it. Weights and costs are read from
 * the tables at each call and are not kept here.
 */
#include "equipment/model/Transcendence.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "analytics/NewAppEvent.h"
#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Chance.h"

namespace Equipment {
namespace {

using enum eStatType;
using enum eTranscendenceStatType;

// Ties each stat that can be drawn to the option that holds its weight. A new stat needs an entry
// here as well as rows under its name in the transcendence table, or its draws come to nothing.
constexpr struct StatOdds {
    eStatType stat;
    std::string_view option;

    int Weight() const { return SpecDataManager::GetOptionValue(option); }
} kStatOdds[] = {
    {attack_damage, "TRANSCENDENCE_RATE_ATTACK_DAMAGE"},
    {attack_damage_per, "TRANSCENDENCE_RATE_ATTACK_DAMAGE_PER"},
    {critical_power, "TRANSCENDENCE_RATE_CRITICAL_POWER"},
    {critical_rate, "TRANSCENDENCE_RATE_CRITICAL_RATE"},
    {hp, "TRANSCENDENCE_RATE_HP"},
    {hp_per, "TRANSCENDENCE_RATE_HP_PER"},
    {hp_recover_rate, "TRANSCENDENCE_RATE_HP_RECOVERY"},
    {hp_recover_rate_per, "TRANSCENDENCE_RATE_HP_RECOVERY_PER"},
    {defense, "TRANSCENDENCE_RATE_DEFENSE"},
    {defense_per, "TRANSCENDENCE_RATE_DEFENSE_PER"},
    {stage_gold_add_per, "TRANSCENDENCE_RATE_STAGE_GOLD_ADD_PER"},
    {skill_level_price_per, "TRANSCENDENCE_RATE_SKILL_LEVEL_PRICE_PER"},
    {attack_speed, "TRANSCENDENCE_RATE_ATTACK_SPEED"},
    {skill_damage, "TRANSCENDENCE_RATE_SKILL_DAMAGE"},
    {move_speed, "TRANSCENDENCE_RATE_MOVE_SPEED"},
    {skill_cooltime_reduce, "TRANSCENDENCE_RATE_SKILL_COOLTIME_REDUCE"},
};

uint64_t ChangeCost() { return SpecDataManager::GetStageOption("TRANSCENDENCE_CHANGE_DICE_COST"); }
uint64_t LockAddCost() { return SpecDataManager::GetStageOption("TRANSCENDENCE_LOCK_ADD_DICE_COST"); }

float RollValue(const TranscendenceSpecData& row) {
    if (row.min_unit >= 1) return float(Random::Within(int(row.min_stat), int(row.max_stat)));
    // The step as the table writes it: three steps of the float 0.1 would miss 0.3.
    const double unit = std::round(double(row.min_unit) * 1e7) / 1e7;
    // Snaps the draw to the nearest multiple of the unit: with a unit of 0.1, a draw of 0.27
    // becomes 2.7 steps, rounds to 3 and gives 0.3.
    return float(std::nearbyint(Random::Real(row.min_stat, row.max_stat) / unit) * unit);
}

// None: the tables have nothing for what was drawn.
std::optional<TranscendenceStatData> CreateStatData(int stars) {
    const StatOdds* odds = Chance::Weighted(kStatOdds, &StatOdds::Weight);
    if (!odds) return std::nullopt;
    // The weights are indexed from 0 and grades count from 1, so index 2 means grade 3.
    const int grade = 1 + Chance::Weighted(LineGradeWeights(stars));
    // The row must fit both the drawn stat and the drawn grade. A unit of 0 is passed over,
    // because RollValue divides by it.
    for (const TranscendenceSpecData* row : SpecDataManager::GetTranscendenceSpecDataListForKey(NameOf(odds->stat)))
        if (row->grade == grade && row->min_unit > 0) return TranscendenceStatData{row->id, RollValue(*row)};
    return std::nullopt;
}

std::string LineForReport(const EquipmentItem& item, size_t line) {
    constexpr std::string_view kGrades[] = {"C", "B", "A", "S", "SS", "SSS"};
    // This check also guards the index into the list below: a line past its end is OFF. The report
    // can therefore ask for five lines of a piece that has fewer.
    if (GetTranscendenceState(item, line) == OFF) return "None";
    const TranscendenceSpecData* row = RowOfLine(item, line);
    const bool graded = row && row->grade >= 1 && row->grade <= EquipmentItem::MAX_GRADE;
    return Format("{0};{1};{2};{3}", row ? row->stat_key : "None", graded ? kGrades[row->grade - 1] : "None",
                  IsLineLocked(item, line) ? "YES" : "NO", item.listTranscendenceStat[line].stat);
}

void ReportRoll(const EquipmentItem& item) {
    const auto line = [&](size_t index) { return LineForReport(item, index); };
    NewAppEvent::WeaponTranscendence(std::string(NameOf(item.equipType)), line(0), line(1), line(2), line(3), line(4),
                                     int(RollCost(item)));
}

bool IsOneOf(std::string_view key, std::initializer_list<eStatType> stats) {
    return std::ranges::any_of(stats, [key](eStatType stat) { return NameOf(stat) == key; });
}

}  // namespace

// ---- Lines

eTranscendenceStatType GetTranscendenceState(const EquipmentItem& item, size_t line) {
    if (line >= item.listTranscendenceStat.size() || item.star < int(line)) return OFF;
    return item.listTranscendenceStat[line].id < 1 ? STANDBY : OPEN;
}

const TranscendenceSpecData* RowOfLine(const EquipmentItem& item, size_t line) {
    // Id 0 marks an empty line, and a line past the end of the list is treated the same way.
    const int id = line < item.listTranscendenceStat.size() ? item.listTranscendenceStat[line].id : 0;
    return id == 0 ? nullptr : SpecDataManager::GetTranscendenceSpecData(id);
}

bool IsLineLocked(const EquipmentItem& item, size_t line) {
    return line < item.listTranscendenceStat.size() && item.listTranscendenceStat[line].isLock;
}

void ToggleLineLock(EquipmentItem& item, size_t line) {
    if (line < item.listTranscendenceStat.size()) item.listTranscendenceStat[line].isLock = !IsLineLocked(item, line);
}

// ---- Rolling

std::vector<size_t> LinesToRoll(const EquipmentItem& item) {
    std::vector<size_t> lines;
    // Open lines form an unbroken run from 0, so the loop may stop at the first OFF. It does end,
    // because a line past the list is OFF.
    for (size_t line = 0; GetTranscendenceState(item, line) != OFF; line++)
        if (!IsLineLocked(item, line)) lines.push_back(line);
    return lines;
}

uint64_t RollCost(const EquipmentItem& item) {
    // With a change cost of 10 and a lock cost of 5, two locked lines make 20. Locks on lines that
    // are not open cost nothing.
    uint64_t cost = ChangeCost();
    for (size_t line = 0; GetTranscendenceState(item, line) != OFF; line++)
        if (IsLineLocked(item, line)) cost += LockAddCost();
    return cost;
}

bool IsStatCaution(const EquipmentItem& item) {
    int best = 0;
    // Finds the highest grade with a weight above 0: weights of 500, 300, 200, 0, 0, 0 give 3.
    // Without a rate row all weights are 0, best stays 0 and there is no caution.
    for (int grade = 1; const double weight : LineGradeWeights(item.star)) {
        if (weight > 0) best = grade;
        grade++;
    }
    return best > 0 && std::ranges::any_of(LinesToRoll(item), [&](size_t line) {
               const TranscendenceSpecData* row = RowOfLine(item, line);
               return row && row->grade == best;
           });
}

bool ChangeStat(EquipmentItem& item) {
    const std::vector<size_t> lines = LinesToRoll(item);
    if (lines.empty()) return Refuse("not_change_transcendence_stat");

    // Draws go into a copy, so a failed draw leaves the piece untouched. The copy also carries the
    // locked lines over unchanged.
    std::vector<TranscendenceStatData> rolled = item.listTranscendenceStat;
    for (const size_t line : lines) {
        const auto drawn = CreateStatData(item.star);
        // A change cost of 0 is refused too, rather than taken as a free roll.
        if (!drawn || ChangeCost() == 0) return Refuse("transcendence_unavailable");
        rolled[line] = *drawn;
    }
    // Payment is the last step that can fail. Taken earlier, it could cost dice for a roll that is
    // then refused.
    if (!PlayerDataManager::SubTranscendenceDice(RollCost(item))) return Refuse("not_enough_transcendence_dice");

    item.listTranscendenceStat = std::move(rolled);
    // The piece's own stat is rebuilt from the new lines before the inventory is updated.
    item.UpdateStat();
    ReportRoll(item);
    PlayerDataManager::GetEquipmentInventory().UpdateEquipments();
    return true;
}

// ---- Odds

std::vector<eStatType> RollableStats() {
    std::vector<eStatType> stats;
    for (const StatOdds& odds : kStatOdds)
        if (odds.Weight() > 0) stats.push_back(odds.stat);
    return stats;
}

std::array<double, 6> LineGradeWeights(int stars) {
    const TranscendenceRateSpecData* row = SpecDataManager::GetTranscendenceRateSpecData(stars);
    if (!row) return {};
    return {double(row->grade_1), double(row->grade_2), double(row->grade_3),
            double(row->grade_4), double(row->grade_5), double(row->grade_6)};
}

// ---- Texts

std::string StatValueText(std::string_view key, float value) {
    // These stats are stored as fractions, so 0.123 becomes "12.3%". The second group already
    // holds percentages and only gets the sign, including some keys that end in _per. Any other
    // key is shown as a plain number.
    if (IsOneOf(key, {hp_per, hp_recover_rate_per, defense_per, attack_damage_per}))
        return Format("{0:#,##0.###}%", double(value) * 100);
    const bool inPercent = IsOneOf(key, {critical_power, critical_rate, skill_damage, attack_speed,
                                         skill_level_price_per, stage_gold_add_per, skill_cooltime_reduce});
    return Format(inPercent ? "{0:,}%" : "{0:,}", value);
}

// For 0.12345 the steps give 12345, 123.45, 123 and then 0.123.
std::string LineValueText(std::string_view key, float value) {
    // Rounded to five decimals first, or the float nearest to 0.123 would be cut to 0.122.
    return StatValueText(key, float(std::trunc(std::round(double(value) * 1e5) / 100) / 1000));
}

std::string StatRangeText(std::string_view key) {
    const auto rows = SpecDataManager::GetTranscendenceSpecDataListForKey(key);
    // Must come first, as the minimum and maximum of an empty range are undefined.
    if (rows.empty()) return "";
    const float least = std::ranges::min(rows, {}, &TranscendenceSpecData::min_stat)->min_stat;
    const float most = std::ranges::max(rows, {}, &TranscendenceSpecData::max_stat)->max_stat;
    return Format("({0} ~ {1})", StatValueText(key, least), StatValueText(key, most));
}

}  // namespace Equipment
