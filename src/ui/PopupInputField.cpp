#include "ui/PopupInputField.h"

#include "engine/Template.h"
#include "ui/Motions.h"

COMPONENT(PopupInputField)

void PopupInputField::OnOpened() { PopIn(popupRect, 0.15).Real(); }
