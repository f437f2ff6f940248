#include "stage/hud/BossTimer.h"

#include <algorithm>

#include "core/NumberText.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(BossTimer)

void BossTimer::Begin(float limit) {
    Stop();
    sldBossTimer->SetValue(fills ? 0 : 1);
    txtBossTime->text = NumberText(limit, "##.#");
    const auto redden = [this](double share) { txtBossTime->color = Mix(startColor, endColor, share); };
    redden(0);
    Progress(tsTimer, limit, redden);
    Shake(tsTimer, {2, 2}, 0.25 * limit).Delay(0.75 * limit);
    node->SetActive(true);
}

void BossTimer::SetRemaining(float seconds, float limit) {
    sldBossTimer->SetValue(fills ? 1 - seconds / limit : seconds / limit);
    txtBossTime->text = NumberText(std::max(seconds, 0.0f), "#0.0");
}

void BossTimer::Stop() {
    Tweens::KillAll(tsTimer);
    tsTimer->position = {};
    node->SetActive(false);
}
