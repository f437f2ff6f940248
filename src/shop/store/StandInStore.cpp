#include "shop/store/StandInStore.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Log.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Storage.h"
#include "engine/io/Web.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "shop/model/ShopSpecs.h"
#include "ui/widgets/OutsideScreen.h"

COMPONENT(StandInStore)

namespace {

// The store's own books, which lie beside the game's data and not in it.
struct Books {
    int32_t orders = 0;
    std::map<std::string, std::string> unconfirmed;  // the product of each order
    FIELDS(orders, unconfirmed)

    static std::string Path() { return Files::Root() + "/store.json"; }
    static Books Read() {
        Books books;
        if (const auto text = Files::Read(Path()))
            if (!Faults::Guard(Path(), [&] { FromJson(*text, books); })) Files::KeepAside(Path());
        return books;
    }
    bool Write() const { return Files::Write(Path(), ToJson(*this)); }
};

bool IsOnline() { return Web::Reachable() != Reachability::None; }

StoreProduct ProductOf(const ShopSpecData& row) {
    return {.id = row.pid,
            .storeSpecificId = row.pid,
            .localizedPrice = row.GetPriceValue(),
            .isoCurrencyCode = "USD",
            .localizedPriceString = "$" + NumberText(row.GetPriceValue(), "N2")};
}

}  // namespace

void StandInStore::Created() {
    storeBuy->onClick += [this] { Pay(); };
    for (ControlNotice<>* leaving : {&storeCancel->onClick, &storeSheet->onBack})
        *leaving += [this] { Fail(PurchaseFailureReason::UserCancelled); };
}

Routine StandInStore::Connect(std::vector<std::string> productIds) {
    co_await Until(IsOnline);
    products.clear();
    for (const std::string& id : productIds)
        if (const ShopSpecData* row = SpecDataManager::GetShoptSpecData(id)) products.push_back(ProductOf(*row));
    OnInitialized();
    for (const auto& [orderId, productId] : Books::Read().unconfirmed) OnPaid({productId, orderId});
}

void StandInStore::Purchase(const std::string& productId) {
    const auto product = std::ranges::find(products, productId, &StoreProduct::id);
    const ShopSpecData* row = SpecDataManager::GetShoptSpecData(productId);
    if (product == products.end() || !row) return Fail(PurchaseFailureReason::ProductUnavailable);
    offeredId = productId;
    storeProduct->text = ToLocalizedString(row->key_name);
    storePrice->text = product->localizedPriceString;
    storeSheet->node->SetActive(true);
}

bool StandInStore::IsWaitingForPlayer() const { return storeSheet->Active(); }

void StandInStore::Pay() {
    Books books = Books::Read();
    const StorePurchase purchase{offeredId, Format("TEST.{0}-{1}", int64_t(Clock::Date()), ++books.orders)};
    books.unconfirmed[purchase.orderId] = purchase.productId;
    if (declines || !IsOnline() || !books.Write()) return Fail(PurchaseFailureReason::PaymentDeclined);

    Log::Debug(Format("store: {0} is paid as order {1}", purchase.productId, purchase.orderId));
    storeSheet->node->SetActive(false);
    After(paymentSeconds, [this, purchase] { OnPaid(purchase); }).Real().For(this);
}

void StandInStore::Fail(PurchaseFailureReason reason) {
    Log::Debug(Format("store: no purchase, {0}", reason));
    storeSheet->node->SetActive(false);
    After(0, [this, reason] { OnFailed(reason); }).Real().For(this);
}

void StandInStore::Confirm(const std::string& orderId) {
    Books books = Books::Read();
    if (books.unconfirmed.erase(orderId)) books.Write();
}
