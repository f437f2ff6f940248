// The hero's weapons, movement and death.
#include "battle/units/HeroEntity.h"

#include <cmath>
#include <numbers>

#include "battle/field/ScreenEffects.h"
#include "battle/field/SlowMotion.h"
#include "battle/field/StageOnField.h"
#include "battle/field/ZTEntity.h"
#include "battle/hits/CCEntity.h"
#include "cards/model/CardSpecs.h"
#include "core/GameEventManager.h"
#include "core/UserConfiguration.h"
#include "data/GameHost.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"
#include "rules/Bonus.h"
#include "rules/Chance.h"
#include "rules/CloverFormulas.h"
#include "rules/HeroStatSystem.h"
#include "rules/Relic.h"
#include "rules/SkinFormulas.h"
#include "skills/model/SkillRecords.h"

COMPONENT(HeroEntity)

void HeroEntity::Created() {
    Entity::Created();
    if (IsHero()) HeroOnField::current = this;
    WhenInitialized(this, [this] {
        EquipmentInventory::OnUpdateEquipInfo.Add(this, [this](const auto&) { OnEquipInfoChanged(); });
    });
}

void HeroEntity::Destroyed() {
    if (HeroOnField::current == this) HeroOnField::current = nullptr;
}

void HeroEntity::ResetEntity() {
    Entity::ResetEntity();
    smokeTrail->SetActive(false);
    smokeTrail->SetActive(true);
}

const Stat& HeroEntity::GetStat() const { return HeroStatSystem::Instance ? Bonus::Cached() : _stats; }

float HeroEntity::GetHpSpd() const { return Entity::GetHpSpd() * (IsJoystickMove() ? 2 : 1); }

BuffSums HeroEntity::Buffs() const {
    if (!_ccEntity) return {};
    return {_ccEntity->GetBuffCnt(), _ccEntity->_damagePerNesting, _ccEntity->_damagePerBuff,
            _ccEntity->_atkSpeedNesting};
}

const EnhanceDungeonData* HeroEntity::ScrollFloor() const {
    return StageOnField::current ? StageOnField::current->ScrollFloor() : nullptr;
}

// ---- Weapons

void HeroEntity::RefreshWeaponEq() {
    const auto first = PlayerDataManager::Weapon1(), second = PlayerDataManager::Weapon2();
    if (!first && !second) throw std::runtime_error("Weapon null");
    const bool holdsSecond = second && (!first || PlayerDataManager::WeaponIndex() == 1);
    PlayerDataManager::SetWeaponIndex(holdsSecond);
    RefreshWeaponType((holdsSecond ? second : first)->weaponClass);
    OnRefreshWeaponEquipInfo();
}

// A class that has just been equipped always has its first skill.
void HeroEntity::OnEquipInfoChanged() {
    RefreshWeaponEq();
    for (const auto& weapon : {PlayerDataManager::Weapon1(), PlayerDataManager::Weapon2()}) {
        if (!weapon) continue;
        const auto skills = PlayerDataManager::GetActiveSkillList(weapon->weaponClass);
        if (!skills.empty() && skills[0]->level == 0) skills[0]->TryLevelUpSkill();
    }
}

// The slot is stored before the stats are told, since they count the weapon of that slot.
void HeroEntity::RefreshWeaponType(eWeaponClass weaponClass) {
    if (weaponClass == eWeaponClass::None) return;
    if (weaponClass != _weaponType) Utils::CreateFx("FX_Weapon_Swap", node);
    _weaponType = weaponClass;
    SetAnimation(eState::Idle, true, -1, true);
    _baseAttackSpeed = Utils::BASE_ATTACK_SPEED.at(size_t(weaponClass) - 1);
    atkColl->SetCollSize(Utils::BASE_ATTACK_RANGE.at(size_t(weaponClass) - 1));
    SetSpine();

    const auto second = PlayerDataManager::Weapon2();
    PlayerDataManager::SetWeaponIndex(second && second->weaponClass == weaponClass);
    DungeonStatSystem::OnUpdateDungeonStats();
    RelicStatSystem::OnUpdateEquipInfo();
}

void HeroEntity::RefreshSkinForce() {
    if (HeroEntity* hero = ZTEntity::GetHeroEntity()) hero->RefreshWeaponType(hero->_weaponType);
}

