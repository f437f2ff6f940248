// What a client tells its host. No operation has a result: every outcome is one of these events.
#pragma once

#include "engine/base/Notice.h"
#include "promo/crosspromotion/AdInfo.h"

namespace Quarix::CrossPromotion {

struct AdEvents {
    Notice<const AdInfo&> OnLoadedEvent;
    Notice<const AdErrorInfo&> OnLoadFailedEvent;
    // A banner: it is visible. A full-screen ad: it was skipped, has played for 30 seconds, or has ended.
    Notice<const AdInfo&> OnDisplayFinishedEvent;
    Notice<const AdInfo&> OnDisplayClosedEvent;
    Notice<> OnFallbackEvent;  // a show displayed nothing: the host may show something else
};

struct CrossPromotionInternalCallbacks {
    Notice<> OnInitializedEvent;
    Notice<const ErrorInfo&> OnInitializeFailedEvent;
    AdEvents Banner, Interstitial, Reward;

    AdEvents& Of(AdType type) {
        return type == AdType::Banner ? Banner : type == AdType::Reward ? Reward : Interstitial;
    }
};

// Those of the public client; the developer tool has its own.
inline CrossPromotionInternalCallbacks CrossPromotionCallbacks;

}  // namespace Quarix::CrossPromotion
