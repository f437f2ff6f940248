#include "battle/field/MonsterAttacks.h"

#include "battle/field/AtkColl.h"
#include "battle/field/ColliderAttack.h"
#include "battle/field/Warning.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Entity.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Visual.h"

COMPONENT(FXTornado)
COMPONENT(JumpBall)
COMPONENT(JumpBallBoom)

void FXTornado::Init(Entity* entity, Vec3 endPos) {
    _entity = entity;
    _atkDuration = 0;
    node->SetActive(true);
    atkColl->Init(entity);
    MoveWorldTo(node, endPos, 1.9);
}

void FXTornado::EveryFrame() {
    _atkDuration += Clock::gameFrame;
    if (_atkDuration < 1 - 1e-6 || !atkColl->IsEntityExist() || !_entity) return;
    _atkDuration = 0;
    for (const auto& unit : std::vector(atkColl->GetEntityList())) unit->BeHit(*_entity->GetHitInfo(false, false));
}

void JumpBall::Init(int type, Entity* entity, HitPtr hitInfo, Vec3 startPos, Vec3 endPos, float size, double duration) {
    for (Node* ball : goBall) ball->SetActive(ball == goBall.at(size_t(type)));
    node->position = startPos;
    node->SetActive(true);
    JumpTo(node, endPos, 3, duration).Curve(Ease::Linear).OnEnd([this] { ZTObjectPool::PushToPool(node); });
    if (auto* boom = ZTObjectPool::Take<JumpBallBoom>("JumpBallBoom", endPos))
        boom->Init(type, entity, std::move(hitInfo), size, duration);
}

void JumpBallBoom::Init(int type, Entity* entity, HitPtr hitInfo, float size, double duration) {
    _entity = entity;
    for (Node* blast : goFx) blast->SetActive(false);
    sprRange->node->scale = {size, size, size};
    node->SetActive(true);
    WarnThenStrike(*sprRange, duration, entity, [=, this] { Burst(goFx.at(size_t(type)), hitInfo, size); });
}

void JumpBallBoom::Burst(Node* blast, HitPtr hitInfo, float size) {
    blast->scale = {1, 1, 1};
    blast->SetActive(true);
    ColliderAttack::CreateColliderAt(node->WorldPosition(), _entity.Get(), std::move(hitInfo), {.collSize = size});
    ScaleTo(blast, 0, 0.3).Delay(1).OnEnd([this] { ZTObjectPool::PushToPool(node); });
}
