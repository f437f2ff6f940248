#include "battle/field/SlowMotion.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "rules/CloverFormulas.h"

static constexpr char kId[] = "SlowMotion";

bool SlowMotion(double scale, double delay, double seconds, Ease ease) {
    if (Clock::scale == 0) return false;
    TimeScale::Set(scale);
    Tweens::Kill(kId);
    const auto recover = [scale](double share) {
        TimeScale::Set(std::lerp(scale, double(Utils::GetTimeScaleGameSpeed()), share));
    };
    Progress(nullptr, seconds, recover).Delay(delay).Curve(ease).Real().Id(kId);
    return true;
}

void EndSlowMotion() {
    if (!Tweens::Running(kId)) return;
    Tweens::Kill(kId);
    TimeScale::Set(Utils::GetTimeScaleGameSpeed());
}
