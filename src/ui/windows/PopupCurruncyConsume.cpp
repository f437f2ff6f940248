/*
 * Init stores the purchase and fills the window; confirming runs the purchase and closes,
 * cancelling only closes. Init has to come before each question, since the stored call stays until
 * it is replaced.
 */
#include "ui/windows/PopupCurruncyConsume.h"

#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "ui/widgets/CurrencyBox.h"

COMPONENT(PopupCurruncyConsume)

void PopupCurruncyConsume::Created() {
    confirm->onClick += [this] { OnClickOk(); };
    cancel->onClick += [this] { Close(); };
}

void PopupCurruncyConsume::Init(std::function<void()> callBack, uint64_t gemCnt, int64_t rewardCnt, Sprite sprite,
                                std::string name) {
    buy = std::move(callBack);
    imgThum->sprite = sprite;
    price->UpdateBox(gemCnt);
    confirm->style = CanPay(CurrencyType::GEM, gemCnt) ? "primary" : "unaffordable";
    txtRewardCnt->text = Utils::GetThousandCommaText(rewardCnt);
    title->text = std::move(name);
}

void PopupCurruncyConsume::OnClickOk() {
    // Runs a copy, so the call may set buy anew through Init. The window closes afterwards,
    // whatever came of the purchase.
    if (const auto call = buy) call();
    Close();
}
