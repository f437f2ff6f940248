// The perks and rewards of the VIP levels. Levels are counted from 1 here, as the player sees them.
#pragma once

#include <string>
#include <vector>

#include "rules/PassSteps.h"

namespace VipRules {

inline constexpr int32_t kLevelWithoutAds = 12;

int32_t Level();
int32_t Need(int32_t level);  // points to the next

// ---- Perks
struct Perk {
    std::string key;  // its text is "vip_" and this
    float value = 0;  // as it is shown: fractions in percent
    bool isNew = false;
};
struct Perks {
    std::vector<Perk> general;  // the new ones first
    std::vector<Perk> tail;
};
// Summed over all levels up to this one. What the level itself brings is new, unless the player has passed it.
Perks PerksUpTo(int32_t level);
// The sums up to `after`: of the perks that rise beyond `before`, and of the tail's that beat what the player has.
Perks PerksGained(int32_t before, int32_t after);
std::string PerkText(const Perk& perk);

// ---- Rewards
std::vector<RewardData> GetRewardDatas(int32_t level);  // `etcIdx` is the id that a claim is noted by
PassCellState RewardState(int32_t level, const RewardData& reward);
bool Claim(int32_t level, size_t place);  // grants and shows it, or alerts
std::string DotOf(int32_t level);

}  // namespace VipRules
