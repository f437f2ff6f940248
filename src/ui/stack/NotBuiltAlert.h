#pragma once

#include "data/Announce.h"
#include "engine/scene/Resources.h"

// NotBuilt for what the player asked for with a tap: a toast says that it is still to come.
inline void AlertNotBuilt(std::string_view what) {
    NotBuilt(what);
    Announce::Alert("ui_not_built");
}
