// The casts of the dagger.
#include "battle/field/UnitEffects.h"
#include "engine/scene/Tween.h"
#include "rules/Relic.h"
#include "skills/casts/Casting.h"
#include "skills/effects/DaggerEffects.h"

using enum eSkillType;

// ---- Viper Step, Serpent Bloom

bool SkillEntity::OnRogueSkill1(const Aim& aim) {
    ResetCoolTime(PoisonExplo, ValueOf(RuneEffect::ViperStepHastensNightshade));
    DodgeBy(RuneEffect::ViperStepDodge);
    const auto end = aim.DashThrough();
    if (!end) return false;
    StrengthenBy(RuneEffect::ViperStepBuff);
    RogueSkill1(*end);
    return true;
}

// The kills come after the cast has set the cooldown, so each of them can end it.
void SkillEntity::RogueSkill1(Vec3 end) {
    const HitPtr hit =
        HitBuilder(*_entity)
            .Power(InForce(PoisonDash))
            .Inflict(eCCType::Poison, 2 + WholeOf(RuneEffect::ViperStepPoison, SkinSkill::ViperStepPoison));
    hit->_forceNormalMonsterDeathPercent += WholeOf(SkinSkill::ViperStepExecutes);
    Jolt();
    ShowEffect("FXSmoke", {_entity->GetPosition()});
    ShowEffect("FX_RollingSpear", {_entity->GetCenterPos(), AngleOf(end - _entity->GetPosition()), 1, node});
    AddBossTimerByChance(SkinSkill::ViperStepBossTime);
    Dash(end, {.pace = 1.5f,
               .hit = hit,
               .onKill = [] { ResetCoolTime(PoisonDash, -1); },
               .onArrival = [this, hit] { BurstIntoVenom(*hit); }});
}

void SkillEntity::BurstIntoVenom(const HitInfo& dashHit) const {
    if (!HasCard(PoisonDash)) return;
    ZTSound::PlaySingleSound("sfx_hero_skill_card_9");
    HitBuilder hit = HitBuilder::CopyOf(dashHit);
    hit->_ccData.clear();
    hit.Afresh().SecondPower(Card_PoisonDash).Credit(Card_PoisonDash);
    hit.Inflict(eCCType::Poison, 2 + WholeOf(SkinSkill::SerpentBloomPoison, RuneEffect::SerpentBloomPoison));
    hit.AgainstPoisoned(RuneEffect::SerpentBloomAgainstPoisoned)
        .CriticalDamage(SkinSkill::FangFlurryAndBloomCriticalDamage);
    StrengthenBy(RuneEffect::SerpentBloomBuff);
    StartEffect<VenomBurst>("rogue_skill_1", {_entity->GetPosition(), 0, 1 + ShareOf(RuneEffect::SerpentBloomSize)},
                            _entity, hit);
}

// ---- Fang Flurry, Shadow Fangs

bool SkillEntity::OnRogueSkill2(const Aim& aim) {
    const auto direction = aim.Direction(aim.indicator.range);
    if (direction)
        RogueSkill2(*direction, 8 + WholeOf(RuneEffect::FangFlurryStabs, SkinSkill::FangFlurryStabs,
                                            SkinSkill::FangFlurryMoreStabs));
    return direction.has_value();
}

void SkillEntity::RogueSkill2(Vec2 direction, int stabs) {
    const double angle = AngleOf(direction);
    ResetCoolTime(PoisonExplo, ValueOf(RuneEffect::FangFlurryHastensNightshade));
    DodgeBy(RuneEffect::FangFlurryDodge);
    Lock(_entity->GetPosition() + Vec3(direction));

    const int poison =
        1 + Chance::Above1To100(ValueOf(SkinSkill::FangFlurryPoisonChance)) + WholeOf(RuneEffect::ShadowFangsPoison);
    const HitPtr hit = HitBuilder(*_entity)
                           .As(InForce(RollingSpear))
                           .CriticalDamage(SkinSkill::FangFlurryAndBloomCriticalDamage, SkinSkill::FangFlurryLongFangs)
                           .Inflict(eCCType::Poison, poison)
                           .KnockBack(0.2f)
                           .AgainstPoisoned(RuneEffect::ShadowFangsAgainstPoisoned);
    Repeat(stabs, 0.1, [=, this](int i) {
        Jolt();
        _entity->SetAnimation(eState::Attack, false, 4.5f, true);
        StabWithFang(*_entity, HitBuilder::CopyOf(*hit), _entity->GetCenterPos(), angle, node);
        if (i == stabs - 1) Free();
    });

    if (!HasCard(RollingSpear)) return;
    const SkillSpecData& row = RowOf(Card_RollingSpear);
    const int shadows =
        Truncate<int>(row.value_1) +
        WholeOf(RuneEffect::ShadowFangsShadows, SkinSkill::ShadowFangsShadows, SkinSkill::ShadowFangsMoreShadows);
    const int stabsOfEach =
        Truncate<int>(row.value_2) +
        WholeOf(RuneEffect::ShadowFangsStabs, SkinSkill::ShadowFangsStabs, SkinSkill::ShadowFangsMoreStabs);
    StartEffect<RogueShadow>("RogueShadow", {_entity->GetCenterPos(), angle}, _entity, hit, shadows, stabsOfEach);
}

