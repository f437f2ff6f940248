// The cache: for each ad its file on the device, and what was prepared from it. A file that cannot be prepared is
// deleted, so that the next load fetches it again.
#pragma once

#include <map>

#include "promo/crosspromotion/CrossPromotionDataController.h"

namespace Quarix::CrossPromotion {

class CrossPromotionResources {
public:
    CrossPromotionResources(CrossPromotionNetworks& networks, const CrossPromotionDataController& dataController)
        : _networks(networks), _dataController(dataController) {}

    void LoadResource(const AdInfo& adInfo, Action loadedCallback, AdErrorCallback loadFailedCallback);
    bool IsLoaded(const AdInfo& adInfo) const { return _loadedResources.contains(adInfo.Id); }
    AdResource GetResource(const AdInfo& adInfo) const;  // empty when it is not loaded
    void RemoveResource(const AdInfo& adInfo);
    void ClearAllResources();

    static std::string GetCacheFolderPath();  // ends in "/"
    // What follows the last "/". Empty when that can be no file's name.
    static std::string GetFileNameFromURL(std::string_view url);

private:
    static std::string FileOf(const AdInfo& adInfo);
    void PrepareResource(const AdInfo& adInfo, const AdResource& resource, Action loadedCallback,
                         AdErrorCallback loadFailedCallback);

    CrossPromotionNetworks& _networks;
    const CrossPromotionDataController& _dataController;
    std::map<int32_t, AdResource> _loadedResources;  // by the ad's id
};

}  // namespace Quarix::CrossPromotion
