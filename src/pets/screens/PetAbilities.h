// What a pet can do, a line for each grade and one for its element: the template pets/Abilities.
#pragma once

#include "engine/canvas/Widgets.h"

class Pet;

class PetAbilities : public Component {
public:
    void Show(const Pet& pet);
    void ShowAfterUpgrade(const Pet& next);  // marks what is new, and keeps its element open

private:
    void ShowLines(const Pet& pet, int newGrade);
    void ShowElement(int element, const std::string& text);

    Node* ability{};  // the others are its clones
    Node* elementRow{};
    Image* elementIcon{};
    Text* petElemDesc{};
    SCENE(Component, ability, elementRow, elementIcon, petElemDesc)
};
