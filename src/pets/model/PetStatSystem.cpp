/*
 * Sums the abilities of the pets in the current preset into one stat, then adds a relic bonus for
 * each pet of grade SS or higher. Each ability row becomes a stat with a single field set, so rows
 * add up in any order.
 */
#include "pets/model/PetStatSystem.h"

#include <algorithm>

#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetRecords.h"
#include "rules/Bonus.h"
#include "rules/Relic.h"

namespace {

constexpr size_t kMostAbilities = 5;

Stat StatOf(const PetAbilitySpecData& ability) {
    const int32_t whole = ability.n_value_1;
    // Flat stats take the value as it stands; the _per stats take a hundredth, so 20 becomes 0.2.
    const float value = float(whole), share = value * 0.01f;
    // clang-format off
    switch (ability.stats_1) {
        case 1000: return {.attack_damage = whole};
        case 1001: return {.attack_speed = value};
        case 1002: return {.defense = whole};
        case 1003: return {.hp = whole};
        case 1004: return {.hp_recover_rate = value};
        case 1005: return {.hp_recover_rate_per = share};
        case 1006: return {.skill_damage = value};
        case 1007: return {.critical_rate = value};
        case 1008: return {.critical_power = value};
        case 1009: return {.skill_cooltime_reduce = value};
        case 1010: return {.move_speed = value};
        case 1011: return {.attack_damage_per = share};
        case 1012: return {.defense_per = share};
        case 1013: return {.hp_per = share};
        default: return {};
    }
    // clang-format on
}

// Each grade brings the next one.
Stat AbilitiesOf(const Pet& pet) {
    const auto rows = SpecDataManager::GetPetAbilitySpecData(pet.id);
    Stat sum;
    // Rows count by position: a pet of grade 3 adds the first three. A sixth grade adds no row,
    // and a negative grade is raised to 0 before it becomes unsigned.
    for (size_t i = 0; i < std::min({size_t(std::max(pet.grade, 0)), kMostAbilities, rows.size()}); i++)
        sum += StatOf(*rows[i]);
    return sum;
}

}  // namespace

Stat PetStatSystem::EquippedAbilities() {
    Stat sum;
    for (const auto& pet : PlayerDataManager::GetCurrentEquippedPetDatas()) sum += AbilitiesOf(*pet);
    return sum;
}

void PetStatSystem::UpdateValue() {
    constexpr int kGradeSS = 5;
    const auto topPets = std::ranges::count_if(PlayerDataManager::GetCurrentEquippedPetDatas(),
                                               [](const auto& pet) { return pet->Grade() >= kGradeSS; });
    value = EquippedAbilities();
    // Must follow the assignment above, which replaces the whole value. A share of 0.05 with three
    // such pets adds 0.15.
    value.attack_damage_per += Bonus::Of(Relic::AttackPerTopPet).Share() * float(topPets);
    StatSystem::UpdateValue();
}
