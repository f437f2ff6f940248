/*
 * Registers `SoulEntity` as a component, for use by the engine's templates.
 */
#include "battle/SoulEntity.h"

#include "engine/Template.h"

COMPONENT(SoulEntity)
