// Monsters that differ from `Enemy` by more than their template.
#pragma once

#include "battle/units/Enemy.h"

// Shoots at the end of its swing even when the target has left its reach.
class EnemyProjectile : public Enemy {
public:
    void Attack() override;
};

// Sends a tornado to where its target stands.
class Enemy2 : public Enemy {
public:
    void Attack() override;
};

// Lobs a ball to where its target stands.
class Enemy9 : public Enemy {
public:
    void Attack() override;
};

// The gold dungeon's runner: it wanders about and never fights.
class EnemyGold : public Enemy {
public:
    void ResetEntity() override;
    void UpdateTargetLook(Vec3) override { Entity::UpdateTargetLook(Vec3(_randomPos)); }

private:
    void UpdateMove() override;
    void ChooseWay();

    Vec2 _randomPos;
    double secondsLeft = 0;  // on this way
};

// A figure that takes hits, but neither moves nor dies of them.
class NPCEntity : public Enemy {
public:
    bool IsDeath() const override { return deadFlag; }
    bool BeHit(HitInfo& hit) override;

    bool deadFlag = false;

private:
    void UpdateMove() override {}
};
