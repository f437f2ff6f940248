// The player's pets as a list, with a tab for each region and the automatic upgrade: the template pets/Inventory.
#pragma once

#include "engine/canvas/Widgets.h"
#include "pets/model/PetTeam.h"

class SelectGroup;

class PetInventoryModel : public Component {
public:
    void SetTargetPresetId(int presetId) { targetPresetId = presetId; }
    void ShowAllRegions();
    void Select(Pets::PetPtr pet);  // outlines its cell; empty: none
    void UpdateModel();

    ControlNotice<const Pets::PetPtr&> OnPetClicked;
    ControlNotice<> OnTabChanged;  // also after an automatic upgrade

    void TemplateFilled() override;

private:
    int FilterIndex() const;  // the region of the chosen tab
    void Bind(Node& cell, int index);

    SelectGroup* regionTabs{};
    RecyclingList* slotRoot{};
    Node* showOnEmpty{};
    Text* regionName{};
    Button* buttonAutoUpgrade{};
    SCENE(Component, regionTabs, slotRoot, showOnEmpty, regionName, buttonAutoUpgrade)

    int targetPresetId = 1;
    std::vector<Pets::PetPtr> pets;
    Pets::PetPtr selected;
};
