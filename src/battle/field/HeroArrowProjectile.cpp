#include "battle/field/HeroArrowProjectile.h"

#include "battle/field/Motion.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(HeroArrowProjectile)

static constexpr double kArrowSpeed = 35, kChainSpeed = 20, kGuidedSpeed = 30;
static constexpr double kCurlShare = 0.4, kCurlDegrees = 500;  // of the speed; a second

void HeroArrowProjectile::ResetData() {
    Projectile::ResetData();
    _type = Flight::Straight;
    hitFxName.clear();
    if (goSprite) goSprite->SetActive(true);
    if (goLaser) goLaser->SetActive(false);
    if (goGuid) goGuid->SetActive(false);
    if (goChain) goChain->SetActive(false);
}

void HeroArrowProjectile::InitArrow(Entity* entity, HitPtr hitInfo, double rotateAngle, std::string_view fxHitName,
                                    double arrowSpeed) {
    node->scale = {1, 1, 1};
    Launch(entity, std::move(hitInfo), rotateAngle);
    speed = arrowSpeed == -1 ? kArrowSpeed : arrowSpeed;
    hitFxName = fxHitName;
}

void HeroArrowProjectile::InitChain(Entity* entity, HitPtr hitInfo, double rotateAngle) {
    Launch(entity, std::move(hitInfo), rotateAngle);
    if (goSprite) goSprite->SetActive(false);
    if (goChain) goChain->SetActive(true);
    speed = kChainSpeed;
    _isSpear = true;
}

void HeroArrowProjectile::InitGuidShot(Entity* entity, HitPtr hitInfo, Vec3 endPos, double delay, bool endTarget) {
    Launch(entity, std::move(hitInfo), Random::Below(0, 360));
    speed = kGuidedSpeed;
    _homingAngle = kCurlDegrees;
    _type = Flight::Curling;
    _endTarget = endPos;
    After(delay == -1 ? Random::Real(0.2, 0.4) : delay, [=, this] { Release(endTarget); }).For(this);
}

void HeroArrowProjectile::Release(bool aims) {
    if (aims) TurnTowards(*node, _endTarget);
    _type = Flight::Released;
}

void HeroArrowProjectile::UpdateMove() {
    if (_type == Flight::Straight) return Projectile::UpdateMove();
    if (_type == Flight::Released) return MoveAhead(*node, kGuidedSpeed * Clock::gameFrame);
    MoveAhead(*node, speed * kCurlShare * Clock::gameFrame);
    TurnTowards(*node, _endTarget, _homingAngle * Clock::gameFrame);
    if (Distance(node->WorldPosition(), _endTarget) < 0.55) Release(false);
}
