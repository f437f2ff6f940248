// What every monster's death counts towards, in every mode.
#pragma once

#include "data/player/PlayerDataManager.h"

struct DungeonSystem {
    static void OnEnemyDead() {
        PlayerDataManager::AddWeaponProficiency();
        PlayerDataManager::AddKillCount(0);
    }
};
