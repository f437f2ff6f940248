/*
 * Hands a press on the dimmed screen to the popup stack, which decides whether the top window
 * closes.
 */
#include "ui/stack/BackBlocker.h"

#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"

COMPONENT(BackBlocker)

void BackBlocker::Pressed(Vec2) {
    if (!isTweening) PopupManager::OnClickBackBlocker();
}
