#pragma once

namespace KZ {
struct PlayerData;
}

namespace SavedLevels {

// For whatever was read from a file. Costs are summed level by level, so a forged level would overflow them or stall
// the game; no table comes near these limits.
void ClampAll(KZ::PlayerData& record);

}  // namespace SavedLevels
