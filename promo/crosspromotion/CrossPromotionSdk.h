// The public client of the cross-promotion service: docs/promotion.md. Its events are CrossPromotionCallbacks. Before
// the first Initialize every operation does nothing or answers false.
#pragma once

#include "promo/crosspromotion/CrossPromotionCallbacks.h"
#include "promo/crosspromotion/CrossPromotionDataController.h"

namespace Quarix::CrossPromotion::CrossPromotionSdk {

// A later call keeps the arguments of the first, and only asks for the session again if that has failed.
void Initialize(const std::string& adKey, bool debugMode, User userInformation = nullptr);
bool IsInitialized();

void Load(AdType adType);
bool IsLoaded(AdType adType);
void Show(AdType adType);
bool IsShowing(AdType adType);
void Close(AdType adType);

void OpenDebugger(const std::string& devKey, const std::string& liveKey);

Vec2 GetBannerSize();              // in pixels of a screen of 160 dots per inch
Color GetBannerBackgroundColor();  // black before Initialize, then white until it is set
void SetBannerBackgroundColor(Color color);

}  // namespace Quarix::CrossPromotion::CrossPromotionSdk
