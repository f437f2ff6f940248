/*
 * Shows a pet's picture and keeps it moving for as long as the component is shown.
 */
#include "pets/screens/PetModel.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "pets/screens/PetSlot.h"

COMPONENT(PetModel)

void PetModel::SetData(const Pet* pet) {
    if (pet) ShowPet(*petImage, *pet);
    node->SetActive(pet != nullptr);
}

// Stops the running move, whose end would otherwise start the next one.
void PetModel::Hidden() { Tweens::KillAll(petImage->node); }

// Each move ends by starting another, to a random point about 30 units at most from the centre on
// either axis.
void PetModel::Walk() {
    constexpr int kReach = 30;
    const Vec2 place{double(Random::Below(-kReach, kReach)), double(Random::Below(-kReach, kReach))};
    MoveTo(petImage->node, place, Random::Real(1, 1.5)).Curve(Ease::Linear).Real().OnEnd([this] { Walk(); });
}
