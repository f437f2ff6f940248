/*
 * Turns the callback of `UseCurrency` into a plain return value; capturing locals by reference
 * works because `UseCurrency` runs `settle` before it returns.
 */
#include "rules/Price.h"

#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"

bool Pay(const Price& price, const std::function<void()>& change) {
    bool paid = false;
    const auto settle = [&](bool sufficed) {
        paid = sufficed;
        if (paid && change) change();
        if (!paid && !price.refusal.empty()) Announce::Alert(price.refusal);
    };
    PlayerDataManager::UseCurrency(price.currency, price.amount, settle, price.at, price.detail);
    return paid;
}
