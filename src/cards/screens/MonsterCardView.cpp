#include "cards/screens/MonsterCardView.h"

#include "engine/scene/Template.h"

COMPONENT(MonsterCardView)
