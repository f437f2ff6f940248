#include "stage/hud/NextBossFX.h"

#include <array>

#include "battle/field/BezierMove.h"
#include "core/GameEventManager.h"
#include "data/GameHost.h"
#include "engine/scene/Template.h"
#include "engine/world/Visual.h"

COMPONENT(NextBossFX)

void NextBossFX::Created() {
    WhenInitialized(this, [this] {
        GameEventManager::RegisterEventHandler(GameEventManager::UIEvent::BossJump, this, [this](auto&) { Play(); });
    });
}

void NextBossFX::Play() {
    constexpr std::array kDelays = {0.02, 0.04, 0.1, 0.17, 0.3};
    fxShine->Play();
    fxGlow->Play();
    for (size_t star = 0; star < fxStars.size(); star++) {
        fxStars[star]->Stop();
        After(kDelays.at(star) + 0.62, [this, star] { Launch(star); }).Real().For(this);
    }
}

void NextBossFX::Launch(size_t star) {
    Node* flier = fxStars[star]->node;
    flier->SetWorldPosition(fxTweenStartTargets.at(star)->WorldPosition());
    fxStars[star]->Play();
    BezierMove::Fly(flier, fxTweenEndTarget->WorldPosition(), 0.6).Curve(Ease::OutCirc).Real();
}
