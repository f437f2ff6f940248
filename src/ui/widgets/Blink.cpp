/*
 * Runs an endless fade while the node is shown and restores full alpha when it is hidden.
 */
#include "ui/widgets/Blink.h"

#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(Blink)

void Blink::Shown() {
    // With an endValue of 0.2, half way gives 1 - 0.8 * 0.5 = 0.6.
    const auto fade = [this](double share) { SetAlpha(1 + (endValue - 1) * share); };
    // One pass takes half the duration, because the loop runs back the same way.
    Progress(node, duration / 2, fade).Curve(Ease::Linear).Loop(-1, true).Real().Id(TweenId());
}

void Blink::Hidden() {
    Tweens::Kill(TweenId());
    SetAlpha(1);
}

void Blink::SetAlpha(double alpha) {
    for (Visual* visual : std::initializer_list<Visual*>{node->Get<Visual>(), image.Get()})
        if (visual) visual->color = visual->color.WithAlpha(alpha);
}
