#include "ui/windows/PopupCurruncyConsume.h"

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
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
    const bool canPay = CanPay(CurrencyType::GEM, gemCnt);
    txtCnt->text = Format("{0}/{1}", Utils::GetThousandCommaText(PlayerDataManager::GetCurrency(CurrencyType::GEM)),
                          Utils::GetThousandCommaText(gemCnt));
    txtCnt->color = CostColor(canPay);
    confirm->style = canPay ? "primary" : "unaffordable";
    txtRewardCnt->text = Utils::GetThousandCommaText(rewardCnt);
    title->text = std::move(name);
}

void PopupCurruncyConsume::OnClickOk() {
    if (const auto call = buy) call();
    Close();
}
