#include "progression/tutorial/SpeechBubble.h"

#include "battle/field/ZTObjectPool.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Visual.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"

COMPONENT(SpeechBubble)

static bool IsWatched() {
    const ZTGame* game = ZTGame::ins.Get();
    return !PopupManager::IsAnyOpened() && (!game || game->_isPlaying || game->_stageType == eStageType::Tutorial);
}

void SpeechBubble::Show(std::string text, float duration, float scale) {
    OnClose = nullptr;
    textMesh->text = std::move(text);
    node->scale = {};
    node->SetActive(true);
    ScaleTo(node, scale, 0.1).Curve(Ease::OutBack);
    StopRoutines();
    CountDown(duration);
}

void SpeechBubble::Hide() { ZTObjectPool::PushToPool(node); }

void SpeechBubble::AfterFrame() {
    if (follower) node->SetWorldPosition(Vec3(follower->Drawn().at) + transformModifier);
}

Routine SpeechBubble::CountDown(double seconds) {
    while (seconds >= 0) {
        if (IsWatched()) seconds -= Clock::kStep;
        co_await NextStep;
    }
    Hide();
    if (OnClose) std::exchange(OnClose, nullptr)();
}
