// A monster: hunts the nearest unit of the player's side, strikes it when it is within reach, and pays when it dies.
#pragma once

#include <string>

#include "battle/units/Entity.h"

class Projectile;

class Enemy : public Entity {
public:
    int Id() const { return enemyId; }
    void SetStoneTarget(Entity* stone);  // it attacks this one and hunts no more
    void Weaken();  // its attack, by the player's bonuses against monsters or bosses; each entrance does it once

    void Shown() override;
    void Hidden() override;  // its death listeners stay: each takes itself off
    void ResetEntity() override;
    void EntityUpdate() override;
    void Attack() override;
    bool BeHit(HitInfo& hit) override;
    void Death(bool force) override;  // a forced one is told to the listeners too, but pays nothing

    inline static Notice<Enemy&> OnShown, OnHidden;  // one has come onto the field, or is gone from it

    int enemyId = 0;
    bool attackProjectile = false;
    std::string projectileName;
    Optional<Node> projectilePos;  // where it starts; else at the monster's feet
    std::string attackSoundName, attackProjectileHitSoundName;
    SCENE(Entity, enemyId, attackProjectile, projectileName, projectilePos, attackSoundName,
          attackProjectileHitSoundName)

protected:
    void UpdateMove() override;
    Vec3 Muzzle() const;
    Projectile* Shoot();

private:
    void Enter();
    void OnAtkCollTriggerEnter(Entity&) override { _atkCollTarget = GetTargetAtkColl(); }
    void OnAtkCollTriggerExit(Entity&) override { _atkCollTarget = GetTargetAtkColl(); }
    void UpdateTarget() override;

    // ---- What its death pays, in the stage that it belongs to (stage/loop/EnemyRewards.cpp)
    void OnNormalEnemyDead();
    void OnWaveEnemyDead();
    void OnBossDead();
    void OnWaveBossDead();

    Ref<Entity> _atkCollTarget;
    bool _isStoneTarget = false;
};
