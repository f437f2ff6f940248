// The shop of the biweekly event. Its limits and waiting times begin anew each day.
#pragma once

#include <vector>

#include "core/DateText.h"
#include "data/player/RewardData.h"
#include "engine/base/Notice.h"

struct ShopSpecData;

namespace BiweeklyShop {

enum class eCellState { None, BuyCountLimit, AdOn, AdOff, IAP };

struct Entry {
    int32_t id = 0;
    const ShopSpecData* product = nullptr;
    int32_t limit = 0;                // a day; 0: none. An advertisement has only its waiting time.
    std::vector<RewardData> rewards;  // without the VIP points
};

inline Notice<> OnBought;

void RenewWhenDue();
std::vector<Entry> Entries();
eCellState CheckCondition(const Entry& entry);
int32_t PurchasesLeft(const Entry& entry);
DateTime WaitsUntil(const Entry& entry);  // of one that is sold out, or whose advertisement is not ready

void GrantForAd(const Entry& entry);
// Counts a product of this shop that was bought for money. With its grant, which may come at the next launch.
void NoteSale(const ShopSpecData& product);

}  // namespace BiweeklyShop
