#include "growth/mastery/MasterySettings.h"

#include "engine/scene/Template.h"

COMPONENT(MasterySettings)
