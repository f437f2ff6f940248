// The hero's base attack with each class of weapon. All strikes of one attack share one hit.
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/Positions.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/UnitEffects.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "data/ZTSound.h"
#include "engine/scene/Tween.h"
#include "rules/Bonus.h"
#include "rules/Chance.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"
#include "rules/SkinSkill.h"

static constexpr float kMeleeKnockBack = 0.2f;

void HeroEntity::Attack() {
    if (_updateLock) return;
    if (!_target) return SetAnimation(eState::Idle, true, -1, true);
    GameEventManager::SendEvent(GameEventManager::HeroActionEvent::Attack, 0);
    PushMasteryBuffs();

    const HitPtr hit = GetHitInfo(true, false);
    if (Chance::AtLeast1To1000(Bonus::RelicOfFineWeapon(Relic::FineWeaponStun).Thousandths() +
                               Bonus::Of(Relic::Stun).Thousandths()))
        hit->_ccData.push_back({eCCType::Stun, 1});
    if (const Bonus chain = Bonus::Of(Mastery::ChainLightning))
        hit->_isChainThunder = Chance::AtLeast1To100(chain.value);

    const double angle = Utils::GetZangleFromTwoPosition(GetPosition(), _target->GetPosition());
    if (_weaponType == eWeaponClass::Greatsword) SwingGreatsword(hit, angle);
    else if (_weaponType == eWeaponClass::Bow) ShootVolley(hit, angle);
    else if (_weaponType == eWeaponClass::Dagger) StabDagger(hit, angle);
    else if (_weaponType == eWeaponClass::Staff) CastOrbs(hit);
    onEventAttack();
}

void HeroEntity::PushMasteryBuffs() {
    static constexpr struct {
        Mastery node;
        eCCType kind;
        float unit;
    } kBuffs[] = {{Mastery::DodgeOnAttack, eCCType::DodgePerNesting, 1},
                  {Mastery::DamageOnAttack, eCCType::DamagePerNesting, 0.01f},
                  {Mastery::AttackSpeedOnAttack, eCCType::AtkSpeedNesting, 1}};
    for (const auto& [id, kind, unit] : kBuffs)
        if (const Bonus mastery = Bonus::Of(id); mastery && _ccEntity)
            _ccEntity->PushBuff({int(id), kind, 3, mastery.value * unit});
}

Node* HeroEntity::Slash(std::string_view name, Node* parent, const HitPtr& hit, double angle) {
    Node* fx = Utils::CreateFx(name, parent);
    if (!fx) return nullptr;
    fx->turn = angle;
    fx->SetWorldPosition(GetCenterPos());
    fx->Get<SlashFx>()->Init(this, hit);
    return fx;
}

void HeroEntity::SwingGreatsword(const HitPtr& hit, double angle) {
    ZTSound::PlaySound("sfx_hero_attack_sword");
    hit->_knockBackValue = kMeleeKnockBack;
    if (Bonus::Of(SkinSkill::GreatswordSweeps)) Slash("FX_RollingSlash", node, hit, angle);
    else _target->BeHit(*hit);
    if (const Bonus every = Bonus::Of(SkinSkill::RedCrescent); every && every.value <= float(_attacksSinceRedSlash))
        ThrowRedSlash(*hit, angle);
    _attacksSinceRedSlash++;
}

void HeroEntity::ThrowRedSlash(const HitInfo& hit, double angle) {
    const auto own = std::make_shared<HitInfo>(hit.Copy());
    if (const Bonus stun = Bonus::Of(SkinSkill::RedCrescentStun); stun && Chance::Above1To100(stun.value))
        own->_ccData.push_back({eCCType::Stun, 2});
    if (Node* fx = Slash("warrior_skill_2_red", nullptr, own, angle + Random::Real(-5, 5)))
        fx->scale.x = GetPosition().x > _target->GetPosition().x ? -1 : 1;
    _attacksSinceRedSlash = 0;
}

void HeroEntity::StabDagger(const HitPtr& hit, double angle) {
    ZTSound::PlaySound("sfx_hero_attack_sword");
    int poison = 1;
    if (const Bonus venom = Bonus::Of(SkinSkill::DaggerPoisonChance); venom && Chance::AtLeast0To99(venom.value))
        poison += 2;
    if (const Bonus flood = Bonus::Of(SkinSkill::DaggerPoisonFlood); flood && Chance::AtLeast0To99(10))
        poison += flood.Whole();
    hit->_ccData.push_back({eCCType::Poison, poison});
    hit->_knockBackValue = kMeleeKnockBack;
    if (Bonus::Of(SkinSkill::DaggerPierces)) Slash("FX_RollingSpear", node, hit, angle);
    else _target->BeHit(*hit);
}

void HeroEntity::ShootVolley(const HitPtr& hit, double angle) {
    ZTSound::PlaySound("sfx_hero_attack_bow");
    for (const double delay : {0.0, 0.07, 0.14}) After(delay, [=, this] { ShootArrow(hit, angle); }).For(this);
}

void HeroEntity::ShootArrow(const HitPtr& hit, double angle) {
    if (IsDeath() || !_target) return;
    Utils::StartNewEarthQuake(0.02, 0, 0.02);
    const Vec3 scatter{Random::Real(-0.5, 0.5), Random::Real(-0.5, 0.5)};
    auto* arrow = ZTObjectPool::Take<HeroArrowProjectile>("HeroArrowProjectile", GetCenterPos() + scatter);
    if (!arrow) return;
    arrow->InitArrow(this, hit, angle, "", 45);
    arrow->_isSpear = Bonus::Of(SkinSkill::BowPierces).owned;
}

void HeroEntity::CastOrbs(const HitPtr& hit) {
    ZTSound::PlaySound("sfx_hero_attack_blunt");
    const Bonus more = Bonus::Of(SkinSkill::StaffOrbs);
    for (int i = 0; i < 2 + more.Whole(); i++) {
        hit->_ccData.push_back({eCCType::Freeze, 2});
        auto* orb = ZTObjectPool::Take<HeroArrowProjectile>("FX_FrozenOrb_Arrow", GetCenterPos());
        if (!orb) return;
        orb->node->scale = {1, 1, 1};
        orb->InitGuidShot(this, hit, _target->GetCenterPos());
        orb->_isSpear = more.owned;
    }
}
