// Effects that are ready for use, though no skill starts them today.
#pragma once

#include "battle/field/TickingArea.h"
#include "battle/field/ZTPool.h"
#include "engine/scene/Routine.h"
#include "stage/hud/DropGold.h"

// A zone that slows for three seconds, and goes on striking whoever has once been in it.
class AroundShot : public TickingArea {
public:
    void Init(Entity* entity, HitPtr hitInfo);
    void EveryFrame() override;

private:
    void Hold(Entity& unit, bool entering) override;
    void Release(Entity& unit) override;

    bool running = false;
};

// A formation of shooters that trails behind the hero.
class ArrowSummonSkill : public Component {
public:
    void Shown() override;
    void EveryFrame() override;

private:
    struct Member {
        Vec3 home, goal{};  // in the formation; in the world
        double rest = 0;    // seconds until it takes a new goal
    };
    Routine ShowShooter(Node* shooter, double delay);

    std::vector<Node*> roots, shooters;
    SCENE(Component, roots, shooters)

    std::vector<Member> members;  // by root
};

// A hovering turret of the bow's skills: picks an enemy that no other turret has and showers it with arrows.
class ArrowShooter : public Component {
public:
    void Shown() override;
    void Hidden() override;
    void EveryFrame() override;

    std::vector<Node*> circles;  // light up one after the other before it shoots
    SCENE(Component, circles)

private:
    inline static std::vector<Ref<Entity>> targetList;  // of all turrets

    Routine WarmUp();
    void Hover();
    void ChooseTarget(const Entity& hero);
    void DropTarget();
    void Fire(Entity& hero) const;

    Ref<Entity> target;
    double degree = 0, frame = 0;
    bool shoot = false;
};

// A picture that flies straight on.
class Arrow : public Component {
public:
    void EveryFrame() override;

    double speed = 0, rotAngle = 0;
    SCENE(Component, speed, rotAngle)
};

class FX_NovaFreeze : public Effect {
public:
    void Init(Entity* owner, HitPtr hit);
};

class FX_WaveSlash : public Effect {
public:
    void Init(Entity* owner, HitPtr hit);
};

class FX_PoisonRain : public Component {
public:
    void Init(Entity*, HitPtr);
};

// Flies into the hero's tab.
class DropSkillStone : public DropGold {
    Node* Counter() const override;
    void PulseCounter() const override;
};

// A second pool, with the items that its template lists.
class FXPool : public ScenePool<FXPool> {};
