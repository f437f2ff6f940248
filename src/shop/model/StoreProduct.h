// A product as the device's store describes it.
#pragma once

#include <string>

struct StoreProduct {
    std::string id, storeSpecificId;
    std::string localizedTitle;
    double localizedPrice = 0;
    std::string isoCurrencyCode, localizedPriceString;
};
