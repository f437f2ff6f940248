// Chooses a kind of equipment by a row of tabs for its type and, for weapons, one for its class: the template
// equipment/KindTabs. It begins with greatswords.
#pragma once

#include "engine/scene/Scene.h"
#include "equipment/model/Bag.h"

class SelectGroup;

class EquipmentKindTabs : public Component {
public:
    Equipment::Filter Kind() const;
    ControlNotice<> OnChanged;

    void TemplateFilled() override;

private:
    void OnChangeType();

    SelectGroup *typeGroup{}, *classGroup{};  // their tabs count as the enumerations do
    SCENE(Component, typeGroup, classGroup)
};
