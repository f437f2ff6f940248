// How a monster enters, hunts, strikes and dies.
#include "battle/units/Enemy.h"

#include "battle/field/Projectile.h"
#include "battle/field/StageOnField.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/Amounts.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/UserConfiguration.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "rules/Bonus.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"

COMPONENT(Enemy)

void Enemy::Shown() {
    Entity::Shown();
    OnShown(*this);
}

void Enemy::Hidden() {
    StopFading();  // or one that is hidden before it has entered would enter unseen, and again when it is shown
    spine->Stop();
    _state = eState::Idle;
    OnHidden(*this);
}

void Enemy::ResetEntity() {
    Entity::ResetEntity();
    _atkCollTarget = nullptr;
    _target = ZTEntity::GetHeroEntity();
    UpdateTargetLook(nullptr);
    SetSpineColor({.a = 0});
    After(0.1, [this] { Enter(); }).For(this).Id(fadeId);
}

void Enemy::Enter() {
    FadeSpine(0, 1, 0.15);
    Weaken();
    _updateLock = IsDeath() || ZTEntity::LockEntities();
}

void Enemy::Weaken() {
    const float weakening = Bonus::Of(IsBoss() ? Mastery::BossesWeaker : Mastery::MonstersWeaker).value +
                            Bonus::Of(IsBoss() ? Relic::BossesWeaker : Relic::MonstersWeaker).value;
    _stats.attack_damage = Product(_stats.attack_damage, 1 - weakening / 100);
}

void Enemy::SetStoneTarget(Entity* stone) {
    _target = stone;
    _isStoneTarget = true;
}

void Enemy::EntityUpdate() {
    if (ZTEntity::Suspended()) return SetAnimation(eState::Idle, true, 1, true);
    Entity::EntityUpdate();
    if (GetCnt(eCCType::Stun) > 0 || IsDeath() || _updateLock) return;
    UpdateTarget();
    UpdateMove();
}

void Enemy::UpdateTarget() {
    if (!_isStoneTarget) {
        if (_target && _target->IsDeath() && _state == eState::Attack) SetAnimation(eState::Idle, true);
        if (_atkCollTarget && _atkCollTarget->IsDeath()) _atkCollTarget = GetTargetAtkColl();
        _target = ZTEntity::ins->GetTarget(this);
    }
    UpdateTargetLook(nullptr);
}

void Enemy::UpdateMove() {
    if (UserConfiguration::MoveBan() || _state == eState::Attack) return;
    if (_isStoneTarget ? IsContainsEntity(_target.Get()) : bool(_atkCollTarget)) {
        SetAnimation(eState::Attack, true, GetAttackSpeed());
    } else {
        if (_target) WalkTowards(_target->GetPosition());
        SetAnimation(_target ? eState::Move : eState::Idle, true);
    }
    RefreshOrder();
}

void Enemy::Attack() {
    if (_updateLock || !_target) return;
    if (!attackSoundName.empty()) ZTSound::PlaySingleSound(attackSoundName);
    if (!IsContainsEntity(_target.Get())) return;
    if (!attackProjectile) _target->BeHit(*GetHitInfo(false, false));
    else if (Projectile* shot = Shoot()) shot->touchSound = attackProjectileHitSoundName;
}

Vec3 Enemy::Muzzle() const { return projectilePos ? projectilePos->WorldPosition() : GetPosition(); }

Projectile* Enemy::Shoot() {
    UpdateTargetLook(nullptr);
    auto* shot = ZTObjectPool::Take<Projectile>(projectileName, Muzzle());
    if (shot) shot->Init(this, _target.Get());
    return shot;
}

bool Enemy::BeHit(HitInfo& hit) {
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    return !(hero && hero->IsDeath()) && Entity::BeHit(hit);
}

// Its listeners come first: the last one of a wave pays after the stage was cleared.
void Enemy::Death(bool force) {
    Entity::Death(false);
    _isStoneTarget = false;
    if (force) return;
    if (StageOnField::current) IsBoss() ? OnBossDead() : OnNormalEnemyDead();
    GameEventManager::SendEvent(GameEventManager::EnemyEvent::Dead, 0);
}
