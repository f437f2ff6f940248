// The three buffs of a scroll dungeon's floor, for a hero who holds one of the floor's weapon classes.
#pragma once

#include "rules/StatSystem.h"

class DungeonStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateDungeonStats;  // the battle raises it when the floor or the weapon in hand changes
    inline static Notice<bool> OnBuffsLocked;     // for the HUD's lock mark; true: the hero holds the wrong weapon

    void UpdateValue() override;
    void OnBuff(int buffIdx);
};
