// The keys of the plain preferences that say what the automatic play may do. Each is 1 unless the player changed it.
#pragma once

#include <string>

namespace AutoPlay {

inline std::string SkillKey(int skillId) { return "AUTO_SKILL_TOGGLE" + std::to_string(skillId); }
inline std::string SwapKey(int weaponClass) { return "AUTO_SWAP_TOGGLE_" + std::to_string(weaponClass); }

}  // namespace AutoPlay
