// The skill of an SSS pet's element. Its table row says when it is cast and at what; the element's class, in
// PetElements.cpp, strikes. It belongs to a soul, which tells it of the battle's events and runs its timers.
#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "battle/hits/HitInfo.h"
#include "pets/model/PetSpecs.h"

class AtkColl;
class ColliderAttack;
class HeroArrowProjectile;
class Node;
class SoulEntity;

class PetElementBase {
public:
    using Targets = std::vector<Ref<Entity>>;

    static std::unique_ptr<PetElementBase> Create(ePetElemType type);  // null: no element
    virtual ~PetElementBase() = default;
    void InitializeElem(ePetElemType elemType, SoulEntity& soulEntity);

    ePetElemType ElemType() const { return _spec->ElementType(); }
    ePetElemCondition ElemCondition() const { return _elemCondition; }
    const PetElementSpecData& Spec() const { return *_spec; }

    void UpdateNotDamagedSec();  // the hero was hit: the wait begins anew
    void UpdateNormalAttack();
    void ActElement();  // chooses targets, and casts

protected:
    // An element has one of the two. A row whose target asks for the other casts nothing.
    virtual void UseSkill(Vec3 /*position*/, float /*size*/) {}
    virtual void UseSkill(Targets /*targets*/) {}

    // ---- For the strikes. What outlasts a cast must not hold on to the element: the next refresh replaces it.
    static HitPtr GetSoulHitInfo(const SoulEntity& soul, float percent);
    HitPtr Strike() const { return GetSoulHitInfo(*_soulEntity, float(_spec->value_1)); }
    Entity* Hero() const;
    HeroArrowProjectile* CreateProjectile(std::string_view name) const;  // hidden, at the pet; null: no such effect
    double AngleTo(const Entity& target) const;
    static ColliderAttack* CreateCollider(Vec3 position, const HitPtr& hit, float size);  // strikes once
    static void CreateFx(std::string_view name, Vec3 position, double scale = 1);
    // Until the pooled object is handed out again.
    static void OnTouch(Node& pooled, AtkColl& trigger, std::function<void(Entity&)> touched);

    SoulEntity* _soulEntity = nullptr;

private:
    void CreateConditionChecker();
    int ExtraFromCards() const;
    Targets RandomTargets(int wanted) const;

    const PetElementSpecData* _spec = nullptr;
    ePetElemCondition _elemCondition = ePetElemCondition::None;
    int _attackCount = 0;
};
