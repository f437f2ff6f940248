/*
 * Draws a gauge from what the subclass answers for Current, Target and IsRewardable, and handles
 * the click on its reward. UpdateView reads these values afresh each time and sets the bar, the
 * text and the nodes that belong to one state only.
 */
#include "ui/widgets/MilageUI.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/ZTSound.h"
#include "rules/Online.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/UIExtensions.h"

void MilageUI::Created() {
    if (buttonReward) buttonReward->onClick += [this] { OnClickReward(); };
    if (buttonCloseDetail) buttonCloseDetail->onClick += [this] { HideAlert(); };
}

void MilageUI::OnClickReward() {
    if (!Utils::NetWorkCheck(true)) return;
    if (CanClaim()) ProcessReward();
    else ShowAlert();
    // Paying may have changed the count or the target.
    UpdateView();
}

void MilageUI::UpdateView() {
    const bool hasTarget = Target() > 0;
    // The test avoids a division by 0, and the clamp keeps 130 of 100 at a full bar.
    FillBar(hasTarget ? std::clamp(Current() / Target(), 0.0f, 1.0f) : 0);
    ShowProgress(CanClaim());
    ShowAll(hideOnRewardable, !CanClaim());
    ShowAll(showOnRewardable, CanClaim());
}

void MilageUI::FillBar(double share) {
    Tweens::KillAll(slider->node);
    // A fall, say from 1 to 0.2, is set at once; only a rise is animated.
    if (slider->Value() > share) return slider->SetValue(share);
    const auto get = [this] { return slider->Value(); };
    const auto set = [this](double value) { slider->SetValue(value); };
    Change(slider->node, get, set, share, 0.1).Curve(Ease::OutCirc).Real();
}

void MilageUI::ShowProgress(bool full) {
    // Throb loops until killed, so without this the label would go on swelling after the gauge is
    // no longer full.
    if (descReward) StopPulse(descReward->node);
    if (!full) {
        desc->text =
            Format(Current() != 0 ? "<color=#f9f871>{0:,}</color>/{1:,}" : "<color=#fff3eb>{0:,}</color>/{1:,}",
                   Current(), Target());
    } else if (descReward) {
        Localize(descReward.Get(), alertOnRewardable());
        Throb(descReward->node);
    }
}

void MilageUI::ShowDetail(bool shown, std::string_view sound) {
    if (!detailPopupRoot) return;
    ZTSound::PlaySound(sound);
    detailPopupRoot->SetActive(shown);
}
