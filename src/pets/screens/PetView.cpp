#include "pets/screens/PetView.h"

#include "engine/scene/Template.h"

COMPONENT(PetView)
