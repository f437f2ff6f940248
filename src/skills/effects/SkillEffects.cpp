#include "skills/effects/SkillEffects.h"

#include "engine/scene/Template.h"

COMPONENT(FX_Shield)
COMPONENT(FX_DeathBoom)
COMPONENT(SlashFx)
