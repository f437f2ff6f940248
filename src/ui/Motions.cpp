#include "ui/Motions.h"

#include "engine/Random.h"
#include "engine/Template.h"
#include "engine/Widgets.h"

COMPONENT(PopupBounce)
COMPONENT(PopupFade)

Tween& PopIn(Node* node, double seconds) {
    Tweens::KillAll(node);
    node->scale = {0, 0, 0};
    return ScaleTo(node, 1, seconds).Curve(Ease::OutBack);
}

void IdlePulse(Node* node) {
    PopIn(node, 0.3).Delay(Random::Real(0.15, 0.4)).Real().OnEnd([node] {
        Sequence(node)
            .Then(ScaleTo(node, 1.2, 0.5).Curve(Ease::Linear))
            .Then(ScaleTo(node, 1, 0.5).Curve(Ease::Linear))
            .Loop()
            .Real();
    });
}

void PopupFade::Shown() {
    Group* group = node->Get<Group>();
    if (!group) return;
    const std::string id = "PopupFade" + std::to_string(node->id);
    Tweens::Kill(id);
    group->alpha = 0;
    Change(
        nullptr, [] { return 0.0; }, [group](double alpha) { group->alpha = alpha; }, 1, 0.43)
        .Id(id)
        .For(group)
        .Real();
}
