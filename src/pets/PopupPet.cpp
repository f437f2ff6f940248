/*
 * On opening, the base popup's own opening step runs first.
 */
#include "pets/PopupPet.h"

#include "engine/Resources.h"
#include "engine/Template.h"

COMPONENT(PopupPet)

void PopupPet::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("pets: the views of their window");
}