// A lock must not leave the new figure without a clip: skills and the rebirth wait for its end.
void HeroEntity::SetSpine() {
    const bool loop = spine->Looping();
    spine->SetData("Hero" + std::to_string(int(_weaponType)));
    Utils::SetSkin(_weaponType, *spine, -1);
    const bool locked = std::exchange(animationLock, false);
    const eState state = std::exchange(_state, eState::None);
    if (state == eState::Attack || state == eState::Idle) SetAnimation(eState::Idle, true);
    else SetAnimation(state, loop);
    if (state == eState::Death) spine->SkipToEnd();  // he lies there already, as after a lost trial
    animationLock = locked;
}

void HeroEntity::SetActiveTrail(bool active) {
    for (size_t i = 0; i < goTrail.size(); i++) goTrail[i]->SetActive(active && i + 1 == size_t(_weaponType));
}

// ---- Each step

bool HeroEntity::IsJoystickMove() { return moveJoystick && moveJoystick->Direction().Length() > 0.00001; }

void HeroEntity::EntityUpdate() {
    if (!GameHost::Initialized || ZTEntity::Suspended()) return;
    Entity::EntityUpdate();
    if (IsDeath()) return;
    UpdateTarget();
    // The end of a push lifts the lock, even that of a stun which came with the same hit.
    if (!_updateLock && GetCnt(eCCType::Stun) == 0) UpdateMove();
}

void HeroEntity::UpdateTarget() {
    if (_atkCollTarget && _atkCollTarget->IsDeath()) UpdateAtkCollTarget();
    _target = ZTEntity::ins->GetTarget(this);
    if (!_updateLock) FaceTarget();
}

void HeroEntity::FaceTarget() {
    if (!_target) return;
    UpdateTargetLook(nullptr);
    const Vec3 way = _target->GetCenterPos() - GetCenterPos();
    spine->aim = std::atan2(way.y, std::abs(way.x)) * 180 / std::numbers::pi;
}

void HeroEntity::UpdateMove() {
    if (UserConfiguration::MoveBan()) return;
    if (IsJoystickMove()) FollowStick();
    else if (_state != eState::Attack) PlayByItself();
    RefreshOrder();
}

// Moving ends the slow motion of aiming.
void HeroEntity::FollowStick() {
    if (Clock::scale != 0) TimeScale::Set(Utils::GetTimeScaleGameSpeed());
    const Vec3 ahead = GetPosition() + Vec3(moveJoystick->Direction().Unit());
    UpdateTargetLook(ahead);
    SetAnimation(eState::Move, true);
    WalkTowards(ahead);
}

void HeroEntity::PlayByItself() {
    const bool mayStrike = _atkCollTarget && !UserConfiguration::HeroAttackBan();
    if (mayStrike || _doubleAttackCnt > 0) return BeginSwing();
    if (_target) WalkTowards(_target->GetPosition());
    SetAnimation(_target ? eState::Move : eState::Idle, true);
}

void HeroEntity::BeginSwing() {
    if (Chance::AtLeast1To1000(Bonus::RelicOfFineWeapon(Relic::FineWeaponDoubleAttack).Thousandths() +
                               Bonus::Of(Relic::DoubleAttack).Thousandths()))
        _doubleAttackCnt = 2;
    SetAnimation(eState::Attack, true, GetAttackSpeed() * (_doubleAttackCnt > 0 ? 3 : 1));
    if (_doubleAttackCnt > 0) _doubleAttackCnt--;
}

// ---- Hits and death

bool HeroEntity::BeHit(HitInfo& hit) {
    if (UserConfiguration::HeroPowerUp()) return false;
    const bool isProtected = spine->color.a == 0 || (_ccEntity && _ccEntity->_protectTime > 0);
    if (isProtected || ZTEntity::ins->_enemyTeamList.empty() || HeroDodge()) return false;
    const Ref<Entity> boss = hit._entity && hit._entity->IsBoss() ? hit._entity : nullptr;
    if (boss) ZTSound::PlaySingleSound("sfx_monster_boss_attack");
    GameEventManager::SendEvent(GameEventManager::HeroActionEvent::Hit, 0);
    const bool killed = Entity::BeHit(hit);

    const Bonus reflection = Bonus::CardSet(eMonsterCardSetBuff::reflect_boss_attack);
    if (reflection && Chance::Above0To99(reflection.value) && boss) {
        HitInfo reflected = hit.Copy();
        reflected._entity = this;
        boss->BeHit(reflected);
    }
    return killed;
}

void HeroEntity::Death(bool force) {
    if (force) _hp = 0;
    OnFalling();
    Entity::Death(force);
    if (!force) ZTSound::PlaySingleSound("sfx_hero_death");
    SlowMotion(0.35, 0.45, 0.5, Ease::OutQuad);
    ZTSound::StopBgm();
}
