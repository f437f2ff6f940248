#include "battle/field/SpeechBubble.h"

#include "battle/field/StageOnField.h"
#include "battle/field/ZTObjectPool.h"
#include "engine/canvas/Theme.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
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

// A line that is too long for the widest balloon is written smaller.
static double FittingHeight(const Label& line, double usual) {
    constexpr double kWidest = 7.5;  // units of the world
    const TextStyle& letters = Theme::Text(line.style);
    const double width = usual * TextLayout::Measure(line.text, letters).x / TextLayout::Measure("", letters).y;
    return width > kWidest ? usual * kWidest / width : usual;
}

void SpeechBubble::Created() { lineHeight = textMesh->height; }

void SpeechBubble::Show(std::string text, float duration, float scale, bool waitsForReader) {
    OnClose = nullptr;
    node->scale = {};
    node->SetActive(true);
    textMesh->text = WithPlainApostrophes(std::move(text));
    textMesh->height = FittingHeight(*textMesh, lineHeight);
    ScaleTo(node, scale, 0.1).Curve(Ease::OutBack);
    StopRoutines();
    CountDown(duration, waitsForReader);
}

void SpeechBubble::Hide() { ZTObjectPool::PushToPool(node); }

void SpeechBubble::AfterFrame() {
    if (follower) node->SetWorldPosition(Vec3(follower->Drawn().at) + transformModifier);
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
