/*
 * Holds only the COMPONENT entry for ContentNote, without logic.
 */
#include "progression/ContentNote.h"

#include "engine/Template.h"

COMPONENT(ContentNote)
