// The small widgets of the ad layout.
#pragma once

#include "engine/canvas/Widgets.h"
#include "promo/crosspromotion/AdInfo.h"

namespace Quarix::CrossPromotion {

class CrossPromotionAnalytics;
class CrossPromotionVideoPlayer;

// Shows a texture on all of its rectangle.
class RawImage : public Visual {
public:
    std::shared_ptr<const Texture> texture;
    void FitInto(Vec2 room);  // takes the largest size that keeps the texture's proportions
    void Draw(Painter& painter) override;
};

// Takes the taps on an ad.
class AdTouchArea : public Touchable {
public:
    ControlNotice<Vec2> onClick;  // in units of the canvas
    void Clicked(Vec2 screen) override;
};

// Tells the service where the tap fell, on the canvas and on the picture or video, and opens the ad's destination.
void FollowClick(CrossPromotionAnalytics& analytics, const AdInfo& adInfo, Vec2 tap, Rect media, double playbackTime);

class CrossPromotionGaugeUI : public Component {
public:
    void UpdateGauge(double gauge) { gaugeImage->fill = std::clamp(gauge, 0.0, 1.0); }
    void EnableUI(bool enable) { node->SetActive(enable); }

private:
    Image* gaugeImage{};
    SCENE(Component, gaugeImage)
};

class CrossPromotionSoundButton : public Button {
public:
    void EnableUI(bool enable) { node->SetActive(enable); }
    void SetMute(bool mute);
    void ToggleSound();
    void Created() override;

private:
    Node *soundOnObject{}, *soundOffObject{};
    CrossPromotionVideoPlayer* videoPlayer{};
    SCENE(Button, soundOnObject, soundOffObject, videoPlayer)
};

}  // namespace Quarix::CrossPromotion
