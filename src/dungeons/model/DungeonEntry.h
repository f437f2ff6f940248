// The dungeons, what their levels ask and pay, and what an entry costs.
#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "data/StageType.h"
#include "engine/base/Enum.h"
#include "engine/base/Notice.h"

class PeriodicItem;
struct EnhanceDungeonData;
struct RewardShowing;

ENUM(eDungeon, Gold, Stone, Equipment, Scroll, Master)  // as the record numbers them
ENUM(eDungeonEnterType, Normal, ImmediateClear)         // played, or swept

// One wish to enter. It names all that it needs, because an advertisement may pay for it much later.
struct DungeonEntry {
    eDungeon dungeon{};
    int level = 0;  // or floor; counted from 0, as everywhere below
    eDungeonEnterType type = eDungeonEnterType::Normal;

    bool IsSweep() const { return type == eDungeonEnterType::ImmediateClear; }
};

namespace Dungeons {

inline Notice<> OnSwept;

// ---- A dungeon
eStageType GetStageType(eDungeon dungeon);
std::string_view GetTitleKey(eDungeon dungeon);
int GetDungeonMaxLevel(eDungeon dungeon);  // how many there are
int GetUnlockLevel(eDungeon dungeon);      // of the hero
bool IsUnlocked(eDungeon dungeon);
bool CheckUnlocked(eDungeon dungeon);      // alerts when it is not
PeriodicItem* GetToken(eDungeon dungeon);  // null: entering costs nothing
bool NeedsAd(eDungeon dungeon);            // no token is left, but an advertisement may stand in for one
bool HasEntry(eDungeon dungeon);           // by either

// ---- A level
bool IsCleared(eDungeon dungeon, int level);
bool IsOpen(eDungeon dungeon, int level);
bool CanSweep(eDungeon dungeon, int level);
int GetCurrentLevel(eDungeon dungeon);  // the first that is not cleared, or the last
void ChooseLevel(eDungeon dungeon, int level);
uint64_t GetNeededForce(eDungeon dungeon, int level);

// ---- Pays a level that was cleared or swept. The record has it at once; the answer is still to be shown.
RewardShowing PayGold(int level, int count);  // `count`: what the run has gathered
RewardShowing PayGems(int level);
RewardShowing PayEquipment(int level);
RewardShowing PayScrolls(int floor);
void AnnounceScrolls();  // the first ones start their lesson

// ---- What the equipment dungeon pays
int GetPieceCount(int level);
int GetDiceCount(int level);
std::array<int, 3> GetGradeOdds(int level);  // percent, of the grades C, B and A

// ---- The scroll dungeon's floors
inline constexpr uint64_t kRedrawGems = 100;
int GetFirstListedFloor();
EnhanceDungeonData& GetFloor(int floor);
EnhanceDungeonData& ChooseFloor(int floor);  // a privilege makes it ask for the hero's own weapons
bool RedrawFloor(int floor);                 // for gems

// ---- Entering
bool CheckEntry(const DungeonEntry& entry);  // all but its price; alerts when it is refused
void UseToken(eDungeon dungeon, bool isFreeEnter);
void ReportEntry(const DungeonEntry& entry, bool isFreeEnter);  // to the record, analytics, quests and passes
bool IsFirstEnterMasterLevel();                                 // and notes that it has been entered

}  // namespace Dungeons
