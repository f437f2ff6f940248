#include "equipment/hero/PopupHero.h"

#include "engine/scene/Template.h"

COMPONENT(PopupHero)

void PopupHero::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("hero: the five tabs of its window");
}