// ---- Venom Flask, Witch's Brew

bool SkillEntity::OnRogueSkill3(const Aim& aim) {
    const auto point = aim.Point();
    if (point) RogueSkill3(*point);
    return point.has_value();
}

void SkillEntity::RogueSkill3(Vec3 point) {
    const Bonus stronger = Bonus::Of(SkinSkill::VenomFlaskPoison);
    const HitPtr hit = HitBuilder(*_entity)
                           .As(InForce(PoisonBall))
                           .Times(1 + ShareOf(SkinSkill::VenomFlaskDamage))
                           .Inflict(eCCType::Poison, stronger ? Truncate<int>(std::nearbyint(stronger.value)) : 1);
    StartEffect<FX_PoisonBall>("FX_PoisonBall", {_entity->GetCenterPos()}, _entity, hit, point);
}

// ---- Nightshade, Eclipse

bool SkillEntity::OnRogueSkill4(const Aim& aim) {
    const auto point = aim.Point();
    if (!point || _entity->_updateLock) return false;
    RogueSkill4(*point);
    return true;
}

static HitBuilder NightshadeHit(Entity& hero) {
    return HitBuilder(hero)
        .AgainstPoisoned(RuneEffect::EclipseAgainstPoisoned)
        .CriticalRate(RuneEffect::EclipseCriticalRate)
        .Monsters(RuneEffect::EclipseMonsters)
        .Bosses(RuneEffect::EclipseBosses);
}

void SkillEntity::RogueSkill4(Vec3 point) {
    HitBuilder hit = NightshadeHit(*_entity);
    hit->_poisonBoom = true;
    hit->_fontSize = kRareFontSize;
    hit.As(InForce(PoisonExplo))
        .Times(UltimateFactor(PoisonExplo, SkinSkill::NightshadeMoreDamage, SkinSkill::EclipseDamage));
    hit.Monsters(RuneEffect::NightshadeMonsters, SkinSkill::NightshadeMonsters)
        .Bosses(RuneEffect::NightshadeBosses, SkinSkill::NightshadeBosses);
    hit.CriticalDamage(SkinSkill::NightshadeCriticalDamage);
    if (Owns(Relic::NightshadePoison)) hit.Inflict(eCCType::Poison, WholeOf(Relic::NightshadePoison));

    _entity->_updateLock = true;
    if (!HasCard(PoisonExplo)) return VanishAndStrike(point, hit);
    ShadeFor(0.2);
    Later(0.1, [=, this] {
        ShowEffect("rogue_skill_4", {_entity->GetCenterPos(), AngleOf(point - _entity->GetPosition())});
    });
    Later(0.2, [=, this] { CutAcrossField(point, hit); });
}

void SkillEntity::VanishAndStrike(Vec3 point, HitPtr hit) {
    if (Node* smoke = ShowEffect("FX_PoisonExplo_Cast", {_entity->GetPosition()}))
        smoke->scale.x = _entity->GetDirection();
    ShadeFor(0.7);
    _entity->node->SetWorldPosition(Utils::EndPosCheck(point));
    _entity->smokeTrail->SetActive(false);
    _entity->SetSpineColor({.a = 0});
    StartEffect<FX_PoisonExplo>("FX_PoisonExplo", {point}, _entity, std::move(hit));
    Later(1, [this] {
        Shout(PoisonExplo, 0.8f);
        _entity->smokeTrail->SetActive(true);
        Progress(node, 0.25, [this](double share) { _entity->SetSpineColor(Color().WithAlpha(share)); });
        Free();
    });
}

void SkillEntity::CutAcrossField(Vec3 point, HitPtr burst) {
    constexpr double kDistance = 7.5;
    ZTSound::PlaySingleSound("sfx_hero_skill_card_12");
    Utils::StartNewEarthQuake(0.5, 0, 0.35);
    Shout(PoisonExplo, 0.8f);

    const Vec3 from = _entity->GetPosition();
    const HitPtr cut =
        NightshadeHit(*_entity).SecondPower(Card_PoisonExplo).Credit(Card_PoisonExplo).Numbers(kVenomNumbers, 65);
    ColliderAttack::CreateColliderAt(from, _entity, cut, {.collSize = kWholeField, .hitFxName = "rogue_skill_4_hit"});
    Later(0.3, [=, this] {
        ColliderAttack::CreateColliderAt(_entity->GetPosition(), _entity, burst, {.collSize = kWholeField});
    });
    Rush(from + Vec3(Vec2(point - from).Unit() * kDistance), 80, 0.55f, [this] { Free(); });
}
