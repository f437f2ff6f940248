/*
 * Brings an ad's file into storage and then makes it ready to show. The downloader ends with the
 * path of a file; a preloader takes that path and either decodes a picture in the background or
 * hands a video to the UI. The two factories choose the class by the resource type. What must
 * survive until the answer is copied into closures, so the loader objects themselves may go
 * earlier.
 */
#include "promo/crosspromotion/Loaders.h"

#include "engine/io/Storage.h"
#include "engine/io/Worker.h"
#include "promo/crosspromotion/Utils.h"
#include "promo/crosspromotion/views/CrossPromotionUI.h"

namespace Quarix::CrossPromotion {
namespace {

// For pictures and videos alike. A file that is there already counts as downloaded.
class CrossPromotionFileDownloader : public ICrossPromotionDownloader {
public:
    CrossPromotionFileDownloader(CrossPromotionNetworks& networks, int timeOut)
        : _networks(networks), _timeOut(timeOut) {}

    void Download(const AdInfo& adInfo, const std::string& fileNameWithPath, ResourceCallback successCallback,
                  AdErrorCallback errorCallback) override {
        const std::string tag = "[QCrossPromotion." + std::string(NameOf(adInfo.ResourceType)) + "DownloadHandler] ";
        const bool isVideo = adInfo.ResourceType == AdResourceType::Video, cached = Files::Exists(fileNameWithPath);
        // This closure and the next copy the path, the ad and the callbacks, and touch no member.
        // The downloader may therefore be destroyed while the network is still at work.
        const auto stored = [=] {
            CrossPromotionLog::Debug(tag + (isVideo || cached ? "Success: " : "Success / ") + fileNameWithPath);
            successCallback({.path = fileNameWithPath});
        };
        const auto failed = [=](AdErrorType type, const std::string& message) {
            CrossPromotionLog::Error(tag + "Failed to download a resource.");
            errorCallback({adInfo.PlacementType, type, message});
        };
        // Here the success callback runs before Download returns, so a caller must be ready for it
        // by the time of the call.
        if (cached) return stored();
        if (isVideo) CrossPromotionLog::Debug(tag + "Download: " + adInfo.ResourceUrl);
        _networks.SendDownloadProtocol(adInfo.ResourceUrl, fileNameWithPath, _timeOut, stored, failed);
    }

private:
    CrossPromotionNetworks& _networks;
    const int _timeOut;
};

class CrossPromotionImagePreloader : public ICrossPromotionPreloader {
public:
    explicit CrossPromotionImagePreloader(CrossPromotionUI& ui) : _ui(ui) {}

    void Preload(const AdInfo& adInfo, const AdResource& loadedResource, ResourceCallback successCallback,
                 AdErrorCallback errorCallback) override {
        // A resource that already has its sprite goes back unchanged, and again the callback runs
        // inside the call.
        if (loadedResource.sprite) return successCallback(loadedResource);
        if (!Files::Exists(loadedResource.path))
            return errorCallback({adInfo.PlacementType, AdErrorType::NoAdResource, "Can't find a resource."});
        // A slot that both closures share: the job fills it, and the callback reads it afterwards.
        // It stays null if the file is no picture.
        const auto sprite = std::make_shared<std::shared_ptr<const Texture>>();
        const auto decode = [sprite, file = loadedResource.path] {
            *sprite = CrossPromotionSprite::CreateSprite(file);
        };
        const auto decoded = [=, file = loadedResource.path, adType = adInfo.PlacementType] {
            // The answer carries the sprite without the path.
            if (*sprite) return successCallback({.sprite = *sprite});
            CrossPromotionLog::Error("[QCrossPromotion.ImageDownloadHandler] Can't load downloaded resource. / " +
                                     file);
            errorCallback({adType, AdErrorType::NoAdResource, "Can't find and load a resource."});
        };
        // The UI is the owner given to the worker, not this preloader, which may be gone before
        // the picture is decoded.
        Worker::Run(&_ui, decode, decoded);
    }

private:
    CrossPromotionUI& _ui;  // when it goes, nobody waits for the picture any more
};

class CrossPromotionVideoPreloader : public ICrossPromotionPreloader {
public:
    explicit CrossPromotionVideoPreloader(CrossPromotionUI& ui) : _ui(ui) {}

    void Preload(const AdInfo& adInfo, const AdResource& loadedResource, ResourceCallback successCallback,
                 AdErrorCallback errorCallback) override {
        _ui.Preload(adInfo, loadedResource, std::move(successCallback), std::move(errorCallback));
    }

private:
    CrossPromotionUI& _ui;
};

}  // namespace

std::unique_ptr<ICrossPromotionDownloader> CrossPromotionDownloaderFactory::Create(
    CrossPromotionNetworks& networks, const CrossPromotionDataController& dataController, AdResourceType resourceType) {
    if (resourceType == AdResourceType::None) return nullptr;
    // One class serves both kinds, so the type only serves to turn None away. The time limit is
    // copied now; a later change of the configuration does not reach this downloader.
    return std::make_unique<CrossPromotionFileDownloader>(networks, dataController.GetConfig().NetworkTimeOut);
}

std::unique_ptr<ICrossPromotionPreloader> CrossPromotionPreloaderFactory::Create(
    const CrossPromotionDataController& dataController, AdResourceType resourceType) {
    if (resourceType == AdResourceType::Image)
        return std::make_unique<CrossPromotionImagePreloader>(dataController.GetUI());
    if (resourceType == AdResourceType::Video)
        return std::make_unique<CrossPromotionVideoPreloader>(dataController.GetUI());
    return nullptr;
}

}  // namespace Quarix::CrossPromotion
