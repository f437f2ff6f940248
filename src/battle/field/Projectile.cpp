#include "battle/field/Projectile.h"

#include "battle/field/Motion.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/world/Visual.h"

COMPONENT(Projectile)

static constexpr Vec2 kFarthest{40, 30};
static constexpr int kMostOrbHits = 20;

void Projectile::Created() {
    atkColl->OnUnitEnter.Add(this, [this](Entity& unit) { Attack(unit); });
}

void Projectile::ResetData() {
    if (trail) trail->Clear();
    _hitEntityList.clear();
    touchSound.clear();
    _ccData.reset();
    _isSpear = _isEnd = false;
}

void Projectile::Launch(Entity* entity, HitPtr hitInfo, double angle) {
    ResetData();
    _entity = entity;
    _hitInfo = std::move(hitInfo);
    node->turn = angle;
    node->SetActive(true);
    atkColl->Init(entity->teamType);
}

void Projectile::Init(Entity* entity, const Entity* target) {
    Launch(entity, nullptr, Utils::GetZangleFromTwoPosition(node->WorldPosition(), target->GetCenterPos()));
}

void Projectile::PhysicsStep() {
    const Vec3 at = node->WorldPosition();
    if (std::abs(at.x) >= kFarthest.x || std::abs(at.y) >= kFarthest.y) RemoveObject();
    else UpdateMove();
}

void Projectile::UpdateMove() { MoveAhead(*node, speed * Clock::gameFrame); }

// The stored hit may be shared with other shots, so what this one adds goes into a copy.
void Projectile::Attack(Entity& unit) {
    if (_isEnd || (!_hitInfo && !_entity) || !AddUnique(_hitEntityList, Ref(&unit))) return;
    if (!touchSound.empty()) ZTSound::PlaySingleSound(touchSound);
    const HitPtr stored = _hitInfo ? _hitInfo : _entity->GetHitInfo(false, false);
    HitInfo hit = *stored;
    if (_ccData) hit._ccData.push_back(*_ccData);
    const bool tooMany = hitFxName == "FX_FrozenOrb_Hit" && ZTObjectPool::Live(hitFxName) >= kMostOrbHits;
    hit._fx = tooMany ? "" : hitFxName;
    unit.BeHit(hit);
    if (_isSpear || !hit._hitCallBack) stored->_hitCallBack = nullptr;
    if (!_isSpear) RemoveObject();
}

void Projectile::RemoveObject() {
    _isEnd = true;
    ZTObjectPool::PushToPool(node);
}
