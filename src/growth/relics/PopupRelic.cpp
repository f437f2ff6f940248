#include "growth/relics/PopupRelic.h"

#include "engine/scene/Template.h"

COMPONENT(PopupRelic)
