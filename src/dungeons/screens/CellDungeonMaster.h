// The master dungeons in the window of the dungeons.
#pragma once

#include "engine/scene/Resources.h"

class CellDungeonMaster {
public:
    static void OnClickDungeon(int /*weaponClass*/) { NotBuilt("dungeons: the detail of a master dungeon"); }
};
