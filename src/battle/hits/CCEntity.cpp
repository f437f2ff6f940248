#include "battle/hits/CCEntity.h"

#include <algorithm>

#include "battle/field/ScreenEffects.h"
#include "battle/field/UnitEffects.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "core/Truncate.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/world/Visual.h"
#include "rules/BuffStatSystem.h"

COMPONENT(CCEntity)

using enum eCCType;

namespace {

constexpr int kMostStacks = 5;

// Buffs of which every push adds a stack to a sum, up to a limit.
struct Stacking {
    eCCType kind;
    float CCEntity::*sum;
    float unit;
    bool ownLimit;  // the buff brings it
};
constexpr Stacking kStacking[] = {
    {PetCriticalDmg, &CCEntity::_petCriticalDmg, 0.01f, true},
    {PetAtkSpeedNesting, &CCEntity::_petAtkSpeedNesting, 0.01f, true},
    {PetMoveSpeedNesting, &CCEntity::_petMoveSpeedNesting, 0.01f, true},
    {AtkSpeedNesting, &CCEntity::_atkSpeedNesting, 0.01f, false},
    {DamagePerNesting, &CCEntity::_damagePerNesting, 1, false},
};

constexpr struct {
    eCCType kind;
    double interval;
    std::string_view fx, sound;
} kDamageOverTime[] = {
    {PoisonDot, 1, "FX_PoisonDot", "sfx_soul_poison"},
    {StingerPoison, 1, "Boss_Bee_PoisonDebuff", "sfx_soul_poison"},
    {Fire, 0.5, "FX_Fire", ""},
};

const Stacking* StackingOf(eCCType kind) {
    const auto found = std::ranges::find(kStacking, kind, &Stacking::kind);
    return found != std::end(kStacking) ? found : nullptr;
}

bool IsGimmick(eCCType kind) { return kind >= GimmickCool && kind <= GimmickAtkSpd; }

// Any pop ends their effect, and their count begins anew with each push.
bool IsFlag(eCCType kind) { return kind >= DefDecrease && kind <= PetCriticalDmg; }

void Return(Ref<Node>& fx) {
    if (Node* shown = std::exchange(fx, nullptr).Get()) ZTObjectPool::PushToPool(shown);
}

}  // namespace

void CCEntity::Created() {
    for (const auto& icon : icons->children) _goIcon[size_t(ValueNamed<eCCType>(icon->name))] = icon.get();
}

// ---- Counts

int CCEntity::GetCnt(eCCType ccType) const {
    if ((ccType == Freeze || ccType == Stun) && _entity && _entity->_ccProtected) return 0;
    return _ccCount[size_t(ccType)];
}

void CCEntity::PushCnt(eCCType ccType, int cnt) {
    int& count = Count(ccType);
    if (ccType == Freeze || ccType == Stun) count = std::max(count, cnt);
    else if (ccType == Shield) count = 1;
    else if (ccType == StingerPoison) count = std::min(count + cnt, kMostStacks);
    else if (IsFlag(ccType)) count = 1 + cnt;
    else if (ccType != DeathBoom || count == 0) count += cnt;
    RefreshUI();
}

void CCEntity::PopCnt(eCCType ccType, int cnt) {
    int& count = Count(ccType);
    count = cnt < 0 ? 0 : count - cnt;
    if (ccType == Shield) EndShield();
    if (count < 1 || IsFlag(ccType)) ClearSum(ccType);
    RefreshUI();
}

void CCEntity::ClearSum(eCCType ccType) {
    if (const Stacking* rule = StackingOf(ccType)) this->*rule->sum = 0;
    else if (ccType == DamagePerUp) _damagePerBuff = 0;
    else if (ccType == DodgePerNesting) _dodgePerNesting = 0;
    else if (ccType == DefDecrease) _defDecrease = 0;
    else if (ccType == PetAtkUp) _petAtkUp = 0;
    else if (ccType == Pet14Critical) _pet14Critical = 0;
}

void CCEntity::ResetData(eCCType ccType, int resetCnt) {
    Count(ccType) = resetCnt == -1 ? 0 : resetCnt;
    RefreshUI();
}

