// What the debug console lists and the script's `debug` command reaches: entries that change the running game at once,
// and the value fields that some of them read. See docs/debug.md.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "events/model/PassPointSpecs.h"

struct DebugEntry {
    std::string name;
    std::string category;  // empty: the console's default group
    std::function<void()> run;
    std::string label{};  // empty: the name

    const std::string& Label() const { return label.empty() ? name : label; }
};

struct DebugField {
    std::string name;
    std::string category;
    std::function<std::string()> get;
    std::function<void(std::string_view)> set;  // throws when the text is no such value, and changes nothing
    std::vector<std::string> choices{};         // of a field that takes only these
};

struct DebugOptions {
    static DebugOptions Current;
    inline static bool startsAnew = false;  // the program, once it has ended

    // Without this call the game has no console, no button for it and no script command, and all switches are off.
    static void Offer();

    static const std::vector<DebugEntry>& Entries();
    static const std::vector<DebugField>& Fields();
    // The same for UserConfiguration's switches, with the test monsters and the damage meter.
    static const std::vector<DebugEntry>& Tools();
    static const std::vector<DebugField>& Switches();

    // Both throw for an unknown name.
    static void Press(std::string_view entry);
    static void Set(std::string_view field, std::string_view value);

    int32_t skinID = 0;
    float skinValue = 0;
    int32_t DungeonValue = 10;
    int32_t WantAddSkillLevel = 10, WantAddWeaponLevel = 10;
    float wantSpeed = 5;
    std::string CurStat = "attack_damage";  // one of DebugStats
    float CurChangeValue = 100;
    int32_t addValue = 50, changeSeasonValue = 1;
    SeasonEventPassPointType seasonType = SeasonEventPassPointType::None;
    std::string title = "title", explain = "explain";
    int32_t wantSec = 10;
    std::string itemName = "pet_15_grade_s";
    int32_t itemCount = 1, productId = 1;
};

const std::vector<std::string>& DebugStats();  // the keys of Stat, in its order
