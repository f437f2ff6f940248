// Counts what the player does towards the daily, weekly and permanent quests.
#pragma once

#include <cstdint>

#include "engine/Notice.h"

class QuestSystem {
public:
    // Raised where it happens, with the amount to add.
    inline static Notice<int32_t> OnReinforceValueAdded, OnNormalMonsterKillCountAdded, OnBossMonsterKillCountAdded,
        OnReturnCountAdded, OnDungeonEnterCountAdded, OnRushCountAdded, OnEquipmentAcquisitionCountAdded,
        OnPurificationCountAdded, OnDailyQuestCompleteCountAdded, OnWeeklyQuestCompleteCountAdded,
        OnStageClearCountAdded;
};
