#include "battle/units/EnemyKinds.h"

#include <algorithm>

#include "battle/field/MonsterAttacks.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/Amounts.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"

COMPONENT(EnemyProjectile)
COMPONENT(Enemy2)
COMPONENT(Enemy9)
COMPONENT(EnemyGold)
COMPONENT(NPCEntity)

void EnemyProjectile::Attack() {
    if (!_updateLock && _target) Shoot();
}

void Enemy2::Attack() {
    if (!_target) return;
    if (auto* tornado = ZTObjectPool::Take<FXTornado>("FXTornado", GetPosition()))
        tornado->Init(this, _target->GetPosition());
}

void Enemy9::Attack() {
    if (_updateLock || !_target) return;
    if (auto* ball = ZTObjectPool::Take<JumpBall>("JumpBall"))
        ball->Init(0, this, GetHitInfo(false, false), Muzzle(), _target->GetPosition(), 1, 1.5);
}

void EnemyGold::ResetEntity() {
    Enemy::ResetEntity();
    ChooseWay();
}

void EnemyGold::ChooseWay() {
    secondsLeft = Random::Real(3, 5);
    _randomPos = {Random::Real(-10, 10), Random::Real(-10, 10)};
}

void EnemyGold::UpdateMove() {
    constexpr double kTop = 5, kBottom = -7.5;
    SetAnimation(eState::Move, true);
    if ((secondsLeft -= Clock::gameFrame) <= 0) ChooseWay();
    UpdateTargetLook({});
    WalkTowards(_randomPos);

    const Vec2 at = GetPosition();
    const bool outside = at.y >= kTop || at.y <= kBottom;
    if (outside) node->SetWorldPosition({at.x, (at.y >= kTop ? kTop : kBottom) + 0.01});
    if (outside || Distance(at, _randomPos) <= 1) secondsLeft = 0;
    RefreshOrder();
}

bool NPCEntity::BeHit(HitInfo& original) {
    HitInfo hit = original.Copy();
    RollCritical(hit);
    hit._damage = std::max<int64_t>(Sum(hit._damage, -GetDefense()), 1);
    BeHitEffect();
    BeHitDamageText(hit);
    _hp = std::max<int64_t>(_hp - hit._damage, 0);
    RefreshHpBar();
    return false;
}
