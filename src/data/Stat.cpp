/*
 * Does arithmetic, access by key and display for the hero's stats by walking the record's field
 * list, so a field counts only once it is listed in FIELDS. The operators pair up the fields of
 * two records by their position in memory. Access by key compares names until the right field
 * turns up and then works in that field's own type. The display functions read through the same
 * access and choose a format by key.
 */
#include "data/Stat.h"

#include <cmath>

#include "core/NumberText.h"
#include "core/Truncate.h"

template const RecordType& RecordOf<Stat>();

const Stat Stat::zero;

namespace {

// The field of `other` that stands where `member` stands in `stat`.
template <class T>
const T& Twin(const Stat& stat, const T& member, const Stat& other) {
    // Both records share one layout, so the byte distance from the start of `stat` finds the same
    // field in `other`. `member` has to lie inside `stat` itself, not in a copy.
    const auto offset = reinterpret_cast<const char*>(&member) - reinterpret_cast<const char*>(&stat);
    return *reinterpret_cast<const T*>(reinterpret_cast<const char*>(&other) + offset);
}

// Calls use(member) with the field's own type. False: no such key.
template <class AnyStat, class F>
bool WithField(AnyStat& stat, std::string_view key, F&& use) {
    // The walk visits each field even after a match, so a lookup costs the same for every key.
    bool found = false;
    EachField(stat, [&](std::string_view name, auto& member) {
        if (name != key) return;
        found = true;
        use(member);
    });
    return found;
}

// Fractions that the game counts in whole steps.
bool IsSetWhole(std::string_view key) {
    // These matter for float fields, which would otherwise keep the fraction: setting
    // "daily_quest_reward" to 2.7 stores 2.
    return key == "daily_quest_reward" || key == "permanent_training_reduce_costs" ||
           key == "relic_attack_damage_per_multiplier";
}
bool IsAddedWhole(std::string_view key) { return key == "daily_quest_reward"; }

constexpr std::string_view kHundredths = "#,##0.##";

// The stats that a fraction of their own raises; its key is theirs with "_per".
bool IsRaised(std::string_view key) {
    return key == "attack_damage" || key == "defense" || key == "hp" || key == "hp_recover_rate";
}
// "hp_per" loses its four last characters and leaves "hp", which is raised, so it counts as a
// fraction. "stage_gold_add_per" leaves a name that is not in the list and does not.
bool IsFraction(std::string_view key) { return key.ends_with("_per") && IsRaised(key.substr(0, key.size() - 4)); }

std::string_view FormatOf(std::string_view key) {
    if (key == "attack_speed") return "F1";
    const bool rounded = key == "skill_damage" || key == "critical_rate" || key == "critical_power" ||
                         key == "skill_cooltime_reduce" || key == "move_speed";
    return rounded ? kHundredths : ",";
}

}  // namespace

// Whole numbers wrap around at the ends of their type.
Stat& Stat::operator+=(const Stat& other) {
    EachField(*this, [&]<class T>(std::string_view, T& member) {
        if constexpr (std::is_integral_v<T>) __builtin_add_overflow(member, Twin(*this, member, other), &member);
        else member += Twin(*this, member, other);
    });
    return *this;
}

Stat& Stat::operator-=(const Stat& other) {
    EachField(*this, [&]<class T>(std::string_view, T& member) {
        if constexpr (std::is_integral_v<T>) __builtin_sub_overflow(member, Twin(*this, member, other), &member);
        else member -= Twin(*this, member, other);
    });
    return *this;
}

Stat& Stat::operator*=(int64_t factor) {
    EachField(*this, [&]<class T>(std::string_view, T& member) {
        // The factor is narrowed to the field's type before the product is taken, so 32-bit fields
        // see only its low 32 bits.
        if constexpr (std::is_integral_v<T>) __builtin_mul_overflow(member, static_cast<T>(factor), &member);
        else member *= static_cast<T>(factor);
    });
    return *this;
}

bool Stat::IsStatValue(std::string_view key) { return RecordOf<Stat>().Find(key) != nullptr; }

void Stat::SetValueByKey(std::string_view key, float value) {
    if (IsSetWhole(key)) value = std::trunc(value);
    WithField(*this, key, [&]<class T>(T& member) {
        if constexpr (std::is_integral_v<T>) member = Truncate<T>(value);
        else member = value;
    });
}

void Stat::AddValueByKey(std::string_view key, float value) {
    if (IsAddedWhole(key)) value = std::trunc(value);
    WithField(*this, key, [&]<class T>(T& member) {
        // The value is cut before it is added, so small parts never pile up: adding 0.9 twice to
        // an `hp` of 10 leaves 10.
        if constexpr (std::is_integral_v<T>) __builtin_add_overflow(member, Truncate<T>(value), &member);
        else member += value;
    });
}

float Stat::GetValueByKey(std::string_view key) const {
    float value = 0;
    // A float holds whole numbers exactly only up to 16,777,216; larger values of the 64-bit
    // fields come back rounded.
    if (!WithField(*this, key, [&](const auto& member) { value = static_cast<float>(member); }))
        throw std::out_of_range("undefined key");
    return value;
}

std::string Stat::GetStatValueToString(std::string_view key, bool percentCheck) const {
    // Fractions are shown as percent: 0.25 gives 25.
    if (IsFraction(key)) return NumberText(GetValueByKey(key) * 100, kHundredths);
    // A flat value grows by its own fraction: `hp` 1000 with `hp_per` 0.5 shows 1,500. This goes
    // through float, while the plain path below formats the field in its own type.
    if (IsRaised(key) && percentCheck)
        return NumberText(Truncate<int64_t>(GetValueByKey(key) * (1 + GetValueByKey(std::string(key) + "_per"))), ",");
    // This stat is a float but is shown whole, so 12.7 reads as 12.
    if (key == "hp_recover_rate") return NumberText(Truncate<int64_t>(hp_recover_rate), ",");

    std::string text;
    // An unknown key leaves the text empty; only the branches above go through the getter that
    // throws.
    WithField(*this, key, [&](auto member) { text = NumberText(member, FormatOf(key)); });
    return text;
}

std::string Stat::ToString() const {
    return Format(
        "damage : {0}\nattack speed : {1}\ndefense : {2}\nhp : {3}\nhp recover rate : {4}\nskill damage : {5}\n"
        "critical rate : {6}\ncritical power : {7}\nskill cool time reduce: {8}\nmove speed : {9}",
        attack_damage, attack_speed, defense, hp, hp_recover_rate, skill_damage, critical_rate, critical_power,
        skill_cooltime_reduce, move_speed);
}

std::string Utils::GetStatUI(std::string_view key, float value, bool) {
    // In an empty record every fraction is 0, so asking for the raised value below adds nothing to
    // the given one.
    Stat stat;
    stat.AddValueByKey(key, value);
    return stat.GetStatValueToString(key, true);
}
