/*
 * Fills in a floor's buffs and weapon classes and compares the classes with the two weapons the
 * hero wears. One match among the four pairings is enough to unlock the buffs.
 */
#include "dungeons/screens/FloorBuffs.h"

#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "dungeons/model/DungeonRecords.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"

COMPONENT(FloorBuffs)

static bool Wears(int weaponClass) {
    // Either weapon slot may be empty, which counts as no match.
    for (const auto& weapon : {PlayerDataManager::Weapon1(), PlayerDataManager::Weapon2()})
        if (weapon && int(weapon->weaponClass) == weaponClass) return true;
    return false;
}

void FloorBuffs::Show(const EnhanceDungeonData& floor) {
    // The lists must hold at least three texts and two weapons, as at() throws beyond their end.
    for (size_t i = 0; const int buff : {floor.buff1, floor.buff2, floor.buff3})
        txtStats.at(i++)->text = ToLocalizedString("dungeon_stats_" + NumberText(buff));
    for (size_t i = 0; const int weaponClass : {floor.weapon1, floor.weapon2}) {
        // Classes count from 1 and sprites from 0.
        weapons.at(i)->sprite = weaponSprites.at(size_t(weaponClass - 1));
        weapons.at(i)->look = Wears(weaponClass) ? Look::Normal : Look::Grey;
        goCheck.at(i++)->SetActive(Wears(weaponClass));
    }
    SetLocked(!Wears(floor.weapon1) && !Wears(floor.weapon2));
}

void FloorBuffs::SetLocked(bool locked) {
    goLock->SetActive(locked);
    for (Text* buff : txtStats) buff->color = locked ? lockedColor : activeColor;
}
