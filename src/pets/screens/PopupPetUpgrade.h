// Raises one pet by a grade: what it will be, and the three that it consumes.
#pragma once

#include <memory>

#include "ui/stack/PopupModel.h"

class Pet;
class PetAbilities;
class PetSlot;

class PopupPetUpgrade : public PopupModel {
public:
    void SetData(std::shared_ptr<Pet> pet) { BindedData = std::move(pet); }  // before it is opened
    void Close() override;                                                   // not during the effect

private:
    void Created() override;
    void OnOpened() override;

    void UpdateView();
    void ShowResult();
    void ShowMaterials();
    void OnClickUpgrade();
    void SetAnimating(bool on);

    PetSlot *currentSlot{}, *nextSlot{};
    std::vector<PetSlot*> materialSlots;
    Text *petName{}, *materialCount{};
    PetAbilities* abilities{};
    Button* buttonUpgrade{};
    std::vector<Node*> belowMaxGrade, particles;
    Node* maxGrade{};
    SCENE(PopupModel, currentSlot, nextSlot, materialSlots, petName, materialCount, abilities, buttonUpgrade,
          belowMaxGrade, particles, maxGrade)

    std::shared_ptr<Pet> BindedData;
    bool animating = false;
};
