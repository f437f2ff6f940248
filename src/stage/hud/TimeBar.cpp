#include "stage/hud/TimeBar.h"

#include <algorithm>

#include "engine/scene/Template.h"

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
        bar->scale.x = std::max(0.0, left / duration);
    }
    node->SetActive(false);  // first, so that the expiry may set the timer anew
    if (onEventExpire) onEventExpire();
}
