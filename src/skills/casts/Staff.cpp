// The casts of the staff.
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "skills/casts/Casting.h"
#include "skills/effects/StaffEffects.h"
#include "stage/loop/ZTGame.h"

using enum eSkillType;

static void ReadyMeteorByChance(int percent) {
    if (percent != 0 && Chance::Above0To100(percent)) SkillEntity::ResetCoolTime(Meteor, -1);
}

void SkillEntity::DropMeteorByChance(SkinSkill chance) {
    if (!Owns(chance) || !Chance::Above1To100(ValueOf(chance))) return;
    if (const Entity* target = ZTEntity::ins->GetRandomTarget(_entity)) StaffSkill3(target->GetCenterPos(), true, true);
}

// ---- Frost Step, Frostfire Step

bool SkillEntity::OnStaffSkill1(const Aim& aim) {
    StaffSkill1(aim.DashAside());
    return true;
}

void SkillEntity::StaffSkill1(Vec3 end) {
    if (const Bonus heal = Bonus::Of(RuneEffect::FrostStepHeal); heal && Chance::AtLeast0To100(heal.Whole()))
        HealBy(heal.Second().Share());
    Jolt();
    if (const Bonus haste = Bonus::Of(RuneEffect::FrostfireHastensAll); haste && Chance::AtLeast0To100(haste.Whole()))
        for (const eSkillType skill : {Thunder, ThunderDash, Meteor, NovaFreeze}) ResetCoolTime(skill, haste.value2);
    StrengthenBy(RuneEffect::FrostfireBuff);
    AddBossTimerByChance(SkinSkill::FrostStepBossTime);
    ShowEffect("FX_FrostLeap", {_entity->GetPosition()});
    Dash(end, {.pace = 2.5f, .onArrival = [this] { CastBolts(); }});
}

static bool HasAim(const Entity& hero) { return !hero.IsDeath() && hero._target; }

static HitBuilder BoltHit(Entity& hero) {
    return HitBuilder(hero)
        .As(InForce(ThunderDash))
        .CriticalRate(RuneEffect::FrostfireCriticalRate)
        .CriticalDamage(SkinSkill::FrostStepAndThunderCriticalDamage);
}

static void ShootBolt(Entity& hero, std::string_view item, HitPtr hit, double delay) {
    auto* bolt = HasAim(hero) ? ZTObjectPool::Take<HeroArrowProjectile>(item, hero.GetCenterPos()) : nullptr;
    if (!bolt) return;
    bolt->node->scale = {1, 1, 1};
    bolt->InitGuidShot(&hero, std::move(hit), hero._target->GetCenterPos(), delay);
    bolt->_isSpear = true;
    if (bolt->goGuid) bolt->goGuid->SetActive(true);
}

void SkillEntity::CastBolts() {
    if (!HasAim(*_entity)) return;
    Repeat(4 + WholeOf(RuneEffect::FrostStepBolts, RuneEffect::FrostStepMoreBolts), 0.15, [this](int) {
        ShootBolt(*_entity, "FX_FrozenOrb_Arrow", BoltHit(*_entity).Inflict(eCCType::Freeze, 2), -1);
    });
    if (!HasCard(ThunderDash)) return;
    Repeat(4 + WholeOf(RuneEffect::FrostfireBolts), 0.1, [this](int) {
        // The burn is a copy from before the entry, or each of its ticks would light the fire anew.
        const HitPtr hit = BoltHit(*_entity).Credit(Card_ThunderDash);
        const HitPtr burn = HitBuilder::CopyOf(*hit);
        ShootBolt(*_entity, "wizard_skill_1", HitBuilder(hit).Inflict(eCCType::Fire, 4, burn), Random::Real(0.4, 0.6));
    });
}

// ---- Thunderhead, Tempest

bool SkillEntity::OnStaffSkill2(const Aim& aim) {
    const auto point = aim.Point();
    if (point) StaffSkill2(*point);
    return point.has_value();
}

// The field applies the skill's percent, at each of its strikes.
void SkillEntity::StaffSkill2(Vec3 point) {
    DropMeteorByChance(SkinSkill::ThunderheadDropsMeteor);
    const HitPtr hit =
        HitBuilder(*_entity).Credit(InForce(Thunder)).CriticalDamage(SkinSkill::FrostStepAndThunderCriticalDamage);
    const float size = 1 + ShareOf(RuneEffect::ThunderheadSize, SkinSkill::ThunderheadSize, RuneEffect::TempestSize);
    StartEffect<FX_Thunders>(HasCard(Thunder) ? "wizard_skill_2" : "FX_Thunders", {point, 0, size}, _entity, hit);
    ReadyMeteorByChance(WholeOf(RuneEffect::ThunderheadReadiesMeteor, SkinSkill::ThunderheadReadiesMeteor));
}

