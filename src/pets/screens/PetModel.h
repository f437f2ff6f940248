// A pet that strolls about its place beside the hero's figure.
#pragma once

#include "engine/canvas/Widgets.h"

class Pet;

class PetModel : public Component {
public:
    void SetData(const Pet* pet);  // null: nobody

    void Shown() override { Walk(); }
    void Hidden() override;

private:
    void Walk();

    Image* petImage{};
    SCENE(Component, petImage)
};
