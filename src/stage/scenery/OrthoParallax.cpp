#include "stage/scenery/OrthoParallax.h"

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "engine/scene/Template.h"

COMPONENT(OrthoParallax)

void OrthoParallax::AfterFrame() {
    if (const HeroEntity* hero = ZTEntity::GetHeroEntity()) Scroll(hero->node->Drawn().at.x);
}

void OrthoParallax::Scroll(double heroX) {
    for (const Layer& layer : BGLayers)
        for (Node* part : layer.tsBgs) part->position.x = layer.speedOverCam * heroX;
}
