#include "ui/frame/AlertText.h"

#include <algorithm>
#include <cmath>

#include "data/Localize.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/RectTransformPositionModifier.h"

COMPONENT(AlertText)

// The plate hugs a short text; a long one wraps.
static void FitWidth(Text& label) {
    constexpr double kWidest = 760;
    const double oneLine = std::ceil(TextLayout::Measure(label.text, label.Style()).x);
    label.wrap = oneLine > kWidest;
    label.node->SetWidth(std::min(oneLine, kWidest));
}

// What a toast tells may open a window, as the reward of a mail does.
void AlertText::Created() {
    PopupManager::OnChanged.Add(this, [this] {
        if (auto* places = node->Get<RectTransformPositionModifier>()) places->MakeWay();
    });
}

void AlertText::ShowAlert(std::string_view key, bool isLocalizedKey, float intervalTime) {
    constexpr double kFadeIn = 0.2, kHold = 0.7, kFadeOut = 1.5;
    node->SetActive(false);  // shown anew, so that each toast sounds
    node->SetActive(true);
    if (fxShow) fxShow->Play();
    alertText->text = isLocalizedKey ? ToLocalizedString(key) : std::string(key);
    FitWidth(*alertText);

    Tweens::KillAll(group->node);
    FadeTo(group, 1, kFadeIn).Curve(Ease::OutCirc).Real();
    FadeTo(group, 0, kFadeOut).Curve(Ease::Linear).Delay(intervalTime + kHold).Real().OnEnd([this] {
        node->SetActive(false);
    });
    if (auto* places = node->Get<RectTransformPositionModifier>()) places->StandClear();
}

void AlertText::HideAlert() {
    Tweens::KillAll(group->node);
    group->alpha = 0;
    node->SetActive(false);
}
