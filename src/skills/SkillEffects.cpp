#include "skills/SkillEffects.h"

#include "engine/Template.h"

COMPONENT(FX_Shield)
COMPONENT(FX_DeathBoom)
COMPONENT(SlashFx)
