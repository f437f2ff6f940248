#include "ui/windows/PopupNoti.h"

#include "engine/Template.h"
#include "progression/ContentNote.h"

COMPONENT(PopupNoti)
