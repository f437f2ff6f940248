// Effects of a third of a second around the hero: two of relics, and the greatsword's Maelstrom.
#pragma once

#include "battle/field/Effect.h"

// Stuns everybody around, and hurts nobody.
class FX_AroundStun : public AreaEffect {
public:
    void Init(Entity* owner);
};

// Pulls everybody in.
class FX_Bring : public AreaEffect {
public:
    void Init(Entity* owner, HitPtr hit = nullptr);
    void EveryFrame() override;

protected:
    double moveSpeed = 14;
    SCENE(AreaEffect, moveSpeed)
};

// Pulls everybody in, and strikes each once.
class FX_Skill_3 : public FX_Bring {
public:
    void Init(Entity* owner, double size, HitPtr hit);
    void EveryFrame() override;

private:
    std::vector<Ref<Entity>> _hitEntityList;
};
