// The families of the debug console's entries, a file each, and what their rows share.
#pragma once

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "core/UserConfiguration.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "debug/DebugOptions.h"
#include "ui/stack/PopupManager.h"

namespace Debug {

using Entries = std::vector<DebugEntry>;
using Action = std::function<void()>;

Entries ItemEntries();        // currencies, equipment, the hero's level
Entries ProgressEntries();    // stages, dungeons, missions, quests, the tutorial
Entries GrowthEntries();      // skins, relics, skills, clovers, titles
Entries CollectionEntries();  // cards and pets
Entries ShopEntries();
Entries EventEntries();
Entries StatEntries();
Entries SystemEntries();  // speed, language, notifications, network, the saved record
Entries ToolEntries();

inline const std::string kCheat = "cheat";  // the source of a grant, for the reports
inline const DebugOptions& values = DebugOptions::Current;

inline KZ::PlayerData& Player() { return PlayerDataManager::GetPlayerData(); }
inline UserConfiguration& Config() {
    if (!UserConfiguration::Instance()) throw std::runtime_error("the resource usr_config is missing");
    return *UserConfiguration::Instance();
}

// For an entry that testers know by its name, but behind which the game has no operation.
inline void Nothing() {}
inline Action Opens(PopupType window) {
    return [window] { PopupManager::Open(window); };
}
inline Action Presses(std::vector<std::string> entries) {
    return [entries] { std::ranges::for_each(entries, DebugOptions::Press); };
}
// An entry's function with its arguments.
template <class Function, class... Arguments>
Action With(Function function, Arguments... arguments) {
    return [=] { function(arguments...); };
}

// A level moved by a typed amount, which may be anything.
inline int32_t Moved(int32_t level, int64_t by, int32_t least, int32_t most) {
    return int32_t(std::max<int64_t>(least, std::min<int64_t>(level + by, most)));
}

void AddPets(int lastId, int grade);  // one of each species from 1, without an element
inline constexpr int kGradeSS = 5, kGradeSSS = 6, kPetSpecies = 15, kStarterCage = 9999;

}  // namespace Debug
