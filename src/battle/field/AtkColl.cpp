/*
 * Keeps track of the units that an attack touches. Attacks and hit boxes have a layer for each
 * team, and an attack is paired with the other team's boxes; circles that enter and leave then
 * update `_entityList` and call the hooks. `Init` comes before each use, as it sets the layer and
 * empties the list of the last one.
 */
#include "battle/field/AtkColl.h"

#include "battle/field/ZTEntity.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "engine/scene/Template.h"

COMPONENT(HitColl)
COMPONENT(AtkColl)
COMPONENT(Wall)

[[maybe_unused]] static const bool layersMeet = [] {
    Physics::Meet(AtkColl::kMyLayer, HitColl::kEnemyLayer);
    Physics::Meet(AtkColl::kEnemyLayer, HitColl::kMyLayer);
    Physics::Meet(Wall::kLayer, HitColl::kMyLayer);
    Physics::Meet(Wall::kLayer, HitColl::kEnemyLayer);
    return true;
}();

// Only hit boxes lie on these layers.
Entity* HitColl::UnitOf(const Circle& circle) {
    // The cast is unchecked, so the layer has to be tested first.
    const bool isHitBox = circle.layer == kMyLayer || circle.layer == kEnemyLayer;
    return isHitBox ? static_cast<const HitColl&>(circle)._entity : nullptr;
}

void HitColl::Shown() {
    Circle::Shown();
    if (!_entity) _entity = node->Parent()->Get<Entity>();
    // Set at each showing, because the unit's team may differ from the last time.
    if (_entity) layer = _entity->teamType == eTeamType::My ? kMyLayer : kEnemyLayer;
}

void AtkColl::Created() {
    onEnter.Add(this, [this](const Circle& other) { Enter(other); });
    onLeave.Add(this, [this](const Circle& other) { Leave(other); });
}

void AtkColl::Init(eTeamType teamType) {
    _entity = nullptr;
    layer = teamType == eTeamType::My ? kMyLayer : kEnemyLayer;
    node->SetActive(true);
    ClearEntityList();
}

void AtkColl::Init(Entity* owner) {
    Init(owner->teamType);
    // This follows the other `Init`, which clears the owner.
    _entity = owner;
}

void AtkColl::Enter(const Circle& other) {
    Entity* unit = HitColl::UnitOf(other);
    if (unit && unit == _entity.Get()) return;
    // A dead unit is not listed, yet both hooks still hear of it. A circle without a unit reaches
    // `OnObjectEnter` alone, with null.
    if (unit && !unit->IsDeath()) PushEntity(unit);
    if (unit) OnUnitEnter(*unit);
    OnObjectEnter(*other.node, unit);
}

void AtkColl::Leave(const Circle& other) {
    Entity* unit = HitColl::UnitOf(other);
    if (!unit || unit == _entity.Get()) return;
    // The unit goes first, so the hook sees the list without it.
    PopEntity(unit);
    OnUnitExit(*unit);
}

void AtkColl::PushEntity(Entity* unit) {
    if (unit && unit != _entity.Get()) AddUnique(_entityList, Ref(unit));
}

void AtkColl::PopEntity(const Entity* unit) {
    std::erase_if(_entityList, [unit](const auto& listed) { return !listed || listed.Get() == unit; });
}

bool AtkColl::IsContainsEntity(const Entity* unit) const {
    // Without the first test, null would match a listed unit that no longer exists.
    return unit && std::ranges::find(_entityList, unit, &Ref<Entity>::Get) != _entityList.end();
}

Entity* AtkColl::GetNearTarget(const Entity* me) const { return NearestLiving(_entityList, me->GetPosition()); }

// A forced move ends as soon as the unit enters the wall.
void Wall::Created() {
    layer = kLayer;
    solid = true;
    onEnter.Add(this, [](const Circle& other) { HitColl::UnitOf(other)->ForceMoveEnd(); });
}
