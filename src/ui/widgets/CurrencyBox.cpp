/*
 * Writes an amount beside its currency's icon: a price handed in by the caller, or the player's
 * balance. Balance notices, start-up and Shown all pass through FollowBalance, which ignores them
 * unless playerDataDependency is set and the box is active; Shown thus makes up for changes missed
 * while hidden.
 */
#include "ui/widgets/CurrencyBox.h"

#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(CurrencyBox)

bool CanPay(CurrencyType type, uint64_t cost) { return PlayerDataManager::GetCurrency(type) >= cost; }

Color CostColor(bool canPay) { return Theme::Colour(canPay ? "white" : "red"); }

void CurrencyBox::Created() {
    PlayerDataManager::OnUpdateCurrency.Add(this, [this](CurrencyType) { FollowBalance(); });
    WhenInitialized(this, [this] { FollowBalance(); });
}

void CurrencyBox::UpdateBox(uint64_t value) {
    currencyValue->text = Utils::GetThousandCommaText(value);
    if (!showPlayerDataAmountSuffix) return;
    const std::string owned = Utils::GetThousandCommaText(PlayerDataManager::GetCurrency(currencyType));
    // With 1500 owned and a value of 200 this gives "1,500/200".
    currencyValue->text = owned + separator + currencyValue->text;
    currencyValue->color = CostColor(CanPay(currencyType, value));
}

void CurrencyBox::ShowPrice(uint64_t price) {
    UpdateBox(price);
    // UpdateBox colours the text only when the suffix is on, so a plain price needs its colour
    // here.
    currencyValue->color = CostColor(CanPay(currencyType, price));
}

void CurrencyBox::UpdateIcon() { icon->sprite = GameResourceManager::GetCurrencyIcon(currencyType); }

void CurrencyBox::SetCurrencyType(CurrencyType type) {
    currencyType = type;
    UpdateIcon();
    ShowBalance();
}

void CurrencyBox::FollowBalance() {
    if (playerDataDependency && Active()) ShowBalance();
}

void CurrencyBox::ShowBalance() {
    if (GameHost::Initialized && PlayerDataManager::Instance) UpdateBox(PlayerDataManager::GetCurrency(currencyType));
}
