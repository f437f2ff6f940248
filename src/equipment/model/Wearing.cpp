/*
 * Decides what the hero wears and changes the slots through the inventory. Wear, TakeOff and
 * AutoEquip change the slots first and then save them into the presets; SwitchPreset goes the
 * other way and fills the slots from a preset. BestForEachSlot serves both AutoEqCheck and
 * AutoEquip, so the hint and the action agree. Throughout, the two weapon slots must hold
 * different classes, while other types have slot 0 only.
 */
#include "equipment/model/Wearing.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "core/GameEventManager.h"
#include "data/GameHost.h"
#include "data/TextKeys.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"

namespace Equipment {
namespace {

using enum eEquipType;
using Player = PlayerDataManager;

struct Choice {
    Item item;
    int slot = 0;
};

EquipmentInventory& Inventory() { return Player::GetEquipmentInventory(); }

int SlotOf(eEquipType type, int weaponSlot) { return type == Weapon ? weaponSlot : 0; }

// Of equally good pieces, the one that is worn, or else was gained first: another series may suit the hero less.
Item Best(const Items& items) {
    // Tuples compare from left to right, so level matters only between equal grades, and Equipped
    // only when both are equal.
    const auto merit = [](const Item& item) { return std::tuple(item->grade, item->level, item->Equipped); };
    const auto best = std::ranges::max_element(items, {}, merit);
    return best == items.end() ? nullptr : *best;
}

Item BestWeapon(const Item& worn, const Item& other) {
    // A filled slot keeps its class. An empty one may take any class except that of the other
    // weapon.
    if (worn) return Best(Owned(Filter::KindOf(*worn)));
    Items weapons = Owned({Weapon});
    if (other) std::erase_if(weapons, [&](const Item& weapon) { return weapon->weaponClass == other->weaponClass; });
    return Best(weapons);
}

std::vector<Choice> BestForEachSlot() {
    // The second call gets the weapon just chosen for slot 0, not the one worn there. With both
    // slots empty, this keeps the second choice from having the class of the first.
    const Item first = BestWeapon(WornAt(Weapon, 0), WornAt(Weapon, 1));
    std::vector<Choice> choices = {{first, 0}, {BestWeapon(WornAt(Weapon, 1), first), 1}};
    for (const eEquipType type : {Helmet, Armor, Shoes, Neckless, Rings}) choices.push_back({Best(Owned({type}))});
    // Slots for which nothing is owned drop out, so callers can use item without a null check.
    std::erase_if(choices, [](const Choice& choice) { return !choice.item; });
    return choices;
}

}  // namespace

Item WornAt(eEquipType type, int weaponSlot) { return Inventory().GetEquipment(type, SlotOf(type, weaponSlot)); }

Item WornWeapon(eWeaponClass weaponClass) {
    for (const int slot : {1, 0})
        if (Item worn = WornAt(Weapon, slot); worn && worn->weaponClass == weaponClass) return worn;
    return nullptr;
}

// The two weapons differ in class, so a like one has to go even when the other slot is empty.
int SlotForWeapon(eWeaponClass weaponClass) {
    const Item first = WornAt(Weapon, 0), second = WornAt(Weapon, 1);
    if (second && second->weaponClass == weaponClass) return 1;
    if (!first || first->weaponClass == weaponClass) return 0;
    if (!second) return 1;
    // Both slots hold other classes here, so the weaker weapon gives way, by grade before level.
    // Grade 5 at level 10 in slot 0 outranks grade 4 at level 90, which gives slot 1; a tie gives
    // slot 1 too.
    return std::pair(first->grade, first->level) < std::pair(second->grade, second->level) ? 0 : 1;
}

// The gain over the worn piece, which is negative in stats where the new one is weaker. With an
// empty slot it is the item's whole stat.
Stat ChangeIfWorn(const Item& item, int weaponSlot) {
    if (!item) return Stat::zero;
    const Item worn = WornAt(item->equipType, weaponSlot);
    return worn ? item->equipmentStat - worn->equipmentStat : item->equipmentStat;
}

bool Wear(const Item& item, int weaponSlot) {
    if (!IsOwned(item)) return false;
    // Relies on weaponSlot being 0 or 1. A weapon that is already worn in the other slot is
    // refused as well, since it shares its own class.
    const Item other = WornAt(Weapon, 1 - weaponSlot);
    if (item->equipType == Weapon && other && other->weaponClass == item->weaponClass)
        return Refuse(TextKey::kWeaponsMustDiffer);
    Inventory().TryEquipItem(item, SlotOf(item->equipType, weaponSlot));
    Inventory().SavePresets();
    return true;
}

bool TakeOff(const Item& item) {
    if (!Inventory().TryUnEquipItem(item)) return Refuse(TextKey::kKeepOneWeapon);
    Inventory().SavePresets();
    return true;
}

bool AutoEqCheck() {
    return std::ranges::any_of(BestForEachSlot(), [](const Choice& choice) {
        return choice.item != WornAt(choice.item->equipType, choice.slot);
    });
}

bool AutoEquip() {
    if (!AutoEqCheck()) return Refuse("empty_autoEq");
    // All choices are made before the first piece is put on, so the changing slots cannot sway
    // them. The presets are saved once, after the last piece.
    for (const auto& [item, slot] : BestForEachSlot()) {
        Inventory().TryEquipItem(item, slot);
        GameHost::SetNotification(item->RedDotPath(), false);
    }
    Inventory().SavePresets();
    return true;
}

void SwitchPreset(int presetId) {
    Inventory().EmptySlots();
    // The id has to be set before EquipCurrentPreset, which works from the active preset.
    Player::SetPreset(presetId);
    Player::EquipCurrentPreset();
}

// WeaponClassOfPreset undoes this by taking kOwnPresets off again. It does not check the range, so
// it expects an id that was made here.
int DungeonPresetOf(eWeaponClass weaponClass) { return kOwnPresets + int(weaponClass); }
eWeaponClass WeaponClassOfPreset(int presetId) { return eWeaponClass(presetId - kOwnPresets); }

void CheckEquippedHistory(const Item& item) {
    // Null is accepted because the overload below also passes empty slots. Adding the id to the
    // history after the event keeps a series from being announced again.
    if (!item || !Player::IsFirstEquip(item->id)) return;
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstEquipEquipment, item->id);
    Player::AddEquippedHistory(item->id);
}

void CheckEquippedHistory() {
    for (const Item& item : {Player::Weapon1(), Player::Weapon2(), Player::Helmet(), Player::Shoes(), Player::Armor(),
                             Player::Neckless(), Player::Rings()})
        CheckEquippedHistory(item);
}

}  // namespace Equipment
