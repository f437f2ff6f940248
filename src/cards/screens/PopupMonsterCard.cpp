#include "cards/screens/PopupMonsterCard.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

COMPONENT(PopupMonsterCard)

void PopupMonsterCard::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("cards: the screens of their window");
}
