/*
 * A mark without members: its presence on a node is all it tells.
 */
#include "ui/widgets/WayBack.h"

#include "engine/scene/Template.h"

COMPONENT(WayBack)
