/*
 * Lists the pets of the chosen region for one target preset. UpdateModel fetches them, while
 * Select only redraws the cells. A tab change or an automatic upgrade just raises OnTabChanged, so
 * the owner must answer it with UpdateModel.
 */
#include "pets/screens/PetInventoryModel.h"

#include "engine/scene/Template.h"
#include "pets/model/PetTexts.h"
#include "pets/model/PetUpgrade.h"
#include "pets/screens/PetSlot.h"
#include "progression/tutorial/TutorialImage.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(PetInventoryModel)

void PetInventoryModel::TemplateFilled() {
    slotRoot->count = [this] { return int(pets.size()); };
    slotRoot->bind = [this](Node& cell, int index) { Bind(cell, index); };
    regionTabs->OnEventChangeIndex += [this] { OnTabChanged(); };
    buttonAutoUpgrade->onClick += [this] {
        if (Pets::AutoUpgrade(FilterIndex(), targetPresetId)) OnTabChanged();
    };
}

// Tab 1 is region 0, which serves for all regions, and tab 3 is region 2. An index of 0 is held at
// 0.
int PetInventoryModel::FilterIndex() const { return std::max(regionTabs->CurrentSelectedTabIndex - 1, 0); }

void PetInventoryModel::ShowAllRegions() { regionTabs->ForceMove(1); }

void PetInventoryModel::Select(Pets::PetPtr pet) {
    selected = std::move(pet);
    slotRoot->Refresh();
}

void PetInventoryModel::UpdateModel() {
    pets = Pets::Listed(FilterIndex(), targetPresetId);
    regionName->text = Pets::RegionName(FilterIndex());
    showOnEmpty->SetActive(pets.empty());
    slotRoot->Reload();
}

void PetInventoryModel::Bind(Node& cell, int index) {
    PetSlot& slot = *cell.Get<PetSlot>();
    slot.SetPresetId(targetPresetId);
    slot.SetData(pets.at(size_t(index)));
    slot.SetSelected(slot.BindedPet == selected);
    if (index == 0) TutorialImage::AttachInView(cell, "pet_inventory_item_1");
    // Cells are bound again as the list scrolls, so the handler is set and not added. The pet is
    // copied because handling the click may rebind the cell.
    slot.onClickSlot.Set([this](PetSlot& clicked) { OnPetClicked(Pets::PetPtr(clicked.BindedPet)); });
}
