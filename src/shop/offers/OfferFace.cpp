/*
 * Fills the parts that an offer's view and its banner have in common, all from the product that
 * packageType leads to. RefreshUI brings the time up to date and then stops if there is no
 * product, so Contents may dereference Spec() without a check of its own. The two functions at the
 * end turn a kind of offer into the name of its scene template.
 */
#include "shop/offers/OfferFace.h"

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Blueprint.h"
#include "shop/model/Offers.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

const ShopSpecData* OfferFace::Spec() const { return Offers::ProductOf(packageType); }

void OfferFace::RefreshUI() {
    UpdateTime();
    const ShopSpecData* product = Spec();
    if (!product) return;
    if (title) Localize(title.Get(), product->key_name);
    if (vipTag) vipTag->Show(*product);
    if (contentCell)
        BindCells(contentCell.Get(), Contents(), [](CellReward& cell, const RewardData& reward) { cell.Init(reward); });
}

std::vector<RewardData> OfferFace::Contents() const { return Offers::Contents(*Spec()); }

void OfferFace::UpdateTime() {
    if (!timeRoot) return;
    const TimeSpan left = Offers::TimeLeft(packageType);
    timeRoot->SetActive(left > TimeSpan());
    // txtTime is written without a check, so a scene that has timeRoot must have txtTime too.
    txtTime->text = Utils::GetClockText(left);
}

std::string OfferFace::SaleText(float percent) {
    // 70 takes the first text, 100 and 500 the second.
    return Format(ToLocalizedString(percent < 100 ? "special_pack_sale_percent" : "text_price_value"), percent);
}

std::string OfferFace::AdFreeDaysText() {
    return Format(ToLocalizedString("ad_package_popup_reward_desc_1"),
                  SpecDataManager::GetOptionValue("PACKAGE_NO_AD_REWARD_DATE"));
}

static std::string FamilyOf(SpecialPackageType type) {
    using enum SpecialPackageType;
    if (Offers::IsVip(type)) return "Vip";
    // The range holds only while Gem2 to Gem7 stay in a row in the enum; Gem1 is tested apart.
    if (type == Gem1 || (type >= Gem2 && type <= Gem7)) return "Gems";
    if (Offers::IsStarterPack(type)) return "Starter";
    if (type == GoogleOnlyEq) return FamilyOf(Equipment2);
    if (type == GoogleOnlyPet) return FamilyOf(Pet2);
    return type == GoogleSummerPromotion ? "Summer" : std::string(NameOf(type));
}

std::string OfferTemplate(SpecialPackageType type, std::string_view part) {
    const std::string own = Format("shop/{0}{1}", FamilyOf(type), part);
    // If nothing is found under shop/GemsButton, a gem offer gets shop/PlainButton.
    return Blueprints::Find(own) ? own : Format("shop/Plain{0}", part);
}
