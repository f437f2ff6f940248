/*
 * Defines Quest::Unregister, which only passes a message to NotBuilt.
 */
#include "progression/ProgressionRecords.h"

#include "engine/Resources.h"

void Quest::Unregister() { NotBuilt("quests: count what the player does"); }
