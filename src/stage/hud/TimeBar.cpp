#include "stage/hud/TimeBar.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(TimeBar)

void TimeBar::SetTimer(double duration, std::function<void()> onEventExpire) {
    node->SetActive(true);
    current.Stop();
    current = CountDown(duration, std::move(onEventExpire));
}

Routine TimeBar::CountDown(double duration, std::function<void()> onEventExpire) {
    bar->scale.x = 1;
    for (double left = duration; left > 1e-6;) {
        co_await NextStep;
        left -= Clock::kStep;
        Tweens::KillAll(bar);
        ScaleXTo(bar, std::max(0.0, left / duration), 0.1);
    }
    node->SetActive(false);  // first, so that the expiry may set the timer anew
    if (onEventExpire) onEventExpire();
}
