#include "ui/AlertText.h"

#include "core/Localize.h"
#include "engine/Template.h"
#include "engine/Tween.h"
#include "engine/Widgets.h"

COMPONENT(AlertText)

static Tween& Fade(Group* group, double alpha, double seconds) {
    return Change(
        group->node, [group] { return group->alpha; }, [group](double now) { group->alpha = now; }, alpha, seconds);
}

void AlertText::ShowAlert(std::string_view key, bool isLocalizedKey, float intervalTime) {
    constexpr double kFadeIn = 0.2, kHold = 0.7, kFadeOut = 1.5;
    node->SetActive(true);
    if (fxShow) fxShow->Play();
    alertText->text = isLocalizedKey ? ToLocalizedString(key) : std::string(key);

    Tweens::Kill(FadeId());
    Fade(group, 1, kFadeIn).Curve(Ease::OutCirc).Real().Id(FadeId());
    Fade(group, 0, kFadeOut).Curve(Ease::Linear).Delay(intervalTime + kHold).Real().Id(FadeId());
    StandClearOfTopPopup();
}

void AlertText::HideAlert() {
    Tweens::Kill(FadeId());
    group->alpha = 0;
    node->SetActive(false);
}

void AlertText::StandClearOfTopPopup() {}

std::string AlertText::FadeId() const { return Format("ALERT_FADE_{0}", node->id); }
