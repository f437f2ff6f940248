/*
 * Shows a panel whose confirm button leads to the store page; nothing here closes it again.
 */
#include "ui/windows/PopupForceExit.h"

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupForceExit)

void PopupForceExit::Created() { buttonConfirm->onClick += Utils::GoStorePage; }

void PopupForceExit::Open() {
    node->SetActive(true);
    PopIn(popupRect, 0.1);
}
