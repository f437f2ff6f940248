// A shot that flies ahead until it hits or leaves the field. It moves in physics steps, so that at no game speed it can
// jump over a unit.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "battle/field/AtkColl.h"
#include "battle/hits/HitInfo.h"
#include "engine/scene/Scene.h"
#include "engine/world/Visual.h"

class Projectile : public Component {
public:
    void Init(Entity* entity, const Entity* target);  // from where it has been put; deals the attacker's hit
    void SetCCData(CCData ccData) { _ccData = std::move(ccData); }
    void Attack(Entity& unit);
    void RemoveObject();

    void Created() override;
    void PhysicsStep() override;

    double speed = 10;
    std::string hitFxName;
    AtkColl* atkColl{};
    Optional<Trail> trail;
    SCENE(Component, speed, hitFxName, atkColl, trail)

    // ---- Of this flight
    bool _isSpear = false;  // it flies on after a hit
    std::string touchSound;

protected:
    virtual void ResetData();
    virtual void UpdateMove();
    void Launch(Entity* entity, HitPtr hitInfo, double angle);

private:
    std::optional<CCData> _ccData;
    Ref<Entity> _entity;
    HitPtr _hitInfo;
    std::vector<Ref<Entity>> _hitEntityList;
    bool _isEnd = false;
};