void CCEntity::PushHitInfo(eCCType ccType, HitPtr hitInfo) {
    if (!hitInfo) return;
    HitPtr& stored = _ccHitInfo[size_t(ccType)];
    if (ccType == Fire && stored && stored->_damage >= hitInfo->_damage) return;
    stored = std::move(hitInfo);
    if (ccType == Shield) SetShield(*stored);
}

void CCEntity::AllReset() {
    EndShield();
    Return(_goStun);
    EndFreeze();
    const bool wasBuffed = !_buffList.empty() || GetBuffCnt() > 0;
    for (size_t kind = 0; kind < kKinds; kind++) ClearSum(eCCType(kind));
    _protectTime = 0;
    _buffList.clear();
    _ccCount = {};
    _ccHitInfo = {};
    for (const eCCType kind : {Fire, Freeze, Stun}) sinceTick[size_t(kind)] = 0;
    RefreshUI();
    if (wasBuffed) TellHero();
}

// ---- Buffs

void CCEntity::PushBuff(const Buff& buff) {
    Stack(buff);
    if (Buff* running = FindBy(_buffList, &Buff::_rNo, buff._rNo)) *running = buff;
    else Begin(buff);
    TellHero();
}

void CCEntity::Stack(const Buff& buff) {
    const Stacking* rule = StackingOf(buff._ccType);
    if (rule && Count(buff._ccType) >= (rule->ownLimit ? buff._maxCnt : kMostStacks)) return;
    if (rule) this->*rule->sum += buff._value1 * rule->unit;
    if (rule || IsGimmick(buff._ccType)) PushCnt(buff._ccType, 1);
}

void CCEntity::Begin(const Buff& buff) {
    _buffList.push_back(buff);
    if (buff._ccType == DodgePerNesting) _dodgePerNesting += Truncate<int>(buff._value1);
    else if (buff._ccType == DamagePerUp) _damagePerBuff = std::max(_damagePerBuff, buff._value1);
    else return;
    PushCnt(buff._ccType, 1);
}

// The end of one stacking buff ends all stacks of its kind.
void CCEntity::PopBuff(int rNo) {
    const auto found = std::ranges::find(_buffList, rNo, &Buff::_rNo);
    if (found == _buffList.end()) return;
    const Buff buff = *found;
    _buffList.erase(found);
    if (buff._ccType == DamagePerUp) {
        _damagePerBuff = std::max(_damagePerBuff - buff._value1, 0.0f);
        PopCnt(DamagePerUp, 1);
    } else if (StackingOf(buff._ccType) || IsGimmick(buff._ccType) || buff._ccType == DodgePerNesting) {
        PopCnt(buff._ccType, -1);
    }
    TellHero();
}

void CCEntity::TellHero() const {
    if (_entity && _entity->IsHero()) BuffStatSystem::OnUpdateBuffStats();
}

// ---- The shield

void CCEntity::SetShield(const HitInfo& hitInfo) {
    _maxShieldHp = _curShieldHp = hitInfo._shield;
    _entity->RefreshHpBar();
    if (_goShield || !(_goShield = AttachFx("FX_Shield"))) return;
    _goShield->Get<FX_Shield>()->Init(hitInfo._shieldCnt);
    if (!_entity->IsBoss()) _goShield->scale = {0.8, 0.8, 0.8};
}

int64_t CCEntity::Absorb(int64_t damage) {
    if (_curShieldHp == 0) return damage;
    const int64_t absorbed = std::min(damage, _curShieldHp);
    _curShieldHp -= absorbed;
    if (_curShieldHp == 0) PopCnt(Shield, -1);
    return damage - absorbed;
}

void CCEntity::EndShield() {
    Return(_goShield);
    _maxShieldHp = _curShieldHp = 0;
}

// ---- Time

void CCEntity::EveryFrame() {
    if (!_entity || _entity->IsDeath()) return;
    UpdateDamageOverTime();
    UpdateFreeze();
    UpdateStun();
    if (_protectTime > 0) _protectTime -= float(Clock::gameFrame);
    UpdateBuffs();
    if (Ticks(DeathBoom, 1)) PopCnt(DeathBoom, 1);
}

