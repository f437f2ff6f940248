/*
 * Fills the package page and its mileage gauge with what SeasonShop reports. The page hands
 * packages to its prepared items by position, and an item keeps just the id, from which a click
 * finds the package again. Packages for money go to BuyForMoney; one for an ad goes to BuyForAd
 * and has a ticking clock that switches its button between waiting and ready. The gauge redraws
 * itself when the mileage changes, while grants and trades also refresh the counters of the window
 * around the page.
 */
#include "events/season/EventPackageView.h"

#include <algorithm>

#include "ads/BuyForAd.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonShop.h"
#include "events/season/SeasonArt.h"
#include "events/season/SeasonHub.h"
#include "shop/model/Buying.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopSpecs.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(EventPackageViewItem)
COMPONENT(EventMileageUI)
COMPONENT(EventPackageView)

// ---- The page

void EventPackageView::Created() {
    Utils::OnProductGranted.Add(this, [this](const ShopSpecData&) { RefreshParentUI(); });
}

void EventPackageView::UpdateView() {
    const auto packages = SeasonShop::Packages();
    for (size_t i = 0; EventPackageViewItem * item : listEventPackageViewItem) {
        // The index stops at the end of the packages, so with three packages and five items the
        // last two get null and are hidden. Packages beyond the number of items are not shown.
        const ShopSpecData* package = i < packages.size() ? packages[i++] : nullptr;
        item->node->SetActive(package != nullptr);
        if (package) item->SetData(*package);
    }
    mileageUI->UpdateView();
    // Both nodes hang on the same condition, so just one of them is visible at a time.
    runningObj->SetActive(!PlayerDataManager::IsPeriodTime());
    dimmedObj->SetActive(PlayerDataManager::IsPeriodTime());
}

// ---- A package

static bool IsForAd(const ShopSpecData& package) { return package.price_type == "ad"; }

// The rows 6 to 10 have the second to the sixth picture.
static Sprite GracePictureOf(int32_t shopId) {
    // Row 6 gives 1 and row 10 gives 5, while other rows give 0 and so the first picture. The sum
    // below works only as long as the enum lists these pictures one after another.
    const int32_t row = SpecDataManager::GetCurShopId(shopId), after = row >= 6 && row <= 10 ? row - 5 : 0;
    return GameResourceManager::GetSeasonEventSprite(
        SeasonAutomationType(int(SeasonAutomationType::grace_period_package_1_icon) + after));
}

void EventPackageViewItem::Created() {
    buttonBuy->onClick += [this] { OnClickBuy(); };
}

void EventPackageViewItem::SetData(const ShopSpecData& package) {
    specID = package.id;
    textName->text = ToLocalizedString(package.key_name);
    vipTag->Show(package);
    ShowRewards(package);
    // This hides the ad's clock and sign, so it must come before the ticking that shows one of
    // them again.
    UpdatePrice(package);
    // An item can be given another package later, so ticking left over from an ad has to stop for
    // one sold for money.
    if (IsForAd(package))
        TickWhileShown(
            node, [this] { UpdateTimer(); }, 0.25);
    else StopTicking(node);
}

void EventPackageViewItem::ShowRewards(const ShopSpecData& package) {
    const std::vector<RewardData> rewards = SeasonShop::RewardsOf(package);
    // The table holds a percentage: 80 becomes a scale of 0.8.
    const double coinScale = SeasonArt::Row().package_shop_event_coin_size * 0.01;
    for (size_t i = 0; CellReward * cell : listReward) {
        cell->node->SetActive(i < rewards.size());
        if (i < rewards.size()) cell->InitEventCoin(rewards[i++], false, false, true, coinScale);
    }
    // Layouts with a plain list end here. One with the picture must have the count text too, as
    // that is used without a test of its own.
    if (!rewardImage) return;
    rewardImage->sprite = GracePictureOf(package.id);
    for (const RewardData& reward : rewards)
        if (reward.itemType == eItemType::EventCoin) rewardCountText->text = Utils::GetThousandCommaText(reward.cnt);
}

void EventPackageViewItem::UpdatePrice(const ShopSpecData& package) {
    ShowAll({goAds, goTimer}, false);
    buttonBuy->style = "primary";
    textPrice->node->SetActive(!IsForAd(package));
    textPrice->text = PriceText(package);
    // The sale badge needs both a price in money and a text key for its wording.
    goSale->SetActive(package.IsSoldForMoney() && !package.price_per_local_type.empty());
    textSale->text = Format(ToLocalizedString(package.price_per_local_type), package.price_percent);
}

void EventPackageViewItem::UpdateTimer() {
    const bool ready = SeasonShop::IsAdReady();
    // A clock still visible from the previous tick means that the ad has become ready just now.
    // The notifications are therefore checked once at the change and not four times a second, and
    // the test must come before the clock is hidden.
    if (ready && goTimer->ActiveSelf()) SeasonEventSystem::CheckNoti();
    goTimer->SetActive(!ready);
    goAds->SetActive(ready);
    buttonBuy->style = ready ? "good" : "unaffordable";
    if (!ready) textTimer->text = Utils::GetClockText(Timer::GetRemainedSpan(SeasonShop::AdReadyAt()));
}

void EventPackageViewItem::OnClickBuy() const {
    // The row is used without a null test, so SetData must have stored a valid id before a click
    // can arrive.
    const ShopSpecData& package = *SpecDataManager::GetShoptSpecData(specID);
    if (!IsForAd(package)) return BuyForMoney(package, SeasonShop::AfterPurchase);
    BuyForAd(package, {.available = SeasonShop::IsAdReady,
                       .grant = [id = specID] { SeasonShop::GrantForAd(*SpecDataManager::GetShoptSpecData(id)); }});
}

// ---- The mileage

void EventMileageUI::Created() {
    MilageUI::Created();
    PlayerDataManager::OnUpdateEventMilage.Add(this, [this] { UpdateView(); });
}

float EventMileageUI::Current() const { return float(SeasonShop::Mileage()); }

float EventMileageUI::Target() const { return float(SeasonShop::MileageTarget()); }

bool EventMileageUI::IsRewardable() const { return SeasonShop::CanTradeMileage(); }

void EventMileageUI::ProcessReward() {
    // The window is refreshed only when the trade went through.
    if (SeasonShop::TradeMileage()) node->GetAbove<SeasonHub>()->RefreshUI();
}

void EventMileageUI::UpdateView() {
    MilageUI::UpdateView();
    const int32_t dice = SeasonShop::MileageRewardDice();
    Localize(descReward.Get(), [] { return ToLocalizedSeasonString("shop_mileage_full_desc"); });
    textRewardDiceAmount->text = "X" + NumberText(dice);
    textMileageNeedAmount->text = Utils::GetThousandCommaText(SeasonShop::MileageTarget());
    textMileageRewardAmount->text = Utils::GetThousandCommaText(dice);
    // The sentence reuses the amount formatted above, so that text has to be set first.
    textDetailDesc->text = Format(ToLocalizedSeasonString("shop_detail_desc"), textMileageNeedAmount->text, dice);
}
