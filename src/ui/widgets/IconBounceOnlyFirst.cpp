/*
 * Pulses an icon whenever it is shown, until a tap is stored under prefsID. Icons with the same
 * prefsID share that tap, but a twin notices it only at its next Shown.
 */
#include "ui/widgets/IconBounceOnlyFirst.h"

#include "core/PlayerPrefEx.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "ui/widgets/Motions.h"

COMPONENT(IconBounceOnlyFirst)

void IconBounceOnlyFirst::Created() {
    if (Button* button = node->Get<Button>()) button->onClick += [this] { OnTap(); };
}

void IconBounceOnlyFirst::Shown() {
    if (PlayerPrefEx::has(prefsID)) StopPulse(rect);  // a twin on another screen may have taken the tap
    else IdlePulse(rect);
}

void IconBounceOnlyFirst::OnTap() {
    if (!PlayerPrefEx::has(prefsID)) PlayerPrefEx::setInt(prefsID, 1);
    StopPulse(rect);
}
