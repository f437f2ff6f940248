#include "ui/frame/AlertText.h"

#include <algorithm>
#include <cmath>

#include "data/Localize.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/TextLayout.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/RectTransformPositionModifier.h"

COMPONENT(AlertText)

// The plate hugs a short text. One that is too long for the place wraps.
static void FitWidth(Text& label, double oneLine, double place) {
    const double widest = place - label.node->GetAbove<LayoutGroup>()->padding.Sum(kX);
    label.wrap = oneLine > widest;
    label.node->SetWidth(std::min(oneLine, widest));
}

void AlertText::ShowAlert(std::string_view key, bool isLocalizedKey, float intervalTime) {
    constexpr double kFadeIn = 0.2, kHold = 0.7, kFadeOut = 1.5;
    node->SetActive(false);  // shown anew, so that each toast sounds
    node->SetActive(true);
    if (fxShow) fxShow->Play();
    alertText->text = isLocalizedKey ? ToLocalizedString(key) : std::string(key);
    if (auto* places = node->Get<RectTransformPositionModifier>()) places->StandClear();
    oneLine = std::ceil(TextLayout::Measure(alertText->text, alertText->Style()).x);
    FitWidth(*alertText, oneLine, node->Size().x);

    Tweens::KillAll(group->node);
    FadeTo(group, 1, kFadeIn).Curve(Ease::OutCirc).Real();
    FadeTo(group, 0, kFadeOut).Curve(Ease::Linear).Delay(kHold + intervalTime).Real().OnEnd([this] {
        node->SetActive(false);
    });
}

// A window that opens or closes moves it to a place of another width.
void AlertText::AfterFrame() { FitWidth(*alertText, oneLine, node->Size().x); }

void AlertText::HideAlert() {
    Tweens::KillAll(group->node);
    group->alpha = 0;
    node->SetActive(false);
}
