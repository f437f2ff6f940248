// The effect objects that units and hits start.
#pragma once

#include <vector>

#include "battle/field/Effect.h"

class ColliderAttack;

class FX_Shield : public Component {
public:
    void Init(int cnt);  // its strength, from 1

private:
    std::vector<Node*> goFx;
    SCENE(Component, goFx)
};

// A marked unit explodes as it dies.
class FX_DeathBoom : public Component {
public:
    void Init(Entity* dead, HitPtr hitInfo);
};

// "FX_RollingSlash" and "FX_RollingSpear": one blow at what stands before their owner.
class SlashFx : public Effect {
public:
    virtual void Init(Entity* entity, HitPtr hitInfo);
    void Shown() override;

protected:
    ColliderAttack* collAtk{};
    Node* blade{};
    double wobble = 0;  // degrees to either side, so that no two blows of a flurry look alike
    SCENE(Effect, collAtk, blade, wobble)
};
