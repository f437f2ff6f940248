/*
 * Runs the base popup's opening steps, then reports through `NotBuilt`.
 */
#include "dungeons/PopupDungeon.h"

#include "engine/Resources.h"
#include "engine/Template.h"

COMPONENT(PopupDungeon)

void PopupDungeon::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("dungeons: the list of their window");
}
