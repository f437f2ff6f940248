/*
 * Fills the cells of the exchange and its detail panel from an offer, and passes purchases of
 * currencies on to SeasonExchange, which answers for stock, ownership and price. Cells and panel
 * keep a pointer to their offer, so the offer must outlive them. SetData or Setting has to run
 * before UpdateSkinPreview or Buy, which read that pointer.
 */
#include "events/season/EventExchangeItems.h"

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "events/model/SeasonExchange.h"
#include "events/model/SeasonSpecs.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/skins/CostumeViews.h"
#include "ui/rewards/RewardFace.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/PopInPanel.h"

COMPONENT(EventCoinButton)
COMPONENT(EventExchangeViewItem)
COMPONENT(EventExchangeItem)
COMPONENT(EventExchangeViewItemForHeroFest)
COMPONENT(EventCostumeDetail)

using SeasonExchange::Offer;

void EventCoinButton::Show(const Offer& offer, bool inStock) {
    const bool affordable = SeasonExchange::CanAfford(offer);
    textPrice->text = Utils::GetThousandCommaText(offer.GetPrice());
    textPrice->color = CostColor(affordable);
    // The price colour tells only whether the coins suffice, the style also counts the stock. A
    // sold-out offer that the player can afford keeps the affordable colour on an unaffordable
    // button.
    style = affordable && inStock ? "primary" : "unaffordable";
}

// ---- A costume

void EventExchangeViewItem::SetData(const Offer& offer) {
    data = &offer;
    // Dereferenced without a test: this cell takes only offers that have a costume.
    const SkinSpecData& costume = *SeasonExchange::CostumeOf(offer);
    icon->Init(costume);
    costumeSetView->Init(&costume);
    textName->text = ToLocalizedString(costume.key);
    textStats1->text = Costumes::EffectText(costume.stat_key_1, costume.stat_value_1);
    textStats2->text = Costumes::EffectText(costume.stat_key_2, costume.stat_value_2);
    // A costume may have fewer than two effects; an empty text hides its line.
    for (Text* line : {textStats1, textStats2}) line->node->SetActive(!line->text.empty());

    const bool owned = SeasonExchange::IsOwned(offer);
    buttonHave->node->SetActive(owned);
    buttonDetail->node->SetActive(!owned);
    buttonBuy->node->SetActive(!owned);
    buttonBuy->Show(offer);
}

void EventExchangeViewItem::UpdateSkinPreview(int previewedId) {
    // After a reset the previewed costumes are the worn ones, so the second test keeps the mark
    // off what the hero already wears.
    goPreview->SetActive(data->reward_id == previewedId && !Costumes::IsWorn(*SeasonExchange::CostumeOf(*data)));
}

void EventCostumeDetail::SetData(const Offer& offer) {
    Data = &offer;
    buttonBuy->Show(offer);
    if (const SkinSpecData* costume = SeasonExchange::CostumeOf(offer)) {
        icon->Init(*costume);
        textName->text = ToLocalizedString(costume->key);
    }
    popIn->Open();
}

// ---- A currency

void EventExchangeItem::Setting(const Offer& offer) {
    data = &offer;
    const RewardFace face = RewardFace::Of(SeasonExchange::CurrencyOf(offer));
    iconImg->sprite = face.icon;
    textName->text = face.name;
    textReward->text = Utils::GetThousandCommaText(offer.GetRewardCnt());
    const int32_t left = SeasonExchange::PurchasesLeft(offer);
    // With 3 of 5 purchases left the bracket reads (3/5). At 0 the button below turns to its
    // unaffordable style.
    textLeft->text = Format("{0} ({1}/{2})", ToLocalizedString("skin_buy"), left, offer.limit_count);
    buttonBuy->Show(offer, left > 0);
}

bool EventExchangeItem::Buy() const { return SeasonExchange::BuyCurrency(*data); }

void EventExchangeViewItemForHeroFest::Setting(const Offer& offer) {
    // The base must run first: it writes the count and the stock state, which the next two lines
    // replace. Show without a second argument takes the offer as in stock, so the price alone
    // decides the style.
    EventExchangeItem::Setting(offer);
    textLeft->text = ToLocalizedString("skin_buy");
    buttonBuy->Show(offer);
}

bool EventExchangeViewItemForHeroFest::Buy() const { return SeasonExchange::BuyUnlimited(*data); }
