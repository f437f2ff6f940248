#include "battle/field/SpeechBubble.h"

#include <algorithm>

#include "battle/field/StageOnField.h"
#include "battle/field/ZTObjectPool.h"
#include "engine/canvas/Theme.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Camera.h"
#include "engine/world/Visual.h"
#include "ui/stack/PopupManager.h"

COMPONENT(SpeechBubble)

static bool IsWatched() {
    const StageOnField* stage = StageOnField::current;
    return !PopupManager::IsAnyOpened() && (!stage || stage->IsPlaying() || stage->Type() == eStageType::Tutorial);
}

static std::string WithPlainApostrophes(std::string text) {
    constexpr std::string_view kCurly = "\u2019";
    for (size_t at; (at = text.find(kCurly)) != text.npos;) text.replace(at, kCurly.size(), "'");
    return text;
}

static double WidthOf(const Label& line) {
    const TextStyle& letters = Theme::Text(line.style);
    return line.height * TextLayout::Measure(line.text, letters).x / TextLayout::Measure("", letters).y;
}

// The HUD has its buttons at both sides of the screen, above the field. So far a balloon moves towards the middle, but
// it stays above its speaker.
static double OutOfTheHudsWay(double x, double halfWidth) {
    constexpr double kHudsSide = 330;  // units of the canvas
    const Camera* camera = Camera::Main();
    if (!camera) return x;
    const Rect view = camera->View();
    const double reach = view.width * (0.5 - kHudsSide * Screen::PixelsPerUnit() / Screen::Pixels().x) - halfWidth;
    const double middle = view.Center().x,
                 wanted = std::clamp(x, middle - std::max(reach, 0.0), middle + std::max(reach, 0.0));
    return std::clamp(wanted, x - halfWidth, x + halfWidth);
}

// Its bars lie along the upper edge. A balloon stays below them, even if it then touches its speaker's head.
static double BelowTheHudsBars(double y, double overhang) {
    constexpr double kHudsBars = 104;  // units of the canvas
    const Camera* camera = Camera::Main();
    if (!camera) return y;
    const Rect view = camera->View();
    const double bars = view.height * kHudsBars * Screen::PixelsPerUnit() / Screen::Pixels().y;
    return std::min(y, view.y + view.height - bars - overhang);
}

void SpeechBubble::Created() { lineHeight = textMesh->height; }

void SpeechBubble::Show(std::string text, float duration, float scale, bool waitsForReader) {
    constexpr double kWidest = 7.5;  // units of the world; a longer line is written smaller
    OnClose = nullptr;
    node->scale = {};
    node->SetActive(true);
    textMesh->text = WithPlainApostrophes(std::move(text));
    textMesh->height = lineHeight;
    width = WidthOf(*textMesh);
    if (width > kWidest) textMesh->height *= kWidest / std::exchange(width, kWidest);
    ScaleTo(node, scale, 0.1).Curve(Ease::OutBack);
    StopRoutines();
    CountDown(duration, waitsForReader);
}

void SpeechBubble::Hide() { ZTObjectPool::PushToPool(node); }

void SpeechBubble::AfterFrame() {
    if (!follower) return;
    Vec3 place = Vec3(follower->Drawn().at) + transformModifier;
    place.x = OutOfTheHudsWay(place.x, width / 2 * node->scale.x);
    place.y = BelowTheHudsBars(place.y, (textMesh->node->position.y + lineHeight) * node->scale.y);
    node->SetWorldPosition(place);
}

Routine SpeechBubble::CountDown(double seconds, bool waitsForReader) {
    if (!waitsForReader) co_await RealSeconds(seconds);
    else
        while (seconds >= 0) {
            if (IsWatched()) seconds -= Clock::kStep;
            co_await NextStep;
        }
    Hide();
    if (OnClose) std::exchange(OnClose, nullptr)();
}
