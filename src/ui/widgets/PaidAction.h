// The screen's half of whatever makes the hero stronger. The rule pays (rules/Price.h) and answers whether it happened:
//
//     PaidAction(this, "sfx_etc_levelup", [&] { return LevelUp(item); }, [this] { Refresh(); });
#pragma once

#include <functional>
#include <string_view>

class Component;

// Runs the rule at once. When it succeeds, the sound, `refresh` and the banner with the gain of power follow later in
// this frame, once for all the levels that a held button buys in it.
bool PaidAction(Component* screen, std::string_view sound, const std::function<bool()>& rule,
                std::function<void()> refresh = {});
