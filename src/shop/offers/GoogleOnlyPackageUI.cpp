/*
 * Shows the store's exclusive packages, and hides their shelf when there is nothing to sell. The
 * shelf gives each package its row first, takes its dates from the first one, and only then lets
 * the packages draw themselves, each with a price tag made from its ValueFactor.
 */
#include "shop/offers/GoogleOnlyPackageUI.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "shop/model/Offers.h"
#include "shop/store/VipTag.h"
#include "stage/host/ActionArcadeSystem.h"

COMPONENT(GoogleOnlyPackageGemElement)
COMPONENT(GoogleOnlyPackageEqAndPetElement)
COMPONENT(GoogleOnlyPackageUI)

bool GoogleOnlyPackageElement::IsBought() const { return Spec() && Offers::IsExclusiveBought(Spec()->pid); }

void GoogleOnlyPackageElement::UpdateView() {
    goBuy->SetActive(!IsBought());
    iconBuyDone->SetActive(IsBought());
    Localize(txtPricePer, [factor = ValueFactor()] {
        return Format("<size=120%>X{0}</size>\n{1}", factor, ToLocalizedString("google_only_package_price_value"));
    });
}

void GoogleOnlyPackageGemElement::UpdateView() {
    GoogleOnlyPackageElement::UpdateView();
    // The divisor is at least 1, so that a scene value of 0 does not divide by zero. A reward of
    // 3000 with the factor 2 shows 1500.
    if (Spec()) txtLowPrice->text = Utils::GetThousandCommaText(Spec()->GetReward() / std::max(SALE_VAL, 1));
}

void GoogleOnlyPackageEqAndPetElement::Created() {
    CellProduct::Created();
    btnChoose->onClick += [this] {
        if (Spec()) ActionArcadeSystem::OpenSpecialPackage(Offers::KindOf(Spec()->pid));
    };
}

int32_t GoogleOnlyPackageEqAndPetElement::ValueFactor() const {
    return SpecDataManager::GetOptionValue("SHOP_VALUE_TAG_GOOGLE_ONLY_PRODUCT");
}

void GoogleOnlyPackageUI::UpdateView() {
    // An empty shelf leaves here, as front() below needs a package.
    if (packages.empty()) return node->SetActive(false);
    for (GoogleOnlyPackageElement* package : packages) package->Init(package->id);
    const auto period = Offers::SalePeriod::Of(packages.front()->Spec());
    node->SetActive(period.IsOpen() && !std::ranges::all_of(packages, &GoogleOnlyPackageElement::IsBought));
    if (!node->ActiveSelf()) return;
    for (GoogleOnlyPackageElement* package : packages) package->UpdateView();
    textDate->text = period.Text() + " (utc)";
}