bool CCEntity::Ticks(eCCType ccType, double interval) {
    if (GetCnt(ccType) == 0) return false;
    double& since = sinceTick[size_t(ccType)];
    since += Clock::gameFrame;
    if (since < interval - 1e-6) return false;
    since = 0;
    return true;
}

void CCEntity::UpdateDamageOverTime() {
    for (const auto& [kind, interval, fx, sound] : kDamageOverTime) {
        if (!GetHitInfo(kind) || !Ticks(kind, interval)) continue;
        if (!sound.empty()) ZTSound::PlaySound(sound);
        Utils::CreateFxAt(fx, _entity->GetPosition());
        const HitPtr hit = GetHitInfo(kind);  // a death clears the holder
        _entity->BeHit(*hit);
        if (!_entity->IsDeath()) PopCnt(kind, 1);
    }
}

void CCEntity::UpdateFreeze() {
    if (!_goFreeze && GetCnt(Freeze) != 0) _goFreeze = AttachFx("FX_Freeze");
    if (Ticks(Freeze, 1)) PopCnt(Freeze, 1);
    if (GetCnt(Freeze) == 0) EndFreeze();
}

void CCEntity::EndFreeze() {
    if (!_goFreeze) return;
    Return(_goFreeze);
    if (_entity && _entity->Active()) Utils::CreateFxAt("FX_FreezeHit", _entity->GetPosition());
}

// While it is stunned a unit shows that clip for every other that is asked of it.
void CCEntity::UpdateStun() {
    if (!_goStun && GetCnt(Stun) != 0) {
        _entity->_updateLock = true;
        _entity->SetAnimation(eState::Idle, true, -1, true);
        if ((_goStun = AttachFx(_entity->stunFXKey))) _goStun->SetWorldPosition(_entity->GetHpPosition());
    }
    if (Ticks(Stun, 1)) PopCnt(Stun, 1);
    if (!_goStun || Count(Stun) != 0) return;  // the stored count: a unit that was made immune is not released
    _entity->SetAnimation(eState::Idle, true, -1, true);
    _entity->_updateLock = false;
    Return(_goStun);
}

void CCEntity::UpdateBuffs() {
    for (size_t i = 0; i < _buffList.size();) {
        Buff& buff = _buffList[i];
        if (buff._duration != Buff::kPermanent && (buff._duration -= float(Clock::gameFrame)) <= 0) PopBuff(buff._rNo);
        else i++;
    }
}

// ---- What is seen

Node* CCEntity::AttachFx(std::string_view name) const {
    Node* fx = Utils::CreateFx(name, _entity->node);
    if (fx && _entity->IsBoss()) fx->scale = {2, 2, 2};
    return fx;
}

int CCEntity::GetBuffCnt() const {
    return int(std::ranges::count_if(_goIcon, [](const Node* icon) { return icon && icon->ActiveSelf(); }));
}

void CCEntity::RefreshUI() {
    for (size_t kind = 0; kind < kKinds; kind++)
        if (_goIcon[kind]) _goIcon[kind]->SetActive(_ccCount[kind] != 0);
    SortingUI();

    const int stacks = Count(Poison);
    if (stacks == 0) return;
    txtPoisonCnt->text = "x" + std::to_string(stacks);
    txtPoisonCnt->color = stacks < 20 ? Color() : stacks < 80 ? Color{255, 240, 0} : Color{255, 6, 0};
}

// Rows of four from the bottom, each centred.
void CCEntity::SortingUI() {
    constexpr int kPerRow = 4;
    const int shown = GetBuffCnt();
    int index = 0;
    for (Node* icon : _goIcon) {
        if (!icon || !icon->ActiveSelf()) continue;
        const int row = index / kPerRow, column = index % kPerRow, inRow = std::min(kPerRow, shown - row * kPerRow);
        icon->position.x = (column - (inRow - 1) / 2.0) * 0.5;
        icon->position.y = row * 0.4 + 0.333;
        index++;
    }
}
