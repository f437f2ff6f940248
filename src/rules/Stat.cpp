/*
 * Does arithmetic on whole stat records and reaches single fields by their text key. The operators
 * walk over the fields and pair each with its twin in the other record, while access by key takes
 * the offset from the record's field table. Either way the work is done in the field's own type.
 */
#include "rules/Stat.h"

#include <cmath>

#include "rules/Truncate.h"

const Stat Stat::zero;

namespace {

// The field of `other` that stands where `member` stands in `stat`.
template <class T>
const T& Twin(const Stat& stat, const T& member, const Stat& other) {
    // Both records have the same layout, so the distance from the start of one finds the same
    // field in the other. This holds only while `member` lies inside `stat`.
    const auto offset = reinterpret_cast<const char*>(&member) - reinterpret_cast<const char*>(&stat);
    return *reinterpret_cast<const T*>(reinterpret_cast<const char*>(&other) + offset);
}

// Calls use(member) with the field's own type. False: no such key.
template <class AnyStat, class F>
bool WithField(AnyStat& stat, std::string_view key, F&& use) {
    const Field* field = RecordOf<Stat>().Find(key);
    if (!field) return false;
    // The argument serves only to pick the type; its value is not used.
    auto as = [&]<class T>(T) -> auto& {
        using Member = std::conditional_t<std::is_const_v<AnyStat>, const T, T>;
        using Byte = std::conditional_t<std::is_const_v<AnyStat>, const char, char>;
        return *reinterpret_cast<Member*>(reinterpret_cast<Byte*>(&stat) + field->offset);
    };
    if (field->type == &kFieldType<float>) use(as(float()));
    else if (field->type == &kFieldType<int64_t>) use(as(int64_t()));
    else use(as(int32_t()));
    return true;
}

// Fractions that the game counts in whole steps.
bool IsSetWhole(std::string_view key) {
    return key == "daily_quest_reward" || key == "permanent_training_reduce_costs" ||
           key == "relic_attack_damage_per_multiplier";
}
// A shorter list than for setting: 2.7 for the other two keys is cut to 2 when set, but goes on as
// 2.7 when added.
bool IsAddedWhole(std::string_view key) { return key == "daily_quest_reward"; }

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
        // Cutting the factor to 32 bits first does not change the low 32 bits of the product, so
        // the wrapped result is the same.
        if constexpr (std::is_integral_v<T>) __builtin_mul_overflow(member, static_cast<T>(factor), &member);
        else member *= static_cast<T>(factor);
    });
    return *this;
}

bool Stat::IsStatValue(std::string_view key) { return RecordOf<Stat>().Find(key) != nullptr; }

// An unknown key is ignored here and in AddValueByKey, while GetValueByKey throws for it.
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
        if constexpr (std::is_integral_v<T>) __builtin_add_overflow(member, Truncate<T>(value), &member);
        else member += value;
    });
}

float Stat::GetValueByKey(std::string_view key) const {
    float value = 0;
    // A float is exact for whole numbers only up to 16777216; 16777217 reads as 16777216.
    if (!WithField(*this, key, [&](const auto& member) { value = static_cast<float>(member); }))
        throw std::out_of_range("undefined key: " + std::string(key));
    return value;
}
