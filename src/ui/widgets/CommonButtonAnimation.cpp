/*
 * Squeezes a button at a press and springs it back once the touch leaves, ends or is lost. Each
 * motion starts through BeginMotion, which kills the previous one by id, and scales are factors of
 * the multiplier read at creation.
 */
#include "ui/widgets/CommonButtonAnimation.h"

#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(CommonButtonAnimation)

static constexpr double kSquashSeconds = 0.1;

void CommonButtonAnimation::Pressed(Vec2) {
    if (!muteSFX && eBtnSound != eButtonSound::None) ZTSound::PlaySound(NameOf(eBtnSound));
    if (IsLocked) return;
    pressed = true;
    // With the default amount of 0.05 it becomes 0.95 wide and 1.05 high, or 1.05 both ways with
    // sameSizeTween.
    BeginMotion().Then(Stretch(sameSizeTween ? 1 + amount : 1 - amount, 1 + amount, kSquashSeconds));
}

// Also when it was locked meanwhile, or it would stay squashed.
void CommonButtonAnimation::SpringBack() {
    // Only the first call after a press that moved the button gets past here.
    if (!std::exchange(pressed, false)) return;
    Tween& motion = BeginMotion();
    if (!sameSizeTween) motion.Then(Stretch(1 + amount, 1 - amount, kSquashSeconds));
    motion.Then(Stretch(1, 1, duration));
}

Tween& CommonButtonAnimation::BeginMotion() {
    const std::string id = "press" + std::to_string(node->id);
    Tweens::Kill(id);
    return Sequence(Scaled()).Id(id).Real();
}

Tween& CommonButtonAnimation::Stretch(double x, double y, double seconds) {
    return Sequence(Scaled())
        .Then(ScaleXTo(Scaled(), x * multiplier, seconds))
        .With(ScaleYTo(Scaled(), y * multiplier, seconds));
}
