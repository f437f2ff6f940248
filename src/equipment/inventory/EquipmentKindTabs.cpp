/*
 * Turns two rows of tabs into one filter, read afresh from the selected tabs at each call of Kind.
 */
#include "equipment/inventory/EquipmentKindTabs.h"

#include "engine/scene/Template.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(EquipmentKindTabs)

void EquipmentKindTabs::TemplateFilled() {
    typeGroup->CurrentSelectedTabIndex = int(eEquipType::Weapon);
    classGroup->CurrentSelectedTabIndex = int(eWeaponClass::Greatsword);
    typeGroup->OnEventChangeIndex += [this] { OnChangeType(); };
    classGroup->OnEventChangeIndex += [this] { OnChanged(); };
}

Equipment::Filter EquipmentKindTabs::Kind() const {
    return {eEquipType(typeGroup->CurrentSelectedTabIndex), eWeaponClass(classGroup->CurrentSelectedTabIndex)};
}

void EquipmentKindTabs::OnChangeType() {
    const bool ofWeapons = Kind().type == eEquipType::Weapon;
    classGroup->node->SetActive(ofWeapons);
    // OnChanged is raised only by the class group's handler, so a new type is announced through
    // this move. The tabs are shown or hidden before it, and listeners then read a matching pair,
    // such as a helmet with None.
    classGroup->ForceMove(int(ofWeapons ? eWeaponClass::Greatsword : eWeaponClass::None));
}
