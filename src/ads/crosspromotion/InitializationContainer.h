// The services of one client, in the order in which they are built.
#pragma once

#include "ads/crosspromotion/CrossPromotionAnalytics.h"
#include "ads/crosspromotion/CrossPromotionCallbacks.h"
#include "ads/crosspromotion/CrossPromotionResources.h"

namespace Quarix::CrossPromotion {

struct InitializationContainer {
    CrossPromotionDataController DataController;
    CrossPromotionInternalCallbacks& InternalCallbacks;
    CrossPromotionNetworks Networks = {};
    CrossPromotionResources Resources{Networks, DataController};
    CrossPromotionAnalytics Analytics{Networks, DataController};
};

}  // namespace Quarix::CrossPromotion
