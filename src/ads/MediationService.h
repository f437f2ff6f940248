// The outside service that picks an advertising network, and loads and plays its advertisements. Each kind of
// advertisement has a unit, named by the service. Notices come on the main thread.
#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Notice.h"

struct AdImpression {
    double revenue = 0;  // US dollars
    std::string network, unit, placement;
    int showing = 0;  // the number that `Show` was given
};

class MediationService : public Component {
public:
    virtual void Start(const std::string& sdkKey) = 0;
    Notice<> OnInitialized;

    // ---- Advertisements that fill the screen
    virtual void Load(const std::string& unit) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    virtual void Show(const std::string& unit, int showing) = 0;
    Notice<const std::string&> OnLoaded, OnLoadFailed, OnDisplayFailed, OnHidden;  // each names its unit
    // May come before the advertisement is hidden, or at any time after that.
    Notice<const AdImpression&> OnReward;

    // ---- The banner, at the middle of the lower edge
    virtual void CreateBanner(const std::string& unit, Color background) = 0;
    virtual void SetBannerShown(const std::string& unit, bool shown) = 0;
    virtual void DestroyBanner(const std::string& unit) = 0;
};
