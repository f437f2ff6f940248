#include "ui/Overlay.h"

#include "engine/Loop.h"
#include "engine/Template.h"
#include "engine/Tween.h"
#include "engine/Widgets.h"

COMPONENT(Overlay)

void Overlay::Created() {
    if (exitButton) exitButton->onClick += Loop::Quit;
    if (closeButton) closeButton->onClick += [this] { Close(); };
}

void Overlay::Open() {
    node->SetActive(true);
    popupRect->scale = {};
    ScaleTo(popupRect, 1, popSeconds).Curve(Ease::OutBack).Real();
}
