/*
 * Puts a picture or a video on the shared surface and fits it to the canvas. A picture brings its
 * own texture, while a video gets a new one that the player draws into and the surface shows.
 * CloseAd undoes this and lets the textures go.
 */
#include "promo/crosspromotion/views/FullScreenResources.h"

#include "engine/scene/Template.h"
#include "engine/world/Camera.h"

namespace Quarix::CrossPromotion {

COMPONENT(CrossPromotionFullScreenImage)
COMPONENT(CrossPromotionFullScreenVideo)

void ICrossPromotionFullScreenResourceUI::Created() {
    detector->screenChanged.Add(this, [this] { OnScreenOrientationChanged(); });
}

// The texture is set before the fitting, which depends on its proportions.
void ICrossPromotionFullScreenResourceUI::ShowSurface(std::shared_ptr<const Texture> texture) {
    surface->texture = std::move(texture);
    surface->FitInto(Screen::CanvasSize());
    surface->node->SetActive(true);
}

void ICrossPromotionFullScreenResourceUI::OnScreenOrientationChanged() { surface->FitInto(Screen::CanvasSize()); }

void ICrossPromotionFullScreenResourceUI::CloseAd() {
    surface->node->SetActive(false);
    surface->texture.reset();
}

void CrossPromotionFullScreenImage::ShowAd(const AdResource& resourceObject) {
    ShowSurface(resourceObject.sprite);
    // The same view serves many shows, so the picture's clock starts afresh.
    _currentPlayTime = 0;
}

void CrossPromotionFullScreenVideo::PreloadAd(const AdInfo& adInfo, const AdResource& preloadData,
                                              ResourceCallback preparedCallback, AdErrorCallback timeOutCallback) {
    videoPlayer->Prepare(adInfo, preloadData.path, _videoLoadingTimeOut, std::move(preparedCallback),
                         std::move(timeOutCallback));
}

void CrossPromotionFullScreenVideo::ShowAd(const AdResource&) {
    // Takes the video's own size, so the video has to be prepared before the show.
    const auto texture = std::make_shared<Texture>(videoPlayer->Width(), videoPlayer->Height());
    // The target is in place before Play, so that the first frames already land on it.
    videoPlayer->SetTargetTexture(texture);
    videoPlayer->Play();
    ShowSurface(texture);
}

void CrossPromotionFullScreenVideo::CloseAd() {
    videoPlayer->Stop();
    videoPlayer->SetTargetTexture(nullptr);
    ICrossPromotionFullScreenResourceUI::CloseAd();
}

}  // namespace Quarix::CrossPromotion
