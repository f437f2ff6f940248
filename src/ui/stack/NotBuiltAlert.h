#pragma once

#include "engine/scene/Resources.h"
#include "ui/frame/GameUIManager.h"

// NotBuilt for what the player asked for with a tap: a toast says that it is still to come.
inline void AlertNotBuilt(std::string_view what) {
    NotBuilt(what);
    GameUIManager::ShowAlert("ui_not_built");
}
