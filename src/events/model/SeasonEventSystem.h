// Counts what the player does towards the quests of the season event.
#pragma once

#include <cstdint>

#include "engine/base/Notice.h"
#include "engine/scene/Resources.h"

class SeasonEventSystem {
public:
    static void CheckNoti() { NotBuilt("season event: its red dot"); }
    static bool IsNotOpenedEventSkin(int32_t /*skinId*/) {
        NotBuilt("season event: which of its costumes are still secret");
        return false;
    }

    // Raised where it happens, with the amount to add.
    inline static Notice<int32_t> OnNormalMonsterKillCountAdded, OnBossMonsterKillCountAdded, OnDungeonClearCountAdded,
        OnDungeonEnterCountAdded, OnReturnCountAdded, OnRushCountAdded, OnPurificationCountAdded, OnReinforceValueAdded;
    inline static Notice<> OnEventChanged;  // one may have begun or ended
};
