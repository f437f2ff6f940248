// Circles that touch circles: no forces, no queries.
#pragma once

#include "engine/base/Notice.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

// Follows its node's place; its radius grows with the node's scale.
class Circle : public Component {
public:
    double radius = 0.5;
    Vec2 offset;
    int layer = 0;
    bool solid = false;  // others of a meeting layer are pushed out of it, with the `MovesInSteps` that carries them

    // Told in the physics step in which the two begin or cease to touch. Hiding or disabling either one ends the touch
    // in the next step, destroying it at once; one that appears is told of all that is already inside.
    Notice<Circle&> onEnter, onLeave;

    Vec2 Center() const;
    double WorldRadius() const;
    const std::vector<Circle*>& Touching() const { return touching; }
    void Forget();  // empties the list without notices: who is inside now is not told again

    void Shown() override;
    void Hidden() override;
    void Destroyed() override;
    SCENE(Component, radius, offset, layer, solid)

private:
    friend struct PhysicsWorld;
    std::vector<Circle*> touching, forgotten;
    Vec2 center;  // in this step
    double reach = 0;
    bool present = false;
};

// On a node that physics steps move: drawing places it between its last two positions, or slow motion stutters. A
// camera that follows it adds the node's `lag`.
class MovesInSteps : public Component {
public:
    void Shown() override;
    void Hidden() override;
    SCENE(Component)

private:
    friend struct PhysicsWorld;
    Vec2 before;
};

namespace Physics {
void Meet(int layer, int other);  // circles of these two layers notice each other
void BeginStep();                 // before anything moves
void Step();                      // after it: tells who touches
void EndSteps(double share);      // of the next step that has already passed
}  // namespace Physics
