/*
 * Counts a banner from LastValue up to the hero's current power. LastValue is static, so a screen
 * can note it before the change even when no banner exists; Show then compares and hands a gain to
 * CountUpTo. End runs when the sequence finishes or a change of windows cuts it short: it hides
 * the banner and makes the present power the next starting point.
 */
#include "ui/widgets/PowerTextUI.h"

#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "rules/HeroStatSystem.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/RectTransformPositionModifier.h"
#include "ui/widgets/TweenEx.h"

COMPONENT(PowerTextUI)

static constexpr const char* kTweenId = "tween_on_power_changed";

// What was counted over a window would hide the tabs behind it.
void PowerTextUI::Created() {
    PopupManager::OnChanged.Add(this, [this] {
        // Only a banner at full alpha is cut short; one that is still fading in or already fading
        // out runs on.
        const bool wasSeen = node->Active() && canvasGroup->alpha == 1;
        if (!wasSeen || PopupManager::IsAnyOpened()) return;
        Tweens::Kill(kTweenId);
        End();
    });
}

void PowerTextUI::UpdateLatestHeroForce() {
    if (HeroStatSystem::Instance) LastValue = HeroStatSystem::Instance->GetHeroForce();
}

bool PowerTextUI::IsCounting() { return Instance && Instance->node->Active(); }

void PowerTextUI::Show() {
    if (!Instance || !HeroStatSystem::Instance) return;
    const int64_t power = HeroStatSystem::Instance->GetHeroForce();
    if (power > LastValue) Instance->CountUpTo(power);
}

void PowerTextUI::CountUpTo(int64_t power) {
    ZTSound::PlaySound("sfx_powerup");
    node->SetActive(true);
    if (auto* places = node->Get<RectTransformPositionModifier>()) places->StandClear();
    // Off and on again, so that the effect starts anew even if the banner was already up.
    goFx->SetActive(false);
    goFx->SetActive(true);
    canvasGroup->alpha = 0;
    // With LastValue 1,200 and a power of 1,500 the count starts at 1,200 and the difference reads
    // 300.
    currentForce->text = NumberText(LastValue, "N0");
    diffForce->text = NumberText(power - LastValue, "N0");

    Tweens::Kill(kTweenId);
    Sequence(node)
        .Then(FadeTo(canvasGroup, 1, 0.2).Curve(Ease::Linear))
        .Then(TweenEx::DOTextLong(currentForce, LastValue, power, 0.3).Curve(Ease::Linear))
        .Wait(1)
        .Then(FadeTo(canvasGroup, 0, 0.2))
        .OnEnd([this] { End(); })
        .Id(kTweenId)
        .Real();
}

void PowerTextUI::End() {
    node->SetActive(false);
    UpdateLatestHeroForce();
}
