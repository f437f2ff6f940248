// An attack on an area: strikes everybody inside its trigger once, or again and again. Its maker places it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/hits/HitInfo.h"
#include "engine/scene/Scene.h"

class AtkColl;

struct AreaRule {
    float collSize = -1;  // the radius; -1: as it is
    bool update = false;  // goes on until it is removed; else it strikes once, a moment after its start
    float duration = -1;  // going on: seconds after which a unit is struck again; -1: never
    float seconds = -1;   // going on: after which it is removed; -1: when its maker says
    std::string hitFxName{};
    bool notRemove = false;  // stays after its one strike
    std::function<void()> callBackKill{};
};

class ColliderAttack : public Component {
public:
    static ColliderAttack* CreateCollider(Entity* entity, HitPtr hitInfo, AreaRule rule);  // from the pool
    static ColliderAttack* CreateColliderAt(Vec3 place, Entity* entity, HitPtr hitInfo, AreaRule rule);
    void Attack(Entity* entity, HitPtr hitInfo, AreaRule rule);
    void SetParentColl(Node* parent);
    void RemoveCollider();

    void EveryFrame() override;

    AtkColl* atkColl{};
    SCENE(Component, atkColl)

private:
    Entity* NextVictim();
    void StrikeOnce();

    HitPtr _hitInfo;
    AreaRule rule;
    std::vector<Ref<Entity>> _listEntity;  // already struck
};
