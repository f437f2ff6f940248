#include "pets/expeditions/PetQuestUI.h"

#include "engine/scene/Template.h"

COMPONENT(PetQuestUI)
