/*
 * Shows one currency's balance and counts to each new amount in 0.3 real seconds. The first
 * balance is written outright once the game is initialized, and only then does it subscribe to
 * changes, so it never counts up from the initial 0.
 */
#include "ui/widgets/CurrencyUIElement.h"

#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/TweenEx.h"

COMPONENT(CurrencyUIElement)

void CurrencyUIElement::TemplateFilled() {
    if (icon) icon->sprite = GameResourceManager::GetCurrencyIcon(currencyType);
}

void CurrencyUIElement::Created() {
    WhenInitialized(this, [this] {
        lastAmount = PlayerDataManager::GetCurrency(currencyType);
        amount->text = AmountText(lastAmount);
        PlayerDataManager::OnUpdateCurrency.Add(this, [this](CurrencyType changed) { UpdateCurrencyUI(changed); });
    });
}

void CurrencyUIElement::UpdateCurrencyUI(CurrencyType changed) {
    if (changed != currencyType) return;
    // lastAmount takes the new target at once, so a change during a count starts from the previous
    // target, not from the number on screen.
    const uint64_t from = std::exchange(lastAmount, PlayerDataManager::GetCurrency(currencyType));
    Tweens::KillAll(amount->node);
    const auto write = [this](uint64_t value) { return AmountText(value); };
    TweenEx::DOTextUInt(amount, from, lastAmount, 0.3, write).Curve(Ease::Linear).Real();
}

std::string CurrencyUIElement::AmountText(uint64_t value) const {
    constexpr uint64_t kMillion = 1'000'000, kBillion = 1'000'000'000;
    // Digits are counted without commas. With mostDigits at 6, 1,234,567 becomes "1 M",
    // 9,999,999,999 "9,999 M" and 12,500,000,000 "12 B"; the division drops the rest.
    if (std::ssize(std::to_string(value)) <= mostDigits) return Utils::GetThousandCommaText(value);
    if (value < 10 * kBillion) return Utils::GetThousandCommaText(value / kMillion) + " M";
    return Utils::GetThousandCommaText(value / kBillion) + " B";
}
