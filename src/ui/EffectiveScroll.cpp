#include "ui/EffectiveScroll.h"

#include "engine/Template.h"

COMPONENT(EffectiveScroll)
