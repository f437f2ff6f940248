/*
 * Registers the list type so that templates can create it by name.
 */
#include "ui/widgets/EffectiveScroll.h"

#include "engine/scene/Template.h"

COMPONENT(EffectiveScroll)
