// How units touch: the attack triggers of one side meet the hit boxes of the other, and nothing else.
#pragma once

#include <vector>

#include "engine/world/Physics.h"
#include "rules/BattleTypes.h"

class Entity;

// Where a unit can be hit.
class HitColl : public Circle {
public:
    static constexpr int kMyLayer = 9, kEnemyLayer = 10;
    static Entity* UnitOf(const Circle& circle);  // null: it is no hit box

    void Shown() override;

    Entity* _entity = nullptr;  // of its parent, unless set
};

// Knows the units that are inside it.
class AtkColl : public Circle {
public:
    static constexpr int kEnemyLayer = 11, kMyLayer = 12;

    // Both show it with an empty list: who is inside already is listed only after entering again.
    void Init(eTeamType teamType);
    void Init(Entity* owner);
    void SetCollSize(double size) { radius = size; }

    const std::vector<Ref<Entity>>& GetEntityList() const { return _entityList; }
    bool IsEntityExist() const { return !_entityList.empty(); }
    bool IsContainsEntity(const Entity* unit) const;
    Entity* GetNearTarget(const Entity* me) const;  // living
    void PushEntity(Entity* unit);
    void PopEntity(const Entity* unit);
    void ClearEntityList() { _entityList.clear(); }

    void Created() override;

    Notice<Entity&> OnUnitEnter, OnUnitExit;
    Notice<Node&, Entity*> OnObjectEnter;  // also for what is no unit

private:
    void Enter(const Circle& other);
    void Leave(const Circle& other);

    Ref<Entity> _entity;
    std::vector<Ref<Entity>> _entityList;
};

// Keeps units out, and ends the forced move of one that runs into it.
class Wall : public Circle {
public:
    static constexpr int kLayer = 13;
    void Created() override;
};
