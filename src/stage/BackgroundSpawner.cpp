/*
 * Registers BackgroundSpawner as a component; its one method stands in the header.
 */
#include "stage/BackgroundSpawner.h"

#include "engine/Template.h"

COMPONENT(BackgroundSpawner)
