// The registry of all units on the field: updates them each physics step and finds their targets.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "rules/BattleTypes.h"

class Entity;
class HeroEntity;

ENUM(eTargetFindType, Near, Radnom)

class ZTEntity : public Component {
public:
    using Team = std::vector<Ref<Entity>>;  // in the order in which they joined

    inline static Ref<ZTEntity> ins;

    static HeroEntity* GetHeroEntity();                              // null while there is no battle
    static bool LockEntities() { return ins && ins->lockEntities; }  // a dialogue holds all units
    static bool Suspended();                                         // by a rebirth or a rush: nobody acts or is hurt

    void PushEntity(Entity* entity);
    void PopEntity(Entity* entity);
    void EnemyAllKill();

    // ---- Targets, among the opponents of `entity`; null: there is none
    Entity* GetTarget(const Entity* entity, std::optional<Vec2> from = {},  // unless given: from that unit
                      eTargetFindType targetFindType = eTargetFindType::Near, float distanceLimit = -1,
                      std::span<const Ref<Entity>> exceptEntity = {}) const;
    Entity* GetRandomTarget(const Entity* entity, std::span<const Ref<Entity>> exceptEntity = {}) const;
    std::vector<Entity*> GetTargetsInRange(Vec2 from, float range) const;  // living enemies

    void Created() override;
    void Destroyed() override;
    void PhysicsStep() override;

    Team _myTeamList, _enemyTeamList;

private:
    Team& TeamOf(const Entity& entity);
    const Team& OpponentsOf(const Entity& entity) const;
    Routine Sweep();
    void Lock(bool on);

    Optional<HeroEntity> hero;
    SCENE(Component, hero)

    bool lockEntities = false;
};

// Of equally near ones the first. `distanceLimit` -1: none.
Entity* NearestLiving(std::span<const Ref<Entity>> units, Vec2 from, float distanceLimit = -1,
                      std::span<const Ref<Entity>> except = {});
