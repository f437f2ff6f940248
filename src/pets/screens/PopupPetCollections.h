// The book of pets: all species by region, those never had as shadows; and the elements, once the player has an SSS
// pet.
#pragma once

#include "ui/stack/PopupModel.h"

class PetSlot;
class SelectGroup;
struct PetSpecData;

// The species of one region.
class PetCollectionGroup : public Component {
public:
    void SetSlots(const std::vector<const PetSpecData*>& species);

    int Total = 0, Uncovered = 0;

private:
    PetSlot* slots{};  // the others are its clones
    Image* regionIcon{};
    Text *regionTitle{}, *count{};
    SCENE(Component, slots, regionIcon, regionTitle, count)
};

class CellPetElement : public Component {
public:
    void InitializeCell(int element);

private:
    Image* icon{};
    Text *title{}, *desc{};
    SCENE(Component, icon, title, desc)
};

class PopupPetCollections : public PopupModel {
    void Created() override;
    void OnOpened() override;

    void ShowSpecies();
    void ShowElements();

    SelectGroup* selectGroup{};
    PetCollectionGroup* collectionGroups{};  // the others are its clones
    CellPetElement* cellPetElement{};        // likewise
    Text* countText{};
    Node* elementLock{};
    SCENE(PopupModel, selectGroup, collectionGroups, cellPetElement, countText, elementLock)
};

// One species: its story, and what each grade brings. Its arrows turn through the whole book.
class PopupPetCollectionDetail : public PopupModel {
public:
    void SetData(int petId) { PetId = petId; }  // before it is opened

private:
    void Created() override;
    void OnOpened() override;

    void UpdateView();
    void ShowAbilities(bool acquired);
    int Neighbour(int step) const;  // 0: the book ends here
    void Turn(int step);

    Image *areaImage{}, *areaIcon{}, *petImage{};
    Text *title{}, *areaName{}, *stroyDesc{};
    Node* hidedDesc{};
    std::vector<PetSlot*> petSlots;
    std::vector<Text*> petDescs;
    std::vector<Node*> lockers;
    Button *buttonLeft{}, *buttonRight{};
    SCENE(PopupModel, areaImage, areaIcon, petImage, title, areaName, stroyDesc, hidedDesc, petSlots, petDescs, lockers,
          buttonLeft, buttonRight)

    int PetId = 1;
};
