// The services of one client, in the order in which they are built.
#pragma once

#include "promo/crosspromotion/CrossPromotionAnalytics.h"
#include "promo/crosspromotion/CrossPromotionCallbacks.h"
#include "promo/crosspromotion/CrossPromotionResources.h"

namespace Quarix::CrossPromotion {

struct InitializationContainer {
    CrossPromotionDataController DataController;
    CrossPromotionInternalCallbacks& InternalCallbacks;
    CrossPromotionNetworks Networks = {};
    CrossPromotionResources Resources{Networks, DataController};
    CrossPromotionAnalytics Analytics{Networks, DataController};
};

}  // namespace Quarix::CrossPromotion
