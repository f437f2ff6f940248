/*
 * Prices and sells a batch of equipment. Sell checks each piece, takes it out of the inventory and
 * adds up its price, then credits the gold in one sum. It answers true even if all pieces were
 * passed over and the sum is 0.
 */
#include "equipment/model/Sale.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"

namespace Equipment {

int SalePrice(const Items& items) {
    int price = 0;
    for (const Item& item : items) price += item->SellPrice();
    return price;
}

bool Sell(const Items& items) {
    if (items.empty()) return Refuse(TextKey::kChooseSomethingToSell);
    int total = 0;
    for (const Item& item : items) {
        if (!IsOwned(item) || item->IsMaxGrade() || PlayerDataManager::IsEquippedItem(item->uid)) continue;
        GameHost::SetNotification(item->RedDotPath(), false);
        // The price counts only if Remove succeeds, so a piece that is listed twice is not paid
        // twice.
        if (PlayerDataManager::GetEquipmentInventory().Remove(item)) total += item->SellPrice();
    }
    Announce::Alert(Format("{0:,} {1}", total, ToLocalizedString(TextKey::kGoldEarned)), false);
    PlayerDataManager::AddGold(uint64_t(total), "popup_equipment", "sell_equipment");
    return true;
}

}  // namespace Equipment
