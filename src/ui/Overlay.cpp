#include "ui/Overlay.h"

#include "engine/Loop.h"
#include "engine/Template.h"
#include "engine/Widgets.h"
#include "ui/Motions.h"
#include "ui/SmallWidgets.h"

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
