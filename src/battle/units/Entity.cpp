// The life of a unit, its stats and its movement.
#include "battle/units/Entity.h"

#include <algorithm>

#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/UnitEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/Amounts.h"
#include "battle/hits/CCEntity.h"
#include "data/GameHost.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "rules/Bonus.h"
#include "rules/HeroOnField.h"
#include "rules/Relic.h"

COMPONENT(Entity)

static Bonus WhileAllSkillsCool(Bonus bonus) { return bonus && HeroOnField::IsAllSkillCoolTime ? bonus : Bonus(); }

// ---- Life

void Entity::Created() {
    fadeId = "SpineFade" + std::to_string(node->id);
    RestoreStats();
    hpBar->Init(this);
    atkColl->OnUnitEnter.Add(this, [this](Entity& unit) { OnAtkCollTriggerEnter(unit); });
    atkColl->OnUnitExit.Add(this, [this](Entity& unit) { OnAtkCollTriggerExit(unit); });
    atkColl->Init(this);
    spine->onEvent.Add(this, [this](const std::string& event) {
        if (event == "Attack_Hit") Attack();
    });
    spine->onComplete.Add(this,
                          [this](const std::string& clip) { EndSpine(FromName<eState>(clip).value_or(eState::None)); });
}

void Entity::Shown() {
    if (_ccEntity) _ccEntity->AllReset();
    WhenInitialized(this, [this] { ResetEntity(); });
}

void Entity::Hidden() {
    CallBackDeath.Clear();
    StopSpeech();
}

void Entity::ResetEntity() {
    animationLock = updateDirectionLock = false;
    _reflectHitInfo = nullptr;
    _protectPer = 0;
    ForceMoveEnd();
    StopFading();
    _protected = _moveLock = died = false;
    _slowDic.clear();
    _updateLock = ZTEntity::LockEntities();
    _hp = GetMaxHp();
    hpBar->node->SetActive(true);
    RefreshHpBar();
    if (hitColl) hitColl->node->SetActive(true);
    SetAnimation(eState::Idle, true, -1, true);
    SetSpineColor({});
    spine->flash.a = 0;
    flashEnd = 0;
    RefreshOrder();
    if (node->Active()) Register();
}

Routine Entity::Register() {
    co_await NextFrame;
    if (ZTEntity::ins && !died) ZTEntity::ins->PushEntity(this);
    InitCCEntity();
}

void Entity::InitCCEntity() {
    if (_ccEntity) return;
    Node* holder = ZTObjectPool::PopFromPool("CCEntity", hpBar->node);
    if (!holder) return;
    holder->position = {};
    if (IsHero()) holder->scale = {1.2, 1.2, 1.2};
    _ccEntity = holder->Get<CCEntity>();
    _ccEntity->_entity = this;
    holder->SetActive(true);
}

void Entity::EntityUpdate() {
    if (!node->Active() || !GameHost::Initialized || IsDeath()) return;
    UpdateForceMove();
    UpdateHpSpd();
}

void Entity::Death(bool force) {
    died = true;
    if (!force) ExplodeIfMarked();
    if (_ccEntity) _ccEntity->AllReset();
    if (!force) CallBackDeath(*this);
    if (ZTEntity::ins) ZTEntity::ins->PopEntity(this);
    _updateLock = true;
    SetAnimation(eState::Death, false, -1, true);
    if (hitColl) hitColl->node->SetActive(false);
}

void Entity::ExplodeIfMarked() {
    if (GetCnt(eCCType::DeathBoom) == 0) return;
    const HitPtr hit = _ccEntity->GetHitInfo(eCCType::DeathBoom);
    if (!hit) return;
    if (auto* boom = ZTObjectPool::Take<FX_DeathBoom>("FX_DeathBoom", GetPosition())) boom->Init(this, hit);
    ZTSound::PlaySingleSound("sfx_soul_deathboom_2");
}

void Entity::ForceDeath() {
    if (IsDeath()) return;
    _hp = 0;
    hpBar->node->SetActive(false);
    StopFading();
    SetSpineColor({.a = 0});
    RefreshHpBar();
    Death(true);
}

// ---- Stats

void Entity::RestoreStats() { _stats = {.attack_speed = attackSpeed, .move_speed = moveSpeed}; }

int Entity::GetCnt(eCCType kind) const { return _ccEntity ? _ccEntity->GetCnt(kind) : 0; }

int64_t Entity::GetMaxHp() const { return Product(GetStat().hp, 1 + GetStat().hp_per + _petMaxHpBuff); }

float Entity::GetHpPer() const { return float(_hp) / float(GetMaxHp()); }

int64_t Entity::GetDefense() const {
    const int64_t defense = Product(GetStat().defense, 1 + GetStat().defense_per);
    return IsHero() ? Sum(defense, WhileAllSkillsCool(Bonus::Of(Relic::DefenseWhileSkillsCool)).Whole()) : defense;
}

