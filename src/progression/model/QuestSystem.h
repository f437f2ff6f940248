// Counts what the player does towards the daily, weekly and permanent quests.
#pragma once

#include <cstdint>

#include "engine/base/Notice.h"
#include "engine/scene/Resources.h"

class QuestSystem {
public:
    static void InitializeSystem() { NotBuilt("quests: begin to count"); }
    static void UpdateSystem() { NotBuilt("quests: deal new ones when the day or the week changes"); }

    // Raised where it happens, with the amount to add.
    inline static Notice<int32_t> OnReinforceValueAdded, OnNormalMonsterKillCountAdded, OnBossMonsterKillCountAdded,
        OnReturnCountAdded, OnDungeonEnterCountAdded, OnRushCountAdded, OnEquipmentAcquisitionCountAdded,
        OnPurificationCountAdded, OnDailyQuestCompleteCountAdded, OnWeeklyQuestCompleteCountAdded,
        OnStageClearCountAdded;
};
