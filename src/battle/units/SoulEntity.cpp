#include "battle/units/SoulEntity.h"

#include "engine/Template.h"

COMPONENT(SoulEntity)
