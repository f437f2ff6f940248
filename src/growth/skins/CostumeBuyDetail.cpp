/*
 * Runs the panel that offers one costume at two prices. Init keeps a pointer to the costume's spec
 * row and starts a ticker that calls RefreshUI while the panel is shown, so the challenge's
 * progress and the offered price stay current. The two buttons report through onBuy with a flag
 * for the discount, and the panel buys nothing itself. Init has to come before a press or a
 * refresh, since both dereference the kept pointer.
 */
#include "growth/skins/CostumeBuyDetail.h"

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/skins/CostumeViews.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/Ticker.h"

COMPONENT(CostumeBuyDetail)

namespace {

void ShowPrice(CurrencyButton& button, CurrencyType currency, uint64_t price, bool available) {
    button.SetCurrencyType(currency);
    button.UpdateButton(price, available ? CommonButton::State::None : CommonButton::State::Disabled);
}

}  // namespace

// The handlers read spec at the moment of the press, so one subscription serves each costume that
// Init brings later.
void CostumeBuyDetail::Created() {
    buyFull->OnEventSubCurrency += [this](CurrencyButton&) { onBuy(*spec, false); };
    buySale->OnEventSubCurrency += [this](CurrencyButton&) { onBuy(*spec, true); };
}

void CostumeBuyDetail::Init(const SkinSpecData& costume) {
    // Only the address is kept, so the row must outlive the showing of the panel.
    spec = &costume;
    popIn->Open();
    TickWhileShown(node, [this] { RefreshUI(); });  // the fight goes on, and brings gold and kills
}

void CostumeBuyDetail::Close() { popIn->Close(); }

void CostumeBuyDetail::RefreshUI() {
    costumeIcon->Init(*spec);
    txtName->text = ToLocalizedString(spec->key);
    txtQuestDesc->text = Format(ToLocalizedString(Format("skin_quest_{0}", spec->discount_condition)),
                                Format("<color=#FFF770>{0:,}</color>", spec->condition_value));
    txtQuestCnt->text = Format("{0:,}/<color=#FFF0E8>{1:,}</color>", Utils::GetSkinQuestCnt(spec->discount_condition),
                               spec->condition_value);
    sldQuest->SetValue(Costumes::QuestShare(*spec));

    // Until the challenge is done both buttons show, the sale one disabled under its lock;
    // afterwards the full price disappears and the sale button opens.
    const bool earned = Costumes::IsDiscountEarned(*spec);
    promise->SetActive(!earned);
    buyFull->node->SetActive(!earned);
    ShowPrice(*buyFull, Costumes::CurrencyOf(*spec), uint64_t(spec->price_value), true);
    ShowPrice(*buySale, Costumes::CurrencyOf(*spec), Costumes::SalePrice(*spec), earned);
    saleLock->SetActive(!earned);
}
