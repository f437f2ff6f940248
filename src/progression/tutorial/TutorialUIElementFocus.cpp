// The dimmed screen, and the hole in it through which one control can be touched.
#include <cmath>

#include "engine/world/Camera.h"
#include "progression/tutorial/TutorialImage.h"
#include "progression/tutorial/TutorialManager.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GuideHand.h"
#include "ui/widgets/Motions.h"

static constexpr double kFadeAlpha = 0.6, kLongestAbsence = 2;

// A key that no control has leaves the row to a tap anywhere.
void TutorialUIElement::FocusOn(const std::string& key) {
    SetHoleImage(key.empty() || key == "dim" ? nullptr : TutorialImage::Find(key));
    touchLock = bool(focus);
    if (!focus && key != "dim") return;
    TutorialManager::LastCurrent = key;
    Dim(kFadeAlpha);
}

void TutorialUIElement::SetHoleImage(TutorialImage* target) {
    focus = target;
    current = target ? this : nullptr;
    delayed = 0;
    if (!target) return Dim(0);
    popupDependency = target->PopupDependency();
    if (target->onGetFocused) target->onGetFocused();
    if (popupDependency.empty()) PopupManager::CloseAll();
}

void TutorialUIElement::Dim(double alpha) {
    Tweens::KillAll(shade->node);
    FadeTo(shade, alpha, 0.5).Curve(Ease::Linear).Real();
}

// A control that is hidden, covered or switched off would leave the player with nothing to touch, so its row moves on.
void TutorialUIElement::AfterFrame() {
    if (IsPaused()) return;
    if (!touchLock && shade->takesTouches && Input::EnterPressed()) tapped = true;
    const bool reachable = focus && CanBeTouched(*focus);
    CutHole(reachable ? focus->node->Bounds() : Rect());
    tutorialAreaImage->SetActive(reachable);
    handOnFocus->node->SetActive(reachable);
    if (reachable) handOnFocus->PointInto(focus->node->Bounds(), focus->handPositionModifier);

    delayed = reachable || !touchLock ? 0 : delayed + Clock::realFrame;
    if (delayed <= kLongestAbsence) return;
    SetHoleImage(nullptr);
    next = true;
}

bool TutorialUIElement::CanBeTouched(const TutorialImage& target) {
    const bool tookTouches = std::exchange(shade->takesTouches, false);
    const Touchable* topmost = Input::At(Screen::FromCanvas(target.node->Bounds().Center()));
    shade->takesTouches = tookTouches;
    return topmost && topmost->node == target.node;
}

void TutorialUIElement::CutHole(Rect hole) {
    constexpr double kFar = 4000;  // beyond the edges of any screen
    const auto place = [](Node* part, Vec2 from, Vec2 to) {
        part->SetSize(to - from);
        part->SetWorldPosition({from, 0});
    };
    // On whole pixels, or the seams between the four parts would show.
    const auto snapped = [](Vec2 corner) {
        const Vec2 pixel = Screen::FromCanvas(corner);
        return Screen::ToCanvas({std::round(pixel.x), std::round(pixel.y)});
    };
    const Vec2 corner = hole.width > 0 ? Vec2(hole.x, hole.y) : Vec2(-kFar, -kFar);
    const Vec2 low = snapped(corner), high = snapped(corner + Vec2(hole.width, hole.height));
    place(blockerImages.at(0), {-kFar, -kFar}, {kFar, low.y});
    place(blockerImages.at(1), {-kFar, high.y}, {kFar, kFar});
    place(blockerImages.at(2), {-kFar, low.y}, {low.x, high.y});
    place(blockerImages.at(3), {high.x, low.y}, {kFar, high.y});
    place(tutorialAreaImage, low, high);
}
