// What the staff's skills put on the field.
#pragma once

#include "battle/field/TickingArea.h"
#include "engine/scene/Routine.h"

class ColliderAttack;

// One stroke of lightning. Only so many are drawn at a time.
class FX_Thunder : public Effect {
public:
    void Init();
    Routine StrikeAround(Ref<Entity> owner, HitPtr fieldHit);  // the last stroke of a Tempest
    void Hidden() override;

private:
    inline static int _fxCreateCnt = 0;

    Node* fx{};
    Optional<AtkColl> atkColl;
    SCENE(Effect, fx, atkColl)

    bool counted = false;
};

// Thunderhead and Tempest: a field in which lightning strikes everybody.
class FX_Thunders : public TickingArea {
public:
    void Init(Entity* owner, HitPtr hit);
    void EveryFrame() override { Tick(); }

private:
    void Hold(Entity& unit, bool entering) override;
    void Release(Entity& unit) override;
    void Strike(Entity& unit) override;
    void RemoveObject();
};

// Meteor and Falling Sun.
class FX_Meteor : public Effect {
public:
    void Init(Entity* owner, HitPtr hit, bool withoutGround);

private:
    void Impact(Entity& owner, HitPtr hit, bool withoutGround);

    Node *tsStartPos{}, *goProjectile{}, *goExplo{};
    Optional<Node> goRainMeteor;  // the burning ground
    SCENE(Effect, tsStartPos, goProjectile, goExplo, goRainMeteor)
};

// Winter Orb: drifts ahead and throws rings of shards.
class FX_FrozenOrb : public Effect {
public:
    void Init(Entity* owner, HitPtr hit);
    void EveryFrame() override;

private:
    void ThrowRing(double second, int shards, double gap);
    void Shatter();

    Ref<Entity> _entity;
    HitPtr _hitInfo;
};

// Blizzard.
class wizard_skill_4 : public Effect {
public:
    void Init(Entity* owner, HitPtr hit);

private:
    ColliderAttack* collAtk{};
    SCENE(Effect, collAtk)
};
