#include "ui/CurrencyUIElement.h"

#include "core/Helpers.h"
#include "data/player/PlayerDataManager.h"
#include "engine/Template.h"
#include "ui/GameResourceManager.h"
#include "ui/TweenEx.h"

COMPONENT(CurrencyUIElement)

void CurrencyUIElement::TemplateFilled() {
    if (icon) icon->sprite = GameResourceManager::GetCurrencyIcon(currencyType);
}

void CurrencyUIElement::Created() {
    WhenInitialized(this, [this] {
        lastAmount = PlayerDataManager::GetCurrency(currencyType);
        amount->text = Utils::GetThousandCommaText(lastAmount);
        PlayerDataManager::OnUpdateCurrency.Add(this, [this](CurrencyType changed) { UpdateCurrencyUI(changed); });
    });
}

void CurrencyUIElement::UpdateCurrencyUI(CurrencyType changed) {
    if (changed != currencyType) return;
    const uint64_t from = std::exchange(lastAmount, PlayerDataManager::GetCurrency(currencyType));
    Tweens::KillAll(amount->node);
    TweenEx::DOTextUInt(amount, from, lastAmount, 0.3, Utils::GetThousandCommaText).Curve(Ease::Linear).Real();
}
