// What frames a scene: the curtains, the fade, the picture of a feature, and the hand of the skill lesson.
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "progression/model/TutorialProgress.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "ui/widgets/GuideHand.h"
#include "ui/widgets/Motions.h"

namespace {

constexpr int kPictured[] = {Dialogue::kRelics, Dialogue::kEnding};  // the steps with a picture above their box

constexpr double kCurtainSeconds = 1.8, kFadeSeconds = 2;

// Of a curtain's inner edge from the middle of the screen.
double Drawn() { return Screen::CanvasSize().x / Screen::CanvasSize().y > 0.8 ? 480 : 360; }
double Withdrawn() { return Screen::CanvasSize().x / 2 + 100; }

// In real time: a boss speaks while the game stands still.
Tween& Slide(Node* curtain, double distance) {
    Tweens::KillAll(curtain);
    return MoveXTo(curtain, curtain->scale.x * distance, kCurtainSeconds).Curve(Ease::Linear).Real();
}

}  // namespace

// Darkens its image softly, a while after that is shown.
class TutorialBlockerFade : public Component {
    void Shown() override {
        Image* blocker = node->Get<Image>();
        if (!blocker) return;
        Tweens::KillAll(node);
        blocker->color = {0, 0, 0, 0};
        FadeTo(blocker, 0.35, 0.5).Delay(1.5).Real();
    }
};
COMPONENT(TutorialBlockerFade)

bool TutorialUIElement::ShowCurtain() {
    const bool wasHidden = !curtains.back()->ActiveSelf();
    FadeHud(0);
    for (Node* curtain : curtains) {
        curtain->box->size.x = -Drawn();  // it reaches the screen's edge, also when the window is resized
        if (wasHidden) curtain->position.x = curtain->scale.x * Withdrawn();
        curtain->SetActive(true);
        if (wasHidden || std::abs(curtain->position.x) != Drawn()) Slide(curtain, Drawn());
    }
    return wasHidden;
}

void TutorialUIElement::HideCurtain() {
    FadeHud(1);
    for (Node* curtain : curtains)
        if (curtain->ActiveSelf()) Slide(curtain, Withdrawn()).OnEnd([curtain] { curtain->SetActive(false); });
}

void TutorialUIElement::HideCurtainWithoutTween() {
    FadeHud(1);
    for (Node* curtain : curtains) {
        Tweens::KillAll(curtain);
        curtain->SetActive(false);
    }
}

// Between the curtains there is only the scene, and the bar of a boss who speaks.
void TutorialUIElement::FadeHud(double alpha) {
    constexpr char kId[] = "TutorialUIElement::FadeHud";
    Tweens::Kill(kId);
    for (Group* group : hud) FadeTo(group, alpha, 0.4).Real().Id(kId);
}

void TutorialUIElement::FadeOut() {
    Tweens::KillAll(fadeImage->node);
    fadeImage->node->SetActive(true);
    FadeTo(fadeImage, 0, kFadeSeconds).Curve(Ease::Linear).OnEnd([this] { fadeImage->node->SetActive(false); });
}

void TutorialUIElement::FadeIn() {
    Tweens::KillAll(fadeImage->node);
    fadeImage->node->SetActive(true);
    FadeTo(fadeImage, 1, kFadeSeconds).Curve(Ease::Linear);
}

void TutorialUIElement::ShowPicture(int step) {
    for (size_t i = 0; i < std::size(kPictured); i++) {
        Tweens::KillAll(pictures.at(i)->node);
        FadeTo(pictures.at(i), kPictured[i] == step ? 1 : 0, 0.5).Real();
    }
}

void TutorialUIElement::ShowLesson(const std::string& text, Vec2 dragFrom) {
    constexpr Vec2 kDrag{67.5, -10};  // the skill stands close to the screen's edge
    guideText->text = text;
    guideTextRect->SetActive(true);
    iconHand->SetActive(true);
    const auto drag = [this, dragFrom, kDrag](double share) {
        iconHand->Get<GuideHand>()->PointAt(dragFrom + kDrag * share);
    };
    drag(0);
    Sequence(iconHand).Then(Progress(iconHand, 1, drag).Curve(Ease::InSine)).Wait(0.5).Loop().Real();
}

void TutorialUIElement::HideLesson() {
    Tweens::KillAll(iconHand);
    iconHand->SetActive(false);
    guideTextRect->SetActive(false);
}
