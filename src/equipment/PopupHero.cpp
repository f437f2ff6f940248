#include "equipment/PopupHero.h"

#include "engine/Template.h"

COMPONENT(PopupHero)

void PopupHero::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("hero: the five tabs of its window");
}