// ---- Meteor, Falling Sun

bool SkillEntity::OnStaffSkill3(const Aim& aim) {
    const auto point = aim.PointOrNear();
    if (point) StaffSkill3(*point, false, false);
    return point.has_value();
}

void SkillEntity::StaffSkill3(Vec3 point, bool forced, bool withoutGround) {
    const int echo = WholeOf(RuneEffect::MeteorEcho, SkinSkill::MeteorEcho);
    if (echo != 0 && !forced && ZTGame::ins && ZTGame::ins->_isPlaying && Chance::AtLeast0To100(echo))
        Later(0.3, [=, this] {
            const Entity* target = ZTEntity::ins->GetRandomTarget(_entity);
            StaffSkill3(target ? target->GetCenterPos() : point, true, false);
        });

    HitBuilder hit(*_entity);
    hit.As(InForce(Meteor)).FinalDamage(SkinSkill::MeteorFinalDamage).Numbers(rareSkillColor, kRareFontSize);
    hit.CriticalRate(SkinSkill::MeteorCriticalRate).CriticalDamage(SkinSkill::MeteorCriticalDamage);
    hit.Bosses(SkinSkill::MeteorBosses)
        .AgainstFrozen(RuneEffect::MeteorAgainstFrozen, RuneEffect::FallingSunAgainstFrozen);
    hit.Inflict(eCCType::Fire, 4 + WholeOf(RuneEffect::MeteorBurn, RuneEffect::FallingSunBurn, SkinSkill::MeteorBurn),
                HitBuilder(*_entity).Power(InForce(Meteor)).Credit(Card_Meteor));

    const float size = 1 + ShareOf(SkinSkill::MeteorSize, RuneEffect::MeteorSize, RuneEffect::FallingSunSize);
    StartEffect<FX_Meteor>(HasCard(Meteor) ? "wizard_skill_3" : "FX_Meteor", {point, 0, size}, _entity, hit,
                           withoutGround);
}

// ---- Winter Orb, Blizzard

bool SkillEntity::OnStaffSkill4(const Aim& aim) {
    const auto direction = aim.Direction(aim.indicator.maxSize);
    if (direction) StaffSkill4(*direction);
    return direction.has_value();
}

void SkillEntity::StaffSkill4(Vec2 direction) {
    DropMeteorByChance(SkinSkill::WinterOrbDropsMeteor);
    Shout(NovaFreeze, 2);
    ShadeFor(2);
    ReadyMeteorByChance(WholeOf(SkinSkill::WinterOrbReadiesMeteor, RuneEffect::WinterOrbReadiesMeteor));

    HitBuilder hit(*_entity);
    hit.As(InForce(NovaFreeze))
        .Times(UltimateFactor(NovaFreeze, SkinSkill::WinterOrbDamage, SkinSkill::BlizzardDamage));
    hit.CriticalRate(SkinSkill::WinterOrbCriticalRate).CriticalDamage(SkinSkill::WinterOrbCriticalDamage);
    hit.Monsters(RuneEffect::WinterOrbMonsters, RuneEffect::BlizzardMonsters, SkinSkill::WinterOrbMonsters);
    hit.Bosses(RuneEffect::WinterOrbBosses, RuneEffect::BlizzardBosses, SkinSkill::WinterOrbBosses);
    hit.AgainstBurning(RuneEffect::WinterOrbAgainstBurning, SkinSkill::WinterOrbAgainstBurning,
                       SkinSkill::WinterOrbMoreAgainstBurning);
    hit.Inflict(eCCType::Freeze, 2).Numbers(rareSkillColor, kRareFontSize);

    if (HasCard(NovaFreeze)) {
        const Vec3 eye = _entity->_target ? _entity->_target->GetCenterPos() : _entity->GetCenterPos();
        StartEffect<wizard_skill_4>("wizard_skill_4", {eye, 0, 1 + ShareOf(RuneEffect::BlizzardSize)}, _entity, hit);
    } else {
        StartEffect<FX_FrozenOrb>("FX_FrozenOrb", {_entity->GetCenterPos(), AngleOf(direction)}, _entity, hit);
    }
    StrengthenBy(SkinSkill::WinterOrbBuff, Buff::WinterOrbCostume, 3);
}
