/*
 * Runs the base popup's opening, then reports its screens as not built.
 */
#include "cards/PopupMonsterCard.h"

#include "engine/Resources.h"
#include "engine/Template.h"

COMPONENT(PopupMonsterCard)

void PopupMonsterCard::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("cards: the screens of their window");
}
