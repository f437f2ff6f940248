/*
 * Plays a short pop-in of the window's rectangle whenever the window opens.
 */
#include "ui/windows/PopupInputField.h"

#include "engine/scene/Template.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupInputField)

void PopupInputField::OnOpened() { PopIn(popupRect, 0.15).Real(); }
