#include "battle/field/Warning.h"

#include "battle/field/Ticket.h"
#include "battle/units/Entity.h"
#include "engine/scene/Tween.h"
#include "engine/world/Visual.h"

void WarnThenStrike(Picture& mark, double seconds, Entity* owner, std::function<void()> strike,
                    std::function<void()> calledOff) {
    const auto redden = [&mark](double share) { mark.color = Color{255, 0, 0}.WithAlpha(0.4 * share); };
    Tweens::KillAll(mark.node);
    redden(0);
    mark.node->SetActive(true);
    Progress(mark.node, seconds, redden).OnEnd([=, &mark, attacker = Ticket(owner)] {
        if (!mark.node->Active()) return;
        mark.node->SetActive(false);
        if (calledOff && (!attacker || attacker->IsDeath())) calledOff();
        else strike();
    });
}
