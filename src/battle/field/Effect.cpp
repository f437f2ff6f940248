#include "battle/field/Effect.h"

#include "battle/field/Motion.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "engine/base/Clock.h"
#include "engine/scene/Tween.h"

Node* ShowEffect(std::string_view name, const Placing& placing) {
    Node* effect = ZTObjectPool::PopFromPool(name, placing.parent);
    if (!effect) return nullptr;
    effect->SetWorldPosition(placing.at);
    effect->turn = placing.turn;
    effect->scale = Vec3(1, 1, 1) * placing.scale;
    effect->SetActive(true);
    return effect;
}

void Effect::Return() { ZTObjectPool::PushToPool(node); }

void Effect::Later(double seconds, std::function<void()> step) {
    After(seconds, [this, step = std::move(step)] {
        if (node->ActiveSelf()) step();
    }).For(this);
}

void Effect::Repeat(int times, double gap, const std::function<void(int)>& step) {
    for (int i = 0; i < times; i++) Later(i * gap, [step, i] { step(i); });
}

void Effect::ReturnAfter(double seconds) {
    Later(seconds, [this] { Return(); });
}

void Effect::LastFor(double seconds) {
    for (Flash* look : lasting) look->seconds = seconds - look->delay;
    for (Particles* look : stream) look->duration = seconds;
}

void AreaEffect::Bind(Entity* owner, HitPtr hit) {
    _entity = owner;
    _hitInfo = std::move(hit);
    node->SetActive(true);
    for (AtkColl* trigger : atkColl) trigger->Init(owner);
}

std::vector<Entity*> AreaEffect::Inside() const {
    std::vector<Entity*> units;
    for (const AtkColl* trigger : atkColl)
        for (const auto& unit : trigger->GetEntityList())
            if (unit && !unit->IsDeath()) AddUnique(units, unit.Get());
    return units;
}

void AreaEffect::StrikeInside() const {
    for (Entity* unit : Inside()) unit->BeHit(*_hitInfo);
}

void AreaEffect::Pull(Entity& unit, double speed) const {
    MoveTowards(*unit.node, Utils::EndPosCheck(Place()), speed * Clock::gameFrame);
}
