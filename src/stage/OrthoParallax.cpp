/*
 * Places the background's layers from the hero's drawn x after each frame; without a hero they
 * stay where they are.
 */
#include "stage/OrthoParallax.h"

#include "battle/HeroEntity.h"
#include "battle/ZTEntity.h"
#include "engine/Template.h"

COMPONENT(OrthoParallax)

void OrthoParallax::AfterFrame() {
    if (const HeroEntity* hero = ZTEntity::GetHeroEntity()) Scroll(hero->node->Drawn().at.x);
}

void OrthoParallax::Scroll(double heroX) {
    // The place is set, not added to, so no error builds up: a factor of 0.5 and a hero at 10 give
    // 5.
    for (const Layer& layer : BGLayers)
        for (Node* part : layer.tsBgs) part->position.x = layer.speedOverCam * heroX;
}
