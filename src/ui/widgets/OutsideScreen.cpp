/*
 * Counts the screens that are showing, and holds the time scale for each from Shown until its
 * Hidden.
 */
#include "ui/widgets/OutsideScreen.h"

#include "engine/base/Clock.h"
#include "engine/canvas/Input.h"
#include "engine/scene/Template.h"

COMPONENT(OutsideScreen)

void OutsideScreen::Shown() {
    shownCount++;
    TimeScale::Hold(this);
}

void OutsideScreen::Hidden() {
    shownCount--;
    TimeScale::Release(this);
}

void OutsideScreen::AfterFrame() {
    if (Input::BackPressed()) onBack();
}
