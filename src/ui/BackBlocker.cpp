#include "ui/BackBlocker.h"

#include "engine/Template.h"
#include "ui/PopupManager.h"

COMPONENT(BackBlocker)

void BackBlocker::Pressed(Vec2) {
    if (!isTweening) PopupManager::OnClickBackBlocker();
}
