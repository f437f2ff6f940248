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

// A balloon moves into the room that the HUD leaves, but it stays above its speaker. Below the HUD's bars it stays even
// if it then touches his head.
static Vec2 OutOfTheHudsWay(Vec2 place, double halfWidth, double overhang) {
    const Camera* camera = Camera::Main();
    if (!camera || !StageOnField::current) return place;
    const Rect room = StageOnField::current->Room();
    const Vec2 low = camera->ToWorld(Screen::FromCanvas({room.x, room.y}));
    const Vec2 high = camera->ToWorld(Screen::FromCanvas({room.x + room.width, room.y + room.height}));
    const double middle = (low.x + high.x) / 2, reach = std::max((high.x - low.x) / 2 - halfWidth, 0.0);
    const double wanted = std::clamp(place.x, middle - reach, middle + reach);
    return {std::clamp(wanted, place.x - halfWidth, place.x + halfWidth), std::min(place.y, high.y - overhang)};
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
    const Vec3 place = Vec3(follower->Drawn().at) + transformModifier;
    const double overhang = (textMesh->node->position.y + lineHeight) * node->scale.y;
    node->SetWorldPosition({OutOfTheHudsWay(place, width / 2 * node->scale.x, overhang), place.z});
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
