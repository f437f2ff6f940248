// A product as the device's store describes it.
#pragma once

#include <string>

struct StoreProduct {
    std::string id, storeSpecificId;
    double localizedPrice = 0;
    std::string isoCurrencyCode, localizedPriceString;
};
