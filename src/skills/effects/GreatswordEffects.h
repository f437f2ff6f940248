// What the greatsword's card variants put on the field.
#pragma once

#include <functional>

#include "battle/field/UnitEffects.h"

// Blazing Wake: flames around the hero.
class warrior_skill_1 : public Effect {
public:
    void Init(Entity* owner, HitPtr hit, float skillDuration, float attackDuration, std::function<void()> onKill);

private:
    ColliderAttack* collAtk{};
    SCENE(Effect, collAtk)
};

// A crescent that flies ahead and cuts all that it passes.
class warrior_skill_2 : public SlashFx {
public:
    void Init(Entity* owner, HitPtr hit) override;
    void EveryFrame() override;

private:
    double speed = 12;
    SCENE(SlashFx, speed)
};

// Iron Maelstrom: a ward around the hero, which ends in a blast. The end of one ends the protection of all.
class warrior_skill_3 : public Effect {
public:
    void Init(Entity* owner, HitPtr hit, float duration);

private:
    void Burst(Entity& owner, HitPtr hit);
};

// The call for the flying swords, which shows one for each that will come.
class FX_Skill_4_Cast : public Component {
public:
    void Shown() override;

private:
    Particles* sword{};
    SCENE(Component, sword)
};
