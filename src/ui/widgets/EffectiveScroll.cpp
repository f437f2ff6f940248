#include "ui/widgets/EffectiveScroll.h"

#include "engine/Template.h"

COMPONENT(EffectiveScroll)
