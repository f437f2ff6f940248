// Putting equipment on and taking it off. Each change of the slots is written into the active preset. What is refused
// raises its alert and changes nothing.
#pragma once

#include "equipment/model/Bag.h"

namespace Equipment {

// `weaponSlot` is 0 or 1, and means nothing for armour.
Item WornAt(eEquipType type, int weaponSlot);
Item WornWeapon(eWeaponClass weaponClass);    // in either slot
int SlotForWeapon(eWeaponClass weaponClass);  // where a weapon of that class costs the hero least
Stat ChangeIfWorn(const Item& item, int weaponSlot);

bool Wear(const Item& item, int weaponSlot);  // false: the other weapon is of its class
bool TakeOff(const Item& item);               // false: it is the last weapon

// The best piece for every slot, by grade and then level. A weapon slot keeps its class.
bool AutoEqCheck();  // AutoEquip would change something
bool AutoEquip();

void SwitchPreset(int presetId);  // an unknown one puts the active one on again

// The master dungeon of each weapon class has a preset of its own.
int DungeonPresetOf(eWeaponClass weaponClass);
eWeaponClass WeaponClassOfPreset(int presetId);

// Tells the tutorial of a series that is worn for the first time.
void CheckEquippedHistory(const Item& item);
void CheckEquippedHistory();  // of all that is worn

}  // namespace Equipment
