// What the dagger's skills put on the field.
#pragma once

#include "battle/field/Effect.h"
#include "battle/field/Ticket.h"

class ColliderAttack;
class Puppet;

inline constexpr Color kVenomNumbers{230, 128, 217};

// One stab of a Fang Flurry, roughly at that angle.
void StabWithFang(Entity& hero, HitPtr hit, Vec3 from, double angle, Node* parent = nullptr);

// "rogue_skill_1" and "rogue_skill_3": something grows, and then strikes once.
class VenomBurst : public Effect {
public:
    void Init(Entity* entity, HitPtr hitInfo);

private:
    ColliderAttack* collAtk{};
    double strikeDelay = 0;
    int fontSize = 0;  // 0: the usual
    SCENE(Effect, collAtk, strikeDelay, fontSize)
};

// Shadow Fangs: doubles of the hero that appear one after the other and stab at its target.
class RogueShadow : public Effect {
public:
    void Init(Entity* hero, HitPtr hitInfo, int shadowCnt, int shadowAttackCnt);

private:
    void Appear(Puppet* figure, int slot, int stabs);
    void RollingSpear(Puppet* figure, int stabs);
    void Stab(Puppet& figure);

    std::vector<Puppet*> figures;
    Puppet* specialFigure{};
    Node* tsCenterTarget{};  // aimed at while the hero has no target
    SCENE(Effect, figures, specialFigure, tsCenterTarget)

    Ref<Entity> _heroEntity;
    HitPtr _hitInfo;
};

// Venom Flask: in flight.
class FX_PoisonBall : public Effect {
public:
    void Init(Entity* owner, HitPtr hit, Vec3 endPos);
};

// The pool that it leaves.
class FX_PoisonBoom : public Effect {
public:
    void Init(Entity* owner, HitPtr hit);
    void RemoveObject();
    void EveryFrame() override;

private:
    void SummonRogueMonster();
    void Dry();
    void Shelter(bool inside);

    Node* goFx{};
    std::vector<Node*> goColors;  // plain, card
    SCENE(Effect, goFx, goColors)

    Ref<Entity> _entity;
    Ticket<ColliderAttack> venom;
    float size = 1;
    bool _push = false;  // the hero stands in it and has its dodge buff
};

// Nightshade: swells for a second, and bursts.
class FX_PoisonExplo : public Effect {
public:
    void Init(Entity* owner, HitPtr hit);

private:
    Node* goFxBoom{};
    SCENE(Effect, goFxBoom)
};
