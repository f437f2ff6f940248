#include "pets/screens/PopupPet.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

COMPONENT(PopupPet)

void PopupPet::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("pets: the views of their window");
}
