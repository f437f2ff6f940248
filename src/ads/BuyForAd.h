// An offer that is paid by watching an advertisement: docs/services.md.
#pragma once

#include <functional>
#include <string>

struct ShopSpecData;

// Both calls may come long after the tap, when the window has closed or its cells show something else: let them capture
// ids and records, not widgets.
struct AdOffer {
    // Its cool-down is over, its event still runs. Asked at the tap, and again before the grant. None: always.
    std::function<bool()> available;
    std::function<void()> grant;  // and start the cool-down; the record is saved afterwards
    std::string unavailableAlert = "shop_ad_time_wait";
};

void BuyForAd(const std::string& placement, AdOffer offer);
void BuyForAd(const ShopSpecData& product, AdOffer offer);  // needs the network, as every product does
