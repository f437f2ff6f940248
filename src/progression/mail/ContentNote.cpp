#include "progression/mail/ContentNote.h"

#include "engine/scene/Template.h"

COMPONENT(ContentNote)
