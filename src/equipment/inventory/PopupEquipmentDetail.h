// The window of one slot's equipment.
#pragma once

#include "engine/scene/Resources.h"

class Navigation;

class PopupEquipmentDetail {
public:
    static Navigation* GetEquipmentSlot(int /*equipmentId*/) {
        NotBuilt("equipment: find an item's slot for the navigator");
        return nullptr;
    }
};
