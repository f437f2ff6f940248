// Looking through the player's equipment: by kind, and in the order in which all lists show it.
#pragma once

#include "equipment/model/EquipmentRecords.h"

namespace Equipment {

using Item = EquipmentInventory::Item;
using Items = std::vector<Item>;

struct Filter {
    eEquipType type = eEquipType::None;
    eWeaponClass weaponClass = eWeaponClass::None;  // None: every class

    static Filter KindOf(const EquipmentItem& item) { return {item.equipType, item.weaponClass}; }
    bool Passes(const EquipmentItem& item) const;
    bool operator==(const Filter&) const = default;
};

bool IsOwned(const Item& item);
Items Owned(Filter filter);  // in the order gained
Items Owned(Filter filter, int grade);
bool HasSSSEquipment();

// Higher grades first, then higher levels, then lower series; of equal pieces that of the active preset leads.
// `exceptEquipped` leaves out whatever any preset lists.
Items Arranged(Filter filter, bool exceptEquipped);
Items ArrangedForSell(Filter filter, bool exceptEquipped);  // SSS pieces are never for sale

bool Refuse(std::string_view alert);  // how a rule says no: raises the alert, and answers false

}  // namespace Equipment
