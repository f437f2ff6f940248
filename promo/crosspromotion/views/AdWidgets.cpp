/*
 * Small widgets for showing an ad: a picture, a touch area, a sound button, and FollowClick, which
 * reports a tap and opens the ad's destination. Positions are in canvas units: AdTouchArea
 * converts the screen point before it tells its listeners.
 */
#include "promo/crosspromotion/views/AdWidgets.h"

#include <cstdio>

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "promo/crosspromotion/CrossPromotionAnalytics.h"
#include "promo/crosspromotion/Utils.h"
#include "promo/crosspromotion/views/CrossPromotionVideoPlayer.h"

namespace Quarix::CrossPromotion {

COMPONENT(RawImage)
COMPONENT(AdTouchArea)
COMPONENT(CrossPromotionGaugeUI)
COMPONENT(CrossPromotionSoundButton)

void RawImage::FitInto(Vec2 room) {
    // Without a texture the node keeps its size.
    if (texture) node->SetSize(CrossPromotionUIUtils::Fitted(texture->Size(), room));
}

void RawImage::Draw(Painter& painter) {
    if (texture) texture->Draw(painter, node->Area());
}

void AdTouchArea::Clicked(Vec2 screen) { onClick(Screen::ToCanvas(screen)); }

// At most four decimals, and no zeros at the end.
static std::string Decimal(double value) {
    // 0.33333 becomes 0.3333. A tiny negative such as -0.00001 rounds to minus zero, which the
    // next step turns into 0.
    const double rounded = std::nearbyint(value * 1e4) / 1e4;
    char text[32];
    std::snprintf(text, sizeof text, "%.10g", rounded == 0 ? 0 : rounded);  // never "-0"
    return text;
}

void FollowClick(CrossPromotionAnalytics& analytics, const AdInfo& adInfo, Vec2 tap, Rect media, double playbackTime) {
    CrossPromotionLog::Debug("[QCrossPromotionUI.OnScreenClicked] " + adInfo.IdText() + ", " + adInfo.DestinationName +
                             ", " + adInfo.LadingDestination);
    const Vec2 canvas = Screen::CanvasSize();
    // Each position is a share of a width or height. With the canvas 1000 wide, the media at x 100
    // and 200 wide, a tap at 150 gives screen_rx 0.15 and media_rx 0.25. A tap beside the media
    // falls below 0 or above 1. The media's sides must not be 0.
    analytics.LogAdClick(adInfo.IdText(), {{"playback_time", Decimal(playbackTime)},
                                           {"screen_rx", Decimal(tap.x / canvas.x)},
                                           {"screen_ry", Decimal(tap.y / canvas.y)},
                                           {"media_rx", Decimal((tap.x - media.x) / media.width)},
                                           {"media_ry", Decimal((tap.y - media.y) / media.height)}});
    Resources::OpenAddress(adInfo.LadingDestination);
}

void CrossPromotionSoundButton::Created() {
    onClick += [this] { ToggleSound(); };
}

// The one place that changes both the icons and the player, so they cannot disagree through this
// button.
void CrossPromotionSoundButton::SetMute(bool mute) {
    soundOffObject->SetActive(mute);
    soundOnObject->SetActive(!mute);
    videoPlayer->SetDirectAudioMute(mute);
}

// The player holds the state; the button keeps no flag of its own.
void CrossPromotionSoundButton::ToggleSound() { SetMute(!videoPlayer->GetDirectAudioMute()); }

}  // namespace Quarix::CrossPromotion
