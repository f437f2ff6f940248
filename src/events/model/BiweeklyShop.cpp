/*
 * Joins the running event's shop rows with their products and with the player's record of the day,
 * which holds purchase counts and advertisement timers by row id. Entries are built anew from the
 * tables at each call, so only that record carries state, and RenewWhenDue starts it afresh when
 * its due date is no longer valid. GrantForAd pays the rewards itself, while NoteSale only counts
 * and reports a sale for money. Both announce OnBought once the count is in the record.
 */
#include "events/model/BiweeklyShop.h"

#include <algorithm>

#include "analytics/AppEventManager.h"
#include "core/Lists.h"
#include "data/GameHost.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "events/model/BiweeklySpecs.h"
#include "shop/model/ShopSpecs.h"

using Biweekly::Event;

static BiweeklyEventShopData& Shop() { return *Event()._eventShop; }
static bool IsAdItem(const ShopSpecData& product) { return product.price_type == "ad"; }

void BiweeklyShop::RenewWhenDue() {
    if (!Shop().CheckShopDueDateValid()) Shop().InitializeShop();
}

std::vector<BiweeklyShop::Entry> BiweeklyShop::Entries() {
    std::vector<Entry> entries;
    for (const auto* row : SpecDataManager::GetBiweeklyEventShopSpecsByEventId(Event()._eventId))
        if (const ShopSpecData* product = SpecDataManager::GetShoptSpecData(row->shop_id))
            entries.push_back({row->id, product, IsAdItem(*product) ? 0 : row->limit_count,
                               BiweeklyEventRewardBase::RewardsOf(*product)});
    return entries;
}

BiweeklyShop::eCellState BiweeklyShop::CheckCondition(const Entry& entry) {
    using enum eCellState;
    if (!Shop().GetShopCellById(entry.id)) return None;  // a row that came today could not be counted
    if (IsAdItem(*entry.product)) return Shop().IsAdEndTime(entry.id) ? AdOn : AdOff;
    // The limit is tested first because PurchasesLeft also answers 0 for an entry without a limit:
    // 0 less 2 bought is held at 0.
    if (entry.limit > 0 && PurchasesLeft(entry) == 0) return BuyCountLimit;
    return entry.product->IsSoldForMoney() ? IAP : None;
}

int32_t BiweeklyShop::PurchasesLeft(const Entry& entry) {
    constexpr int32_t kMostShown = 999;
    const auto* cell = Shop().GetShopCellById(entry.id);
    // With a limit of 5 and 7 counted, -2 becomes 0; a limit of 2000 with none bought shows as
    // 999.
    return std::clamp(entry.limit - (cell ? cell->_buyCount : 0), 0, kMostShown);
}

DateTime BiweeklyShop::WaitsUntil(const Entry& entry) {
    const DateTime newDay = Utils::DateOf(Shop()._shopDueDate);
    // The earlier of the two counts, since the shop's new day restarts an advertisement's waiting
    // time anyway.
    return IsAdItem(*entry.product) ? std::min(Shop().GetAdEndTime(entry.id), newDay) : newDay;
}

void BiweeklyShop::GrantForAd(const Entry& entry) {
    Shop().ResetItemAdTime(entry.id, entry.product->ad_timer);
    Shop().AddShopCellBuyCount(entry.id, 1);
    std::vector<RewardData> rewards = entry.rewards;
    // The entry's rewards leave the VIP points out, so they join the copy that is granted and
    // shown.
    if (const int32_t points = entry.product->VipPoints()) rewards.emplace_back(eItemType::VipPoint, points);
    BiweeklyEventRewardBase::StaticGetAndShowRewardFromList(rewards, "Shop", entry.product->pid);
    OnBought();
    GameHost::ForceSaveUserData();
}

void BiweeklyShop::NoteSale(const ShopSpecData& product) {
    if (Event()._id < 1 || !product.IsSoldForMoney()) return;
    const auto rows = SpecDataManager::GetBiweeklyEventShopSpecsByEventId(Event()._eventId);
    const auto* row = FindBy(rows, &BiweeklyEventShopSpecData::shop_id, product.id);
    // A product that is sold elsewhere has no row in this event and leaves the record untouched.
    if (!row) return;
    RenewWhenDue();  // else the next look at the shop would forget this purchase with yesterday's
    Shop().AddShopCellBuyCount(row->id, 1);
    OnBought();
    const Biweekly::ReportTags tags = Biweekly::Tags();
    AppEventManager::PURCHASED_EVENT_SHOP(product.pid, std::to_string(Event()._eventPass->_step), tags.days,
                                          tags.eventKey, tags.paidPass);
}
