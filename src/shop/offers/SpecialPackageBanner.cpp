/*
 * Draws the shop's banners and turns a tap into the opening of the offer and a report of it.
 * RefreshUI runs when a banner is shown: the common parts come first, then price and sale tag,
 * then whatever a special banner overwrites. A banner whose offer cannot be had switches its own
 * node off, and nothing here switches it on again, so that is left to its owner.
 */
#include "shop/offers/SpecialPackageBanner.h"

#include <cmath>

#include "analytics/NewAppEvent.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Template.h"
#include "shop/model/Buying.h"
#include "shop/model/Offers.h"
#include "shop/model/ShopRecords.h"
#include "shop/store/VipTag.h"
#include "shop/vip/VipIcon.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/rewards/CellReward.h"
#include "ui/windows/SafeMode.h"

COMPONENT(SpecialPackageBanner)
COMPONENT(NoAdBanner)
COMPONENT(VIPBanner)
COMPONENT(SeasonPassBanner)
COMPONENT(GoogleSummerPromotionBanner)

void SpecialPackageBanner::Created() {
    if (buttonBanner) buttonBanner->onClick += [this] { OnClick(); };
}

void SpecialPackageBanner::RefreshUI() {
    OfferFace::RefreshUI();
    const ShopSpecData* product = Spec();
    if (!product) return;
    if (txtPrice) txtPrice->text = PriceText(*product);
    // The fraction is cut off: 69.9 shows as 69, and 99.9 as 99, which keeps it below the 100 at
    // which the text changes.
    if (textSalePer) textSalePer->text = SaleText(std::trunc(product->price_percent));
    if (saleTag) saleTag->SetActive(product->price_percent > 0);
}

void SpecialPackageBanner::OnClick() {
    SafeMode::OnSafeModeTouch(false);
    ActionArcadeSystem::OpenSpecialPackage(packageType);
    ReportClick();
}

void SpecialPackageBanner::ReportClick() const {
    const auto history = Offers::HistoryOf(packageType);
    // Without a history there is no start from which to count the seconds, and without a product
    // no pid or price.
    if (!history || !Spec()) return;
    constexpr float kSlack = 0.01f;  // as a float, 4.99 is a little less than 499 cents
    // 4.99 times 100 falls just short of 499. The slack lifts it to about 499.01, which is cut to
    // 499 and reported as 4.99; without it the result would be 4.98.
    const float cents = std::trunc(Spec()->GetPriceValue() * 100 + kSlack);
    NewAppEvent::ViewShopBanner(int((Timer::Time() - history->InvokedDateTime()).TotalSeconds()), Spec()->pid,
                                cents / 100);
}

void NoAdBanner::OnClick() {
    if (ShopProduct::IsFreeAdAble()) SpecialPackageBanner::OnClick();
}

void NoAdBanner::RefreshUI() {
    SpecialPackageBanner::RefreshUI();
    Localize(about, AdFreeDaysText);
    // Comes after the base's refresh, so the banner is complete but hidden.
    if (!ShopProduct::IsFreeAdAble()) node->SetActive(false);
}

void VIPBanner::RefreshUI() {
    SpecialPackageBanner::RefreshUI();
    const Offers::VipLeap leap = Offers::LeapOf(packageType);
    beforeVipIcon->Init(leap.before);
    afterVipIcon->Init(leap.after);
    // Overwrites the product's name, which the base has just put there.
    Localize(title.Get(), Format("vip_package_{0}_title", leap.after));
}

// Replaces the product's own contents in the cells. The base still asks for a product before it
// binds them.
std::vector<RewardData> SeasonPassBanner::Contents() const { return Offers::BestSeasonRewards(); }

void GoogleSummerPromotionBanner::RefreshUI() {
    SpecialPackageBanner::RefreshUI();
    if (!Offers::IsSummerPromotionOpen()) node->SetActive(false);
}

// Shows the whole sale period instead of a countdown.
void GoogleSummerPromotionBanner::UpdateTime() { txtTime->text = Offers::SalePeriod::Of(Spec()).Text() + "(UTC)"; }
