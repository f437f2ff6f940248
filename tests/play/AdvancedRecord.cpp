#include "AdvancedRecord.h"

#include "FirstLaunch.h"
#include "Onlooker.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "debug/DebugOptions.h"
#include "engine/script/Script.h"
#include "equipment/model/Wearing.h"
#include "progression/model/MissionSystem.h"

void MakeAdvancedRecord(Onlooker& onlooker) {
    DebugOptions::Offer();
    Script::Run(kFirstLaunch + "reach 1 10\nrun 1");
    PlayerDataManager::GetGamePlayData().returningCount = 20;  // no entry counts rebirths
    Script::Run(AdvancedRecord());
    Equipment::AutoEquip();
    while (MissionSystem::CurrentRow()) {  // the quests open after the last mission
        DebugOptions::Press("MissionCheat");
        onlooker.Run(2);
    }
    PlayerDataManager::Save();
    onlooker.Run(10);
}
