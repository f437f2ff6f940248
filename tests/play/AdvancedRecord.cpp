/*
 * Plays the first launch, then the advanced script, and equips the gear before saving, so that the
 * saved record contains all of it.
 */
#include "AdvancedRecord.h"

#include "FirstLaunch.h"
#include "Onlooker.h"
#include "data/player/PlayerDataManager.h"
#include "debug/DebugOptions.h"
#include "engine/script/Script.h"
#include "equipment/model/Wearing.h"

void MakeAdvancedRecord(Onlooker& onlooker) {
    DebugOptions::Offer();
    Script::Run(kFirstLaunch + "reach 1 10\nrun 1");
    Script::Run(AdvancedRecord());
    Equipment::AutoEquip();
    PlayerDataManager::Save();
    onlooker.Run(10);
}