float Entity::GetHpSpd() const {
    const Stat& stat = GetStat();
    return stat.hp_recover_rate *
           (IsHero() ? 1 + stat.hp_recover_rate_per + Bonus::Of(Relic::RecoveryFactor).Share() : 1);
}

float Entity::GetAttackSpeed() const {
    float speed = GetStat().attack_speed * 0.01f;
    if (!IsHero()) return speed;
    if (_ccEntity) speed += _ccEntity->_petAtkSpeedNesting + _ccEntity->_atkSpeedNesting;
    return speed + _baseAttackSpeed + WhileAllSkillsCool(Bonus::Of(Relic::AttackSpeedWhileSkillsCool)).Share();
}

float Entity::GetMoveSpeed() const {
    if (_moveLock || GetCnt(eCCType::Freeze) != 0) return 0;
    float speed = GetStat().move_speed;
    for (const auto& [name, slow] : _slowDic) speed -= slow;
    if (_ccEntity) speed += _ccEntity->_petMoveSpeedNesting;
    if (!IsHero()) speed *= 1 - Bonus::Of(IsBoss() ? Relic::BossesSlower : Relic::MonstersSlower).Share();
    return std::max(speed, 0.0f);
}

// A strong regeneration comes in tenths.
void Entity::UpdateHpSpd() {
    _hpSpdHealTime += Clock::gameFrame;
    const float rate = GetHpSpd(), interval = rate < 10 ? 1 : 0.1f;
    if (_hpSpdHealTime < interval - 1e-6) return;
    _hpSpdHealTime = 0;
    if (rate != 0) Heal(Truncate<int64_t>(rate * interval));
}

void Entity::Heal(int64_t heal, bool fx, std::string_view fxName) {
    if (IsDeath() || _hp >= GetMaxHp()) return;
    if (fx) Utils::CreateFx(fxName.empty() ? "FX_Heal" : fxName, node);
    _hp = std::min(Sum(_hp, heal), GetMaxHp());
    RefreshHpBar();
}

void Entity::RefreshHpBar() {
    hpBar->RefreshHpBar();
    if (IsBoss()) OnBossHealth(*this);
}

// ---- Place and movement

Vec3 Entity::GetCenterPos() const { return hitColl ? hitColl->node->WorldPosition() : GetPosition(); }
Vec3 Entity::GetHpPosition() const { return hpBar->node->WorldPosition(); }

bool Entity::IsContainsEntity(const Entity* unit) const { return atkColl->IsContainsEntity(unit); }
Entity* Entity::GetTargetAtkColl() const { return atkColl->GetNearTarget(this); }

static bool IsInField(Vec3 place) { return Utils::EndPosCheck(place) == place; }

// The field's edge is a wall only from within: who was put beyond it can come in.
bool Entity::StepTowards(Vec2 place, double speed) {
    const bool wasInField = IsInField(GetPosition());
    MoveTowards(*node, place, speed * Clock::gameFrame);
    if (!wasInField || IsInField(GetPosition())) return true;
    node->SetWorldPosition(Utils::EndPosCheck(GetPosition()));
    return false;
}

void Entity::ForceMove(Vec3 endPos, float speed, float moveEndTime, std::function<void()> callBack) {
    if (forcedMove) return;
    forcedMove = {endPos, speed, moveEndTime};
    CallBackForceMoveEnd = std::move(callBack);
}

void Entity::UpdateForceMove() {
    if (!forcedMove) return;
    forcedMove->secondsLeft -= Clock::gameFrame;
    const bool stopped = !StepTowards(forcedMove->to, forcedMove->speed);
    if (stopped || Distance(GetPosition(), forcedMove->to) <= 0.1 || forcedMove->secondsLeft <= 1e-6) ForceMoveEnd();
}

void Entity::ForceMoveEnd() {
    forcedMove.reset();
    if (const auto action = std::exchange(CallBackForceMoveEnd, nullptr)) action();
    CallBackForceMoveEnd = nullptr;
}

// An attacker that stands right on the unit gives no direction. The goal is then no number, so that the unit stays
// where it is, and only reels for the length of the move.
void Entity::KnockBack(const HitInfo& hit) {
    if (_ccProtected || hit._knockBackValue == 0 || !hit._entity) return;
    _updateLock = true;
    SetAnimation(eState::Stun, true, 5);
    const Vec2 away = GetPosition() - hit._entity->GetPosition();
    ForceMove(GetPosition() + Vec3(away / away.Length() * hit._knockBackValue), 30, 0.1f, [this] {
        _updateLock = false;
        if (!IsDeath()) SetAnimation(eState::Idle, true);
    });
}
