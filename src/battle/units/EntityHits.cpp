// The way of a hit through the unit that takes it.
#include <algorithm>

#include "battle/field/ChainShot.h"
#include "battle/field/DamageText.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/Amounts.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/Entity.h"
#include "cards/model/CardSpecs.h"
#include "core/UserConfiguration.h"
#include "data/ZTSound.h"
#include "rules/Bonus.h"
#include "rules/Chance.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"
#include "rules/RuneEffect.h"

namespace {

// So many of each are seen at most: mass hits must not flood the screen.
constexpr int kMostSparks = 10, kMostNumbers = 100, kMostBloodHeals = 2;

void AddShare(HitInfo& hit, float share) {
    if (share != 0) hit._damage = Product(hit._damage, 1 + share);
}

void BeHitHpDrain(const HitInfo& hit) {
    const float drain = hit._isPet ? hit._hpDrainPet : hit._hpDrain;
    if (drain == 0 || !hit._entity) return;
    constexpr auto kFx = "FX_BloodHeal";
    hit._entity->Heal(Product(hit._damage, drain), ZTObjectPool::Live(kFx) < kMostBloodHeals, kFx);
}

}  // namespace

bool Entity::RefusesHits() const {
    return ZTEntity::Suspended() || IsDeath() || _protected || GetCnt(eCCType::Invincible) > 0;
}

bool Entity::HeroDodge() const {
    return _ccEntity && _ccEntity->_dodgePerNesting != 0 && Chance::Above1To100(float(_ccEntity->_dodgePerNesting));
}

bool Entity::BeHit(HitInfo& original) {
    if (RefusesHits()) return false;
    HitInfo hit = original.Copy();
    original._hitCallBack = nullptr;
    if (hit._damage != 0 && !hit._poisonBoom) TakeDamage(hit);

    if (_hp < 1) {
        _hp = 0;
        if (died) return false;  // of another hit that this one set off
        hpBar->node->SetActive(false);
        Death(false);
        RefreshHpBar();
        return true;
    }
    if (hit._poisonBoom) PoisonBoom(hit);
    BeHitCCData(hit._ccData);
    HitChainThunder(hit);
    RefreshHpBar();
    return false;
}

void Entity::TakeDamage(HitInfo& hit) {
    RuneDamageSetting(hit);
    RollCritical(hit);
    BeHitDefense(hit);
    KnockBack(hit);
    BeHitEffect();
    BeHitHpDrain(hit);
    hit._damage = Sum(hit._damage, Product(_hp, hit._hpPerDamage));
    BeHitPoisonInfo(hit);
    ReduceDamage(hit);
    if (hit._isPet) AddShare(hit, Bonus::Of(Relic::PetDamage).Share());
    BeHitReflect(hit);
    BeHitAreaSynergy(hit);

    if (hit._forceNormalMonsterDeath && IsNormalMonster()) {
        _hp = 0;
    } else {
        BeHitDamageText(hit);
        const int64_t loss = _ccEntity ? _ccEntity->Absorb(hit._damage) : hit._damage;
        OnHurt(hit, std::min(loss, _hp));
        _hp -= loss;
        if (IsHero() && UserConfiguration::MonsterTestMode()) _hp = std::max<int64_t>(_hp, 1);
    }
    if (UserConfiguration::CheckDps() && hit._entity && hit._entity->IsHero())
        UserConfiguration::Instance()->AddDamage(hit._damage);
    if (hit._hitCallBack) hit._hitCallBack();
    CallBackBeHit(*this);
}

void Entity::RuneDamageSetting(HitInfo& hit) const {
    if (!_ccEntity) return;
    const bool frozen = GetCnt(eCCType::Freeze) != 0;
    if (frozen || GetCnt(eCCType::Stun) != 0 || _moveLock) AddShare(hit, hit._moveNotDamage);
    if (frozen) AddShare(hit, hit._frostDamage);
    if (GetCnt(eCCType::Fire) != 0) AddShare(hit, hit._fireDamage);
    if (IsNormalMonster()) AddShare(hit, hit._monsterDamagePer);
    if (IsBoss()) AddShare(hit, hit._bossDamagePer);
}

void Entity::RollCritical(HitInfo& hit) {
    hit._isCritical = Chance::AtLeast1To100(hit._criticalPer);
    if (!hit._isCritical) return;
    const float power = hit._entity ? hit._entity->GetCriticalDamage(hit) : 1;
    hit._damage = Product(hit._damage, power + hit._criticalDamagePer);
}

void Entity::BeHitDefense(HitInfo& hit) const {
    if (!hit._trueDamage) hit._damage = Sum(hit._damage, -GetDefense());
    if (_ccEntity) AddShare(hit, _ccEntity->_defDecrease);
    hit._damage = std::max<int64_t>(hit._damage, 1);
}

