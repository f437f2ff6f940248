// A hovering turret of the bow's skills: picks an enemy that no other turret has and showers it with arrows.
#pragma once

#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Entity;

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
