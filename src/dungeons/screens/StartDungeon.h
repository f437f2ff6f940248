// The way into every dungeon, and into its sweep.
#pragma once

#include "dungeons/model/DungeonEntry.h"

// False, with an alert: the stage controller is busy, and would drop the change of stage.
bool CheckStageIsFree();

// Pays with a token or an advertisement, then starts the run or pays the sweep. What is refused costs nothing.
void StartDungeon(const DungeonEntry& entry);
