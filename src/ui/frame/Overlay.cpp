#include "ui/frame/Overlay.h"

#include "engine/canvas/Widgets.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/SmallWidgets.h"

COMPONENT(Overlay)

void Overlay::Created() {
    if (exitButton) exitButton->onClick += Loop::Quit;
    if (closeButton) closeButton->onClick += [this] { Close(); };
}

void Overlay::Open() {
    node->SetActive(true);
    PopIn(popupRect, popSeconds).Real();
    if (auto* deviceId = node->Get<UIDDisplayer>()) deviceId->DisplayDeviceID();
}
