#include "growth/skins/PopupSkin.h"

#include "engine/scene/Template.h"

COMPONENT(PopupSkin)
