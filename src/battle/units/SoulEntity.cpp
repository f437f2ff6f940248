#include "battle/units/SoulEntity.h"

#include "engine/scene/Template.h"

COMPONENT(SoulEntity)
