/*
 * Shows a costume with its effects and the one offer that fits the player's state. Init stores the
 * spec row first, because the offer, the price and the challenge are all worked out from it. Price
 * and challenge are filled only when the costume can be bought.
 */
#include "growth/skins/CellCostume.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/SkinRecords.h"
#include "growth/skins/CostumeViews.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(CellCostume)

void CellCostume::Init(const SkinSpecData& costume) {
    // Only the address is kept, so the row must outlive the cell, and RefreshPreview needs an
    // earlier Init.
    spec = &costume;
    costumeIcon->Init(costume);
    costumeSetView->Init(spec);
    txtName->text = ToLocalizedString(costume.key);
    txtStats1->text = Costumes::EffectText(costume.stat_key_1, costume.stat_value_1);
    txtStats2->text = Costumes::EffectText(costume.stat_key_2, costume.stat_value_2);
    txtStats2->node->SetActive(!txtStats2->text.empty());
    const Offer offer = CurrentOffer();
    ShowOnly(offerRoots, int(offer));
    challenge->SetActive(offer == Offer::Buy);
    if (offer != Offer::Buy) return;
    ShowPrice();
    ShowChallenge();
}

void CellCostume::ShowPrice() {
    const CurrencyType currency = Costumes::CurrencyOf(*spec);
    const bool reduced = Costumes::IsDiscountEarned(*spec);
    // Once the discount is earned, the sale price is what is asked, and the full one is shown
    // beside it.
    const auto full = uint64_t(spec->price_value), now = reduced ? Costumes::SalePrice(*spec) : full;
    fullPrice->node->SetActive(reduced);
    fullPrice->text = Utils::GetThousandCommaText(full);
    price->SetCurrencyType(currency);
    price->ShowPrice(now);
    btnBuy->style = CanPay(currency, now) ? "primary" : "unaffordable";
}

void CellCostume::ShowChallenge() {
    const float share = Costumes::QuestShare(*spec);
    sldQuest->SetValue(share);
    // A share of 0.125 reads as 12.5%.
    txtMission->text =
        Format(ToLocalizedString("skin_disscountMissionPer"), Format("<color=yellow>{0:#0.#}%</color>", share * 100));
    salePrice->SetCurrencyType(Costumes::CurrencyOf(*spec));
    salePrice->UpdateBox(Costumes::SalePrice(*spec));
}

// The order decides: an owned costume is never offered again, and an event takes precedence over a
// sale.
CellCostume::Offer CellCostume::CurrentOffer() const {
    if (PlayerDataManager::GetSkinDataSet().IsHaveSkin(spec->id))
        return Costumes::IsWorn(*spec) ? Offer::Unequip : Offer::Equip;
    if (Costumes::IsOfferedByEvent(*spec)) return Offer::GoToEvent;
    return Costumes::IsForSale(*spec) ? Offer::Buy : Offer::HowToGet;
}

void CellCostume::RefreshPreview(int previewedId) {
    // A worn costume gets no mark, even when it is the one previewed.
    previewMark->SetActive(spec->id == previewedId && !Costumes::IsWorn(*spec));
}