void Entity::BeHitPoisonInfo(HitInfo& hit) const {
    const HitInfoPoison& rule = hit._poisonInfo;
    const auto reached = [stacks = GetCnt(eCCType::Poison)](int needed) { return needed != 0 && stacks >= needed; };
    if (reached(rule._addDamageNeedCnt)) hit._damage = Product(hit._damage, rule._addDamagePer);
    if (reached(rule._coolResetNeedCnt)) OnCooldownCut(rule._coolResetType, rule._coolValue);
}

void Entity::ReduceDamage(HitInfo& hit) const {
    if (IsHero())
        hit._damage = Product(hit._damage, std::max(1 - Bonus::Of(Mastery::DamageTaken).Share() - _protectPer, 0.0f));
}

void Entity::BeHitReflect(const HitInfo& hit) const {
    if (const HitPtr reflected = _reflectHitInfo; reflected && hit._entity) hit._entity->BeHit(*reflected);
}

void Entity::BeHitAreaSynergy(HitInfo& hit) const {
    if (IsHero()) return;
    const auto weakEnough = [this](Bonus area) { return area && GetHpPer() <= area.Share(); };
    if (IsNormalMonster()) {
        const int percent = hit._forceNormalMonsterDeathPercent;
        if ((percent != 0 && Chance::Above1To100(float(percent))) || weakEnough(Bonus::CardArea(eSynergy::area_2)))
            hit._forceNormalMonsterDeath = true;
    }
    if (const Bonus area = Bonus::CardArea(eSynergy::area_3); weakEnough(area))
        hit._damage = Product(hit._damage, area.value2 + hit._finalDamagePer);
    else if (hit._finalDamagePer > 0) AddShare(hit, hit._finalDamagePer);
}

void Entity::BeHitDamageText(const HitInfo& hit) {
    if (teamType == eTeamType::Enemy) {
        constexpr std::string_view kSpark = "FX_Attack_Hit";
        if (ZTObjectPool::Live(kSpark) < kMostSparks)
            if (Node* fx = Utils::CreateFxAt(hit._fx.empty() ? kSpark : hit._fx, GetCenterPos()))
                fx->mirrored = GetDirection() == 1;
        ZTSound::PlaySingleSound(hit._isCritical ? "sfx_hero_attack_critical" : "sfx_hero_attack_normal");
    }
    if (ZTObjectPool::Live("DamageText") < kMostNumbers) ShowDamageText(hit);
}

void Entity::ShowDamageText(const HitInfo& hit) const {
    Color color;
    int direction = 0;
    if (const Entity* attacker = hit._entity.Get()) {
        color = attacker->teamType == eTeamType::Enemy ? DamageText::kHurt : hit._fontColor;
        direction = attacker->GetPosition().x > GetPosition().x ? -1 : 1;
    }
    const int size = hit._fontSize != 0 ? hit._fontSize : HitInfo::kUsualFontSize;
    if (auto* number =
            DamageText::CreateDamageText(hit._damage, color, hit._isCritical ? "CRIT" : "", size, "", direction))
        number->SetPosition(tsDamageTxtPos->WorldPosition());
}

void Entity::PoisonBoom(const HitInfo& hit) {
    const int stacks = GetCnt(eCCType::Poison);
    if (stacks == 0 || !node->Active()) return;
    HitInfo burst = hit.Copy();
    burst._poisonBoom = false;
    burst._damage = Multiple(hit._damage, stacks);
    BeHitPoisonInfo(burst);  // now, since the burst clears the stacks that it counts
    burst._poisonInfo = {};
    burst._ccData.clear();  // the hit that sets off the burst leaves them
    burst._fontColor = {255, 0, 169};
    burst._fontSize = 70;
    if (const Bonus rune = Bonus::Of(RuneEffect::NightshadeReset); rune && stacks >= rune.Whole())
        OnCooldownCut(eSkillType::PoisonExplo, -1);
    _ccEntity->ResetData(eCCType::Poison,
                         Truncate<int>(Bonus::Of(RuneEffect::NightshadeKeepsPoison).Share() * float(stacks)));
    BeHit(burst);
}

void Entity::BeHitCCData(const std::vector<CCData>& ccData) {
    if (IsDeath() || !_ccEntity) return;
    for (const CCData& entry : ccData) {
        _ccEntity->PushCnt(entry._ccType, entry._cnt);
        _ccEntity->PushHitInfo(entry._ccType, entry._hitInfo);
    }
}

void Entity::HitChainThunder(HitInfo& hit) {
    if (!std::exchange(hit._isChainThunder, false)) return;
    ChainShot::CreateChainShot(GetPosition(), hit._entity.Get(), this, std::make_shared<HitInfo>(hit), {});
}
