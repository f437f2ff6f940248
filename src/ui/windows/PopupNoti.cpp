/*
 * Holds only the component's registration; the window's behaviour comes from PopupModel.
 */
#include "ui/windows/PopupNoti.h"

#include "engine/scene/Template.h"
#include "progression/mail/ContentNote.h"

COMPONENT(PopupNoti)
