/*
 * Answers press and release of a button with scale tweens, each of which first stops the one
 * before.
 */
#include "ui/widgets/BtnScale2.h"

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(BtnScale2)

void BtnScale2::Created() {
    Button* button = node->Get<Button>();
    if (!button || !aniScale) return;
    Node* target = scaleObj ? scaleObj.Get() : node;
    // Read once, at rest: a value taken during a bounce would make the button drift in size. From
    // 1 it goes to 0.9 under the finger, then to 1.15, 0.9 and 1.
    const double rest = target->scale.x;
    button->onPress += [=] {
        Tweens::KillAll(target);
        ScaleTo(target, rest - 0.1, 0.15).Real();
    };
    button->onRelease += [=] {
        Tweens::KillAll(target);
        Tween& bounce = Sequence(target).Real();
        for (const double scale : {rest + 0.15, rest - 0.1, rest}) bounce.Then(ScaleTo(target, scale, 0.1));
    };
}
