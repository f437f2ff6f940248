#include "battle/units/SceneFigures.h"

#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "data/GameHost.h"
#include "engine/scene/Template.h"
#include "engine/world/Puppet.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(NonPlayerCharacter)
COMPONENT(PetEntity)

void NonPlayerCharacter::SetAnimation(eState state, bool loop, float timeScale, bool force) {
    if (!spine) return;
    spine->speed = timeScale == -1 ? 1 : timeScale;
    if (std::exchange(_state, state) != state || force) spine->Play(NameOf(state), loop);
}

const Stat& PetEntity::GetStat() const {
    static const Stat none;
    return none;
}

void PetEntity::EntityUpdate() {
    if (!GameHost::Initialized || ZTEntity::Suspended()) return;
    Entity::EntityUpdate();
    if (IsDeath()) return;
    UpdateTarget();
    if (!_updateLock) UpdateMove();
}

void PetEntity::UpdateTarget() {
    if (_atkCollTarget && _atkCollTarget->IsDeath()) UpdateAtkCollTarget();
    _target = ZTEntity::ins->GetTarget(this);
    if (!_updateLock) UpdateTargetLook(_target.Get());
}

void PetEntity::Attack() {
    if (_updateLock || !_target) return;
    if (auto* shot = ZTObjectPool::Take<HeroArrowProjectile>("FX_FrozenOrb_Arrow", GetCenterPos()))
        shot->InitGuidShot(this, GetHitInfo(true, false), _target->GetCenterPos());
}

void PetEntity::SetSpine() {
    const bool loop = spine->Looping();
    spine->SetData(GameResourceManager::GetSkeletonDataAsset(1));
    SetAnimation(_state == eState::Attack ? eState::Idle : _state, loop, -1, true);
}
