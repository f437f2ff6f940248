#include "stage/loop/HeroFlight.h"

#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "battle/units/HpBar.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Puppet.h"

COMPONENT(FlightEffects)
COMPONENT(HeroFlight)

static constexpr int kLastPlainVipLevel = 11;
static constexpr int kFlyingLayer = 42;  // above the scenery, the backdrop and the effects
static constexpr char kMoveId[] = "RETURN_MOVE", kSurgeId[] = "HERO_RUSH_TWEEN";

static void Restart(Node* effect) {
    effect->SetActive(false);
    effect->SetActive(true);
}

void HeroFlight::TakeOff(Kind kind) {
    const bool splendid = PlayerDataManager::GetVipLevel() > kLastPlainVipLevel;
    effects = kind == Kind::Rebirth ? goReturnFx : splendid ? goRushFx : goRushFxOld;
    effects->node->SetActive(true);
    effects->gathering->SetActive(true);

    if (hero->_ccEntity) hero->_ccEntity->AllReset();
    hero->ForceMoveEnd();
    hero->animationLock = hero->updateDirectionLock = false;
    ShowGroundParts(false);
    groundLayer = std::exchange(hero->spine->layer, kFlyingLayer);
    hero->SetDirection(1);
    hero->SetAnimation(eState::Return, false);
}

Tween& HeroFlight::Fly(double height, double distance, double seconds) {
    hero->SetDirection(distance < 0 ? -1 : 1);
    hero->spine->Stop();  // or the end of the leap, high in the air, would be blended into the lifted figure
    hero->spine->node->position = {0, height};
    hero->SetAnimation(eState::Return_Loop, true);

    effects->node->mirrored = distance < 0;
    effects->gathering->SetActive(false);
    for (Node* effect : {effects->launch, effects->wake, effects->speedLines}) {
        effect->position.y = height;
        Restart(effect);
    }
    return MoveXTo(hero->node, hero->node->position.x + distance, seconds).Id(kMoveId);
}

void HeroFlight::Surge() {
    Node* figure = hero->spine->node;
    Tweens::Kill(kSurgeId);
    Sequence(figure).Then(MoveXTo(figure, 3.5, 0.25)).Then(MoveXTo(figure, 0, 0.5)).Id(kSurgeId);
    Restart(effects->launch);
}

void HeroFlight::Land() {
    Tweens::Kill(kMoveId);
    Tweens::Kill(kSurgeId);
    hero->spine->node->position = {};
    ShowGroundParts(true);
    hero->spine->layer = groundLayer;
    hero->_state = eState::None;
    hero->SetAnimation(eState::Idle, true);
    for (Node* effect : {effects->launch, effects->wake, effects->speedLines, effects->node}) effect->SetActive(false);
    effects = nullptr;
}

void HeroFlight::AfterFrame() {
    if (!effects) return;
    node->SetWorldPosition(hero->GetPosition());
    effects->wake->position.x = hero->spine->node->position.x;
}

void HeroFlight::ShowGroundParts(bool shown) {
    for (Node* part : {hero->hpBar->node, heroRing, hero->smokeTrail}) part->SetActive(shown);
}
