// The two steps from an ad's address to something that a view can show at once: downloading, and preparing.
#pragma once

#include "promo/crosspromotion/CrossPromotionDataController.h"

namespace Quarix::CrossPromotion {

// Both kinds end in exactly one of their callbacks, and need not live until then.
class ICrossPromotionDownloader {
public:
    virtual ~ICrossPromotionDownloader() = default;
    virtual void Download(const AdInfo& adInfo, const std::string& fileNameWithPath, ResourceCallback successCallback,
                          AdErrorCallback errorCallback) = 0;
};

class ICrossPromotionPreloader {
public:
    virtual ~ICrossPromotionPreloader() = default;
    virtual void Preload(const AdInfo& adInfo, const AdResource& loadedResource, ResourceCallback successCallback,
                         AdErrorCallback errorCallback) = 0;
};

// Leaves a video at its address, for the player to fetch. The factory does not choose it.
class CrossPromotionVideoPlayerDownloader : public ICrossPromotionDownloader {
public:
    void Download(const AdInfo& adInfo, const std::string&, ResourceCallback successCallback,
                  AdErrorCallback) override {
        successCallback({.path = adInfo.ResourceUrl});
    }
};

// Null for a resource that is neither picture nor video.
namespace CrossPromotionDownloaderFactory {
std::unique_ptr<ICrossPromotionDownloader> Create(CrossPromotionNetworks& networks,
                                                  const CrossPromotionDataController& dataController,
                                                  AdResourceType resourceType);
}
namespace CrossPromotionPreloaderFactory {
std::unique_ptr<ICrossPromotionPreloader> Create(const CrossPromotionDataController& dataController,
                                                 AdResourceType resourceType);
}

}  // namespace Quarix::CrossPromotion
