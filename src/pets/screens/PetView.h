// The pets of one preset beside the collection, and the equipping of them. It is a tab of the dungeon preset window
// (the template pets/PresetTab), and with buttons for the player's own presets a view of the pets' window.
#pragma once

#include "engine/canvas/Widgets.h"
#include "equipment/presets/PresetView.h"
#include "pets/model/PetTeam.h"

class HeroPreview;
class PetInventoryModel;
class PetModel;
class PetSlot;
class PopInPanel;
class PopupPetDetail;
class SelectGroup;

class PetView : public PresetView {
public:
    void UpdateView(int presetId) override;  // also closes the detail, and ends a choice of the slot
    void ShowAllRegions();

    void Created() override;
    void Hidden() override { EndSlotChoice(); }

private:
    void ShowTeam();
    void ShowHero();
    void ShowDetail(const Pets::PetPtr& pet);
    void OnChangePreset(int presetId);

    // ---- Equipping. When all open slots are taken, the pet waits until the player has chosen one.
    void OnClickEquipPet(Pets::PetPtr pet);
    void OnClickEquipSlot(const PetSlot& slot);
    void Equip(Pets::PetPtr pet, int slot);
    void BeginSlotChoice(Pets::PetPtr pet);
    void EndSlotChoice();

    HeroPreview* hero{};
    std::vector<PetModel*> petModels;
    std::vector<PetSlot*> petSlots;
    std::vector<Node*> fxEq, petChangeArrow;
    PopInPanel* petChangeRoot{};
    PetSlot* waitingSlot{};
    PetInventoryModel* petInventoryModel{};
    PopupPetDetail* popupPetDetail{};
    Optional<SelectGroup> presetButtons;
    SCENE(PresetView, hero, petModels, petSlots, fxEq, petChangeArrow, petChangeRoot, waitingSlot, petInventoryModel,
          popupPetDetail, presetButtons)

    int _presetId = 0;  // 0: none was shown yet
    Pets::PetPtr waiting;
};
