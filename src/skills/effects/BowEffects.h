// What the bow's skills put on the field, besides arrows.
#pragma once

#include "battle/field/Effect.h"

// Sunbeam Volley: one beam.
class archer_skill_1 : public AreaEffect {
public:
    void Init(Entity* entity, HitPtr hitInfo);
};

// The flash of a Power Shot. That of a Comet Shot is started, and leaves a trail that explodes.
class FX_ChargeShot : public AreaEffect {
public:
    void Init(Entity* owner, HitPtr hit);
    void Shown() override;

private:
    std::vector<Node*> goFx;  // plain, card
    SCENE(AreaEffect, goFx)
};

// Arrow Storm: gathers for a second, then rages before the hero, whom it frees at its end.
class FX_ArcherSkill4 : public AreaEffect {
public:
    void Init(Entity* owner, HitPtr hit, double rotate);

private:
    Node* tsFire{};
    SCENE(AreaEffect, tsFire)
};

// Star Rain: one spot.
class archer_skill_4 : public Effect {
public:
    void Init(Entity* entity, float size, HitPtr hitInfo, float attackDelay);

private:
    std::vector<Node*> goFx;  // decorations, of which some are shown
    Node* tsGround{};
    SCENE(Effect, goFx, tsGround)
};
