// The shots of the player's side. Take one from the pool, place it, start it in one of three ways, and only then change
// its speed or let it pierce.
#pragma once

#include <string_view>

#include "battle/field/Projectile.h"

class HeroArrowProjectile : public Projectile {
public:
    void InitArrow(Entity* entity, HitPtr hitInfo, double rotateAngle, std::string_view fxHitName = "",
                   double arrowSpeed = -1);
    void InitChain(Entity* entity, HitPtr hitInfo, double rotateAngle);  // pierces
    // Sets off any way and curls towards `endPos`. After `delay` (-1: a random one) it flies straight on; with
    // `endTarget` it first turns to face that point.
    void InitGuidShot(Entity* entity, HitPtr hitInfo, Vec3 endPos, double delay = -1, bool endTarget = true);

    Optional<Node> goLaser, goGuid, goSprite, goChain;
    SCENE(Projectile, goLaser, goGuid, goSprite, goChain)

    double _homingAngle = 0;  // degrees a second by which a guided shot turns

private:
    enum class Flight { Straight, Curling, Released };

    void ResetData() override;
    void UpdateMove() override;
    void Release(bool aims);

    Flight _type = Flight::Straight;
    Vec3 _endTarget;
};
