// What the automatic play may do: plain preferences, each of which is 1 unless the player changed it.
#pragma once

#include <string>

#include "core/PlayerPrefEx.h"

namespace AutoPlay {

inline std::string SkillKey(int skillId) { return "AUTO_SKILL_TOGGLE" + std::to_string(skillId); }
inline std::string SwapKey(int weaponClass) { return "AUTO_SWAP_TOGGLE_" + std::to_string(weaponClass); }

inline bool Allows(const std::string& key) { return PlayerPrefEx::getInt(key, 1) == 1; }
inline void Allow(const std::string& key, bool on) { PlayerPrefEx::setInt(key, on); }

}  // namespace AutoPlay
