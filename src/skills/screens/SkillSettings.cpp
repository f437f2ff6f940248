#include "skills/screens/SkillSettings.h"

#include "engine/scene/Template.h"

COMPONENT(SkillSettings)
