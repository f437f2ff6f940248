// The cell of a pet, wherever one is shown: the templates pets/Slot and pets/TapSlot.
#pragma once

#include <memory>
#include <optional>

#include "engine/canvas/Widgets.h"
#include "pets/model/PetQuestRecords.h"
#include "pets/model/PetRecords.h"

class PetSlot : public Component {
public:
    MEMBER_ENUM(eSlotType, NORMAL, EQUIP, MATERIAL, COLLECTION, QUEST)

    void SetData(std::shared_ptr<Pet> pet, const PetEquipSlot* slot = nullptr);  // either may be none
    void SetConditionData(PetCondition condition, std::shared_ptr<Pet> pet);     // a place in an expedition
    void SetPresetId(int id) { presetId = id; }  // whose pets get the tag; 0: the current preset
    void SetSelected(bool selected);
    void SetElement(int element, bool showRandom = false);
    void UpdateView();

    bool IsCovered() const;  // in the book, a species that the player has never had
    bool IsLocked() const { return BindedSlot && BindedSlot->Locked(); }

    std::shared_ptr<Pet> BindedPet;
    std::optional<PetEquipSlot> BindedSlot;
    std::optional<PetCondition> Condition;
    ControlNotice<PetSlot&> onClickSlot;

    void TemplateFilled() override;

private:
    eSlotType slotType = eSlotType::NORMAL;
    bool hideGradeIcon = false;
    Image *imgBg{}, *imgIcon{}, *imgGrade{}, *elementImage{}, *areaImage{};
    Node *outline{}, *equipTag{}, *iconAdd{}, *iconLocked{};
    Optional<Text> petNameText;
    SCENE(Component, slotType, hideGradeIcon, imgBg, imgIcon, imgGrade, elementImage, areaImage, outline, equipTag,
          iconAdd, iconLocked, petNameText)

    int presetId = 0;
};

// Draws the pet, or its shadow.
void ShowPet(Image& picture, const Pet& pet, bool covered = false);
