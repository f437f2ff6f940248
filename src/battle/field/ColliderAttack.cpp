#include "battle/field/ColliderAttack.h"

#include "battle/field/AtkColl.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(ColliderAttack)

static constexpr auto kItemName = "ColliderAttack";

static bool Strike(Entity& unit, HitInfo hit) { return unit.BeHit(hit); }

ColliderAttack* ColliderAttack::CreateCollider(Entity* entity, HitPtr hitInfo, AreaRule rule) {
    return CreateColliderAt({}, entity, std::move(hitInfo), std::move(rule));
}

ColliderAttack* ColliderAttack::CreateColliderAt(Vec3 place, Entity* entity, HitPtr hitInfo, AreaRule rule) {
    auto* attack = entity ? ZTObjectPool::Take<ColliderAttack>(kItemName, place) : nullptr;
    if (attack) attack->Attack(entity, std::move(hitInfo), std::move(rule));
    return attack;
}

void ColliderAttack::Attack(Entity* entity, HitPtr hitInfo, AreaRule newRule) {
    _hitInfo = std::move(hitInfo);
    rule = std::move(newRule);
    _listEntity.clear();
    node->SetActive(true);
    atkColl->Init(entity);
    if (rule.collSize != -1) atkColl->SetCollSize(rule.collSize);
    if (!rule.update) After(0.05, [this] { StrikeOnce(); }).For(this);  // by then the trigger knows who is inside
    else if (rule.seconds != -1) After(rule.seconds, [this] { RemoveCollider(); }).For(this);
}

// Asked anew for each strike, since a strike may end the attack.
Entity* ColliderAttack::NextVictim() {
    if (!node->Active()) return nullptr;
    for (const auto& unit : atkColl->GetEntityList())
        if (unit && AddUnique(_listEntity, unit)) return unit.Get();
    return nullptr;
}

void ColliderAttack::StrikeOnce() {
    while (Entity* unit = NextVictim()) {
        if (!Strike(*unit, *_hitInfo)) Utils::CreateFxAt(rule.hitFxName, unit->GetCenterPos());
        else if (rule.callBackKill) std::exchange(rule.callBackKill, nullptr)();
    }
    if (!rule.notRemove) RemoveCollider();
}

void ColliderAttack::EveryFrame() {
    if (!rule.update) return;
    while (Entity* unit = NextVictim()) {
        if (Strike(*unit, *_hitInfo) && rule.callBackKill) rule.callBackKill();
        Utils::CreateFxAt(rule.hitFxName, unit->GetCenterPos());
        if (rule.duration == -1) continue;
        After(rule.duration, [this, struck = Ref(unit)] { std::erase(_listEntity, struck); }).For(this);
    }
}

void ColliderAttack::SetParentColl(Node* parent) {
    node->SetParent(parent, false);
    node->position = {};
}

void ColliderAttack::RemoveCollider() {
    _listEntity.clear();
    ZTObjectPool::PushToPool(kItemName, node);
}
