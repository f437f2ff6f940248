/*
 * Offers a rush recharge for an advertisement, or counts down to the next offer. The same test
 * decides which of the two is shown and whether the purchase goes through, and a tick repeats it,
 * so the button appears by itself when the wait ends.
 */
#include "ads/PopupRushAd.h"

#include "ads/BuyForAd.h"
#include "ads/model/RushAd.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "rules/RushFormulas.h"
#include "ui/widgets/Ticker.h"

COMPONENT(PopupRushAd)

void PopupRushAd::Created() {
    adButton->onClick += [this] { OnClickRushAd(); };
}

void PopupRushAd::OnOpened() {
    PopupModel::OnOpened();
    chargeText->text = Format(ToLocalizedString("rush_popup_ad_recharge_desc_2"), RushAd::RechargeCount());
    chargeCount->text = Format("+{0}", RushAd::RechargeCount());
    TickWhileShown(node, [this] { UpdateView(); });
}

void PopupRushAd::UpdateView() {
    const bool offered = Utils::IsRushAd();
    adButton->node->SetActive(offered);
    waitButton->SetActive(!offered);
    if (!offered) leftTimeText->text = Utils::GetClockText(Timer::GetRemainedSpan(RushAd::CoolDownEnd()));
}

void PopupRushAd::OnClickRushAd() {
    // The window may be gone when the reward comes. The recharge happens regardless, and only the
    // closing depends on the window.
    const auto grant = [window = Ref(this)] {
        RushAd::Recharge();
        ZTSound::PlaySound("sfx_reward_get");
        if (window && window->IsOpened()) window->Close();
    };
    BuyForAd("RushAd",
             {.available = Utils::IsRushAd, .grant = grant, .unavailableAlert = "rush_popup_ad_cooltime_noti_desc"});
}
