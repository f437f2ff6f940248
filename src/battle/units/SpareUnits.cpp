#include "battle/units/SpareUnits.h"

#include <algorithm>

#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTMonsterPool.h"
#include "battle/field/ZTObjectPool.h"
#include "data/GameHost.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/world/Puppet.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(NonPlayerCharacter)
COMPONENT(PetEntity)
COMPONENT(CloneEntity)
COMPONENT(MonsterGroup)

void NonPlayerCharacter::SetAnimation(eState state, bool loop, float timeScale, bool force) {
    if (!spine) return;
    spine->speed = timeScale == -1 ? 1 : timeScale;
    if (std::exchange(_state, state) != state || force) spine->Play(NameOf(state), loop);
}

void SpineSlotColorData::SetColor(Puppet& skeleton) const {
    for (size_t i = 0; i < std::min(_slotNames.size(), _slotColors.size()); i++)
        skeleton.SetPartColor(_slotNames[i], _slotColors[i]);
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

void MonsterGroup::Init(std::vector<std::string> names) {
    _entityList.clear();
    _enemyList = std::move(names);
    _update = true;
    _summonCool = summonCoolMax;
}

void MonsterGroup::EveryFrame() {
    if (_update && _entityList.empty() && (_summonCool += Clock::gameFrame) >= summonCoolMax) SummonMonster();
}

void MonsterGroup::SummonMonster() {
    _entityList.clear();
    _summonCool = 0;
    for (size_t i = 0, count = size_t(Random::Within(3, 4)); i < count; i++) {
        Entity* unit = ZTMonsterPool::Take<Entity>(Random::Pick(_enemyList), node->children.at(i)->WorldPosition());
        if (!unit) continue;
        unit->node->SetActive(true);
        _entityList.push_back(unit);
    }
}

void MonsterGroup::Death(Entity* unit) { std::erase(_entityList, Ref(unit)); }

void MonsterGroup::MonsterAllKill() {
    for (const auto& unit : std::vector(_entityList))
        if (unit) unit->ForceDeath();
    StopSummon();
}
