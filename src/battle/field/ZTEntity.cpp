#include "battle/field/ZTEntity.h"

#include <algorithm>

#include "battle/field/StageOnField.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/Lists.h"
#include "data/GameHost.h"
#include "engine/base/Random.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"

COMPONENT(ZTEntity)

static bool IsAmong(const Ref<Entity>& unit, std::span<const Ref<Entity>> units) {
    return std::ranges::find(units, unit) != units.end();
}

Entity* NearestLiving(std::span<const Ref<Entity>> units, Vec2 from, float distanceLimit,
                      std::span<const Ref<Entity>> except) {
    Entity* nearest = nullptr;
    double least = 9999;
    for (const auto& unit : units) {
        if (!unit || unit->IsDeath() || IsAmong(unit, except)) continue;
        const double distance = Distance(from, unit->GetPosition());
        if (distance >= least || (distanceLimit != -1 && distance > distanceLimit)) continue;
        nearest = unit.Get();
        least = distance;
    }
    return nearest;
}

HeroEntity* ZTEntity::GetHeroEntity() { return ins ? ins->hero.Get() : nullptr; }

bool ZTEntity::Suspended() { return StageOnField::current && StageOnField::current->IsFlying(); }

void ZTEntity::Created() {
    using enum GameEventManager::WorldEvent;
    ins = this;
    Loop::SetFrameRate(60);
    Sweep();
    WhenInitialized(this, [this] {
        GameEventManager::RegisterEventHandler(UpdateLock, this, [this](auto&) { Lock(true); });
        GameEventManager::RegisterEventHandler(UpdateUnlock, this, [this](auto&) { Lock(false); });
    });
}

// The battle may end in the slow motion of a death.
void ZTEntity::Destroyed() { TimeScale::Set(1); }

// By position, since units join and leave meanwhile.
void ZTEntity::PhysicsStep() {
    if (!GameHost::Initialized) return;
    for (const Team* team : {&_myTeamList, &_enemyTeamList})
        for (size_t i = 0; i < team->size(); i++)
            if (Entity* unit = (*team)[i].Get(); unit && unit->node->Active())
                Faults::Guard(unit->node->name, "EntityUpdate", [unit] { unit->EntityUpdate(); });
}

Routine ZTEntity::Sweep() {
    while (true) {
        std::erase_if(_enemyTeamList, [](const auto& unit) { return !unit || !unit->node->Active(); });
        co_await Seconds(2);
    }
}

void ZTEntity::Lock(bool on) {
    lockEntities = on;
    for (const Team* team : {&_myTeamList, &_enemyTeamList})
        for (const auto& unit : *team)
            if (unit) unit->_updateLock = on;
}

ZTEntity::Team& ZTEntity::TeamOf(const Entity& entity) {
    return entity.teamType == eTeamType::My ? _myTeamList : _enemyTeamList;
}

const ZTEntity::Team& ZTEntity::OpponentsOf(const Entity& entity) const {
    return entity.teamType == eTeamType::My ? _enemyTeamList : _myTeamList;
}

void ZTEntity::PushEntity(Entity* entity) {
    if (entity->unitType != eUnitType::Clone) AddUnique(TeamOf(*entity), Ref(entity));
}

void ZTEntity::PopEntity(Entity* entity) { std::erase(TeamOf(*entity), Ref(entity)); }

void ZTEntity::EnemyAllKill() {
    for (const auto& unit : Team(_enemyTeamList))
        if (unit) unit->ForceDeath();
    _enemyTeamList.clear();
}

Entity* ZTEntity::GetTarget(const Entity* entity, std::optional<Vec2> from, eTargetFindType targetFindType,
                            float distanceLimit, std::span<const Ref<Entity>> exceptEntity) const {
    if (targetFindType == eTargetFindType::Radnom) return GetRandomTarget(entity, exceptEntity);
    return NearestLiving(OpponentsOf(*entity), from ? *from : Vec2(entity->GetPosition()), distanceLimit, exceptEntity);
}

Entity* ZTEntity::GetRandomTarget(const Entity* entity, std::span<const Ref<Entity>> exceptEntity) const {
    const Team& opponents = OpponentsOf(*entity);
    const auto allowed = [&](const Ref<Entity>& unit) { return !IsAmong(unit, exceptEntity); };
    int skip = Random::Below(0, int(std::ranges::count_if(opponents, allowed)));
    for (const auto& unit : opponents)
        if (allowed(unit) && skip-- == 0) return unit.Get();
    return nullptr;
}

std::vector<Entity*> ZTEntity::GetTargetsInRange(Vec2 from, float range) const {
    std::vector<Entity*> found;
    for (const auto& unit : _enemyTeamList)
        if (unit && !unit->IsDeath() && Distance(from, unit->GetPosition()) <= range) found.push_back(unit.Get());
    return found;
}
