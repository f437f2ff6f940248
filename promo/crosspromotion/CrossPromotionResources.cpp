/*
 * Keeps the files and prepared resources of ads. LoadResource downloads a file unless the ad is
 * cached already, PrepareResource has it preloaded and enters the result in _loadedResources, and
 * that entry is what IsLoaded, GetResource and RemoveResource go by. The outcome comes through one
 * of two callbacks, possibly before LoadResource returns.
 */
#include "promo/crosspromotion/CrossPromotionResources.h"

#include "core/PlayerPrefEx.h"
#include "engine/base/Random.h"
#include "engine/io/Storage.h"
#include "promo/crosspromotion/Loaders.h"

namespace Quarix::CrossPromotion {

std::string CrossPromotionResources::GetCacheFolderPath() {
    constexpr std::string_view kPreference = "quarix_cross_promotion_folder";
    // 0 stands for a number not yet chosen; the drawn ones start at 1,000,000. Once stored, the
    // number leads later runs to the same folder, for instance quarix_1234567.
    if (PlayerPrefEx::getInt(kPreference) == 0) PlayerPrefEx::setInt(kPreference, Random::Below(1'000'000, 9'999'999));
    return Files::DataFolder() + "/quarix_" + std::to_string(PlayerPrefEx::getInt(kPreference)) + "/";
}

std::string CrossPromotionResources::GetFileNameFromURL(std::string_view url) {
    constexpr size_t kLongest = 160;  // a signed address is longer than a file's name may be
    // Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole text is the name;
    // "a/b.png" gives "b.png" and "a/" gives an empty name.
    const std::string_view name = url.substr(url.rfind('/') + 1);
    const auto isForbidden = [](char c) { return uint8_t(c) < ' ' || c == '\\'; };
    if (name == "." || name == ".." || std::ranges::any_of(name, isForbidden)) return "";
    return std::string(name.substr(0, kLongest));
}

// With the id in front, because the addresses of two ads may end alike.
std::string CrossPromotionResources::FileOf(const AdInfo& adInfo) {
    return GetCacheFolderPath() + adInfo.IdText() + "_" + GetFileNameFromURL(adInfo.ResourceUrl);
}

void CrossPromotionResources::LoadResource(const AdInfo& adInfo, Action loadedCallback,
                                           AdErrorCallback loadFailedCallback) {
    const auto prepare = [=, this](const AdResource& resource) {
        PrepareResource(adInfo, resource, loadedCallback, loadFailedCallback);
    };
    if (IsLoaded(adInfo)) return prepare(GetResource(adInfo));

    const auto downloader = CrossPromotionDownloaderFactory::Create(_networks, _dataController, adInfo.ResourceType);
    if (!downloader)
        return loadFailedCallback(
            {adInfo.PlacementType, AdErrorType::NotSupportResource, "Can't download a resource."});
    if (GetFileNameFromURL(adInfo.ResourceUrl).empty())
        return loadFailedCallback({adInfo.PlacementType, AdErrorType::NoAdResource, "Can't find a resource."});
    downloader->Download(adInfo, FileOf(adInfo), prepare, loadFailedCallback);
}

void CrossPromotionResources::PrepareResource(const AdInfo& adInfo, const AdResource& resource, Action loadedCallback,
                                              AdErrorCallback loadFailedCallback) {
    const auto preloader = CrossPromotionPreloaderFactory::Create(_dataController, adInfo.ResourceType);
    if (!preloader)
        return loadFailedCallback({adInfo.PlacementType, AdErrorType::NotSupportResource, "Can't load a resource."});
    const auto prepared = [=, this](const AdResource& ready) {
        // Entered before the callback, because the controller checks IsLoaded there and would take
        // a missing entry for a close.
        _loadedResources[adInfo.Id] = ready;
        loadedCallback();
    };
    const auto failed = [=, this](const AdErrorInfo& error) {
        _loadedResources.erase(adInfo.Id);
        // Deleted directly: RemoveResource would skip the file, as the entry is already gone or
        // was not made yet.
        Files::Delete(FileOf(adInfo));
        loadFailedCallback(error);
    };
    preloader->Preload(adInfo, resource, prepared, failed);
}

AdResource CrossPromotionResources::GetResource(const AdInfo& adInfo) const {
    // The copy shares the texture, so its holder can go on using it after the entry is removed.
    return IsLoaded(adInfo) ? _loadedResources.at(adInfo.Id) : AdResource();
}

void CrossPromotionResources::RemoveResource(const AdInfo& adInfo) {
    if (_loadedResources.erase(adInfo.Id)) Files::Delete(FileOf(adInfo));
}

void CrossPromotionResources::ClearAllResources() {
    _loadedResources.clear();
    Files::DeleteFolder(GetCacheFolderPath());
}

}  // namespace Quarix::CrossPromotion
