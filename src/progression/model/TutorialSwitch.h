// Lets scripts and tests play without the tutorial: no story, and no dialogue starts or is noted as seen. The choice is
// kept with the device's preferences, so it holds for later launches too.
#pragma once

#include "core/PlayerPrefEx.h"

namespace TutorialSwitch {

inline constexpr std::string_view kKey = "tutorial_off";

inline bool IsOff() { return PlayerPrefEx::getInt(kKey) == 1; }
inline void Set(bool on) { PlayerPrefEx::setInt(kKey, on ? 0 : 1); }

}  // namespace TutorialSwitch
