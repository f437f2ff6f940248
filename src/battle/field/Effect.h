// The base of pooled effects that act, and how they are put on the field.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "battle/field/AtkColl.h"
#include "battle/field/Flourishes.h"
#include "battle/hits/HitInfo.h"
#include "engine/scene/Scene.h"

struct Placing {
    Vec3 at;  // in the world
    double turn = 0;
    double scale = 1;
    Node* parent = nullptr;  // which carries it along
};

Node* ShowEffect(std::string_view name, const Placing& placing);  // null: there is no such effect

// Shows it, and calls `Init` of its component.
template <class T, class... Args>
T* StartEffect(std::string_view name, const Placing& placing, Args&&... args) {
    Node* shown = ShowEffect(name, placing);
    T* effect = shown ? shown->Get<T>() : nullptr;
    if (effect) effect->Init(std::forward<Args>(args)...);
    return effect;
}

class Effect : public Component {
public:
    Vec3 Place() const { return node->WorldPosition(); }
    void Return();  // to the pool that it came from

protected:
    // Steps in game time. Those still to come are dropped when it returns.
    void Later(double seconds, std::function<void()> step);
    void Repeat(int times, double gap, const std::function<void(int i)>& step);  // at i times `gap`
    void ReturnAfter(double seconds);

    void LastFor(double seconds);  // tells its lasting looks when to end

    OptionalList<Flash> lasting;
    OptionalList<Particles> stream;
    SCENE(Component, lasting, stream)
};

// Acts on the opponents inside its triggers: one circle, or several that make up a beam or a cone.
class AreaEffect : public Effect {
protected:
    void Bind(Entity* owner, HitPtr hit);
    std::vector<Entity*> Inside() const;  // the living, each once
    void StrikeInside() const;
    void Pull(Entity& unit, double speed) const;  // towards its middle, for this frame

    std::vector<AtkColl*> atkColl;
    SCENE(Effect, atkColl)

    Ref<Entity> _entity;
    HitPtr _hitInfo;
};
