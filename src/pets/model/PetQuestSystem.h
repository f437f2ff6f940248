// The rules of the daily expeditions: how many are offered, and how they are drawn.
#pragma once

#include "engine/scene/Resources.h"
#include "pets/model/PetQuestRecords.h"

class PetQuestSystem {
public:
    static int GetMaxPetQuestCount();      // offered each day
    static int GetRandomGrade(int level);  // 1 to 5 by the level's odds; 0: the tables have no such level
    // Null: the grade has no expedition that is not among the picked ones.
    static const PetQuestSpecData* GetRandomQuestSpecByGrade(int grade, const PetQuestDataSet::Quests& picked);

    static void InitializeSystem() { NotBuilt("pets: bring the expeditions up to date at the start"); }
    static void UpdateNotifications() { NotBuilt("pets: red dots of the expeditions"); }
    static void OnResume() { NotBuilt("pets: refresh the expeditions after time away"); }
};
