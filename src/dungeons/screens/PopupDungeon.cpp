#include "dungeons/screens/PopupDungeon.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

COMPONENT(PopupDungeon)

void PopupDungeon::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("dungeons: the list of their window");
}
