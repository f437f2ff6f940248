#include "skills/effects/StaffEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/Entity.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"
#include "skills/caster/SkillEntity.h"
#include "skills/model/Variants.h"

COMPONENT(FX_Thunder)
COMPONENT(FX_Thunders)
COMPONENT(FX_Meteor)
COMPONENT(FX_FrozenOrb)
COMPONENT(wizard_skill_4)

using enum eSkillType;

// ---- Lightning

static constexpr auto kSlowName = "ThundersSlow";

static void HitTarget(Entity& unit, const HitInfo& fieldHit, bool lastThunder) {
    constexpr float kCriticalRateOfSlow = 20;
    HitBuilder hit = HitBuilder::CopyOf(fieldHit);
    hit.CriticalRate(RuneEffect::TempestCriticalRate)
        .Monsters(RuneEffect::TempestMonsters)
        .Bosses(RuneEffect::TempestBosses);
    if (Owns(RuneEffect::ThunderheadSlow)) hit->_criticalPer += kCriticalRateOfSlow;
    if (lastThunder) hit.Afresh().SecondPower(Card_Thunder);
    else hit.Power(InForce(Thunder));
    unit.BeHit(*HitPtr(hit));
}

void FX_Thunder::Init() {
    constexpr int kMostShown = 11;
    counted = _fxCreateCnt < kMostShown;
    _fxCreateCnt += counted;
    fx->SetActive(counted);
    Utils::StartNewEarthQuake(0.15, 0, 0.15);
    ZTSound::PlaySingleSound("sfx_hero_skill_013");
}

void FX_Thunder::Hidden() { _fxCreateCnt -= std::exchange(counted, false); }

// Only after a physics step does the trigger know who is inside, and in slow motion not every frame has one.
Routine FX_Thunder::StrikeAround(Ref<Entity> owner, HitPtr fieldHit) {
    if (!atkColl || !owner) co_return;
    atkColl->Init(owner.Get());
    co_await NextStep;
    co_await NextFrame;
    for (const auto& unit : std::vector(atkColl->GetEntityList()))
        if (unit) HitTarget(*unit, *fieldHit, true);
}

void FX_Thunders::Init(Entity* owner, HitPtr hit) {
    const double seconds = 4 + ValueOf(SkinSkill::ThunderheadDuration, RuneEffect::ThunderheadDuration);
    Begin(owner, std::move(hit), {.period = 0.75, .staggered = true, .leavers = Leavers::Spared});
    LastFor(seconds);
    Later(seconds, [this] { RemoveObject(); });
}

void FX_Thunders::Hold(Entity& unit, bool) {
    if (Owns(RuneEffect::ThunderheadSlow))
        unit._slowDic.try_emplace(kSlowName, unit.GetMoveSpeed() * ShareOf(RuneEffect::ThunderheadSlow));
}

void FX_Thunders::Release(Entity& unit) { unit._slowDic.erase(kSlowName); }

void FX_Thunders::Strike(Entity& unit) {
    StartEffect<FX_Thunder>(HasCard(Thunder) ? "wizard_skill_2_hit" : "FX_Thunder", {unit.GetPosition()});
    HitTarget(unit, *_hitInfo, false);
}

void FX_Thunders::RemoveObject() {
    SkillEntity::OfHero()->DropMeteorByChance(SkinSkill::ThunderheadEndsInMeteor);
    if (HasCard(Thunder)) {
        // These fall when the field is back in its pool, so they take along all that they need.
        const auto lastThunder = [at = Place(), owner = _entity, hit = _hitInfo] {
            if (auto* stroke = StartEffect<FX_Thunder>("wizard_skill_2_last_hit", {at}))
                stroke->StrikeAround(owner, hit);
            Utils::StartNewEarthQuake(0.15, 0, 0.3);
            ZTSound::PlaySingleSound("sfx_hero_skill_013");
        };
        for (int i = 0; i <= WholeOf(SkinSkill::TempestLastStrikes); i++) After(i * 0.4, lastThunder);
        for (Entity* unit : Tracked()) HitTarget(*unit, *_hitInfo, false);
    }
    Return();
}

// ---- Meteors

void FX_Meteor::Init(Entity* owner, HitPtr hit, bool withoutGround) {
    goExplo->SetActive(false);
    if (goRainMeteor) goRainMeteor->SetActive(false);
    goProjectile->position = tsStartPos->position;
    goProjectile->SetActive(true);
    MoveTo(goProjectile, {}, 0.42).Curve(Ease::Linear).OnEnd([=, this, owner = Ref(owner)] {
        Impact(*owner, hit, withoutGround);
    });
}

void FX_Meteor::Impact(Entity& owner, HitPtr hit, bool withoutGround) {
    const auto radius = float(4.5 * node->scale.x);
    const bool burns = !withoutGround && HasCard(Meteor);
    Utils::StartNewEarthQuake(0.35, 0, 0.3);
    ColliderAttack::CreateColliderAt(Place(), &owner, std::move(hit), {.collSize = radius});
    goProjectile->SetActive(false);
    goExplo->SetActive(true);
    if (goRainMeteor) goRainMeteor->SetActive(burns);
    ReturnAfter(burns ? 4.5 : 1.5);
    if (!burns) return;

    const HitPtr burn = HitBuilder(owner)
                            .AgainstFrozen(RuneEffect::MeteorAgainstFrozen, RuneEffect::FallingSunAgainstFrozen)
                            .SecondPower(Card_Meteor)
                            .Times(1 + ShareOf(RuneEffect::FallingSunGroundDamage));
    ColliderAttack::CreateColliderAt(Place(), &owner, burn,
                                     {.collSize = radius, .update = true, .duration = 0.5f, .seconds = 3.5});
}

// ---- Frost

void FX_FrozenOrb::Init(Entity* owner, HitPtr hit) {
    ZTSound::PlaySingleSound("sfx_hero_ultimateskill_004");
    _entity = owner;
    _hitInfo = std::move(hit);
    for (const double second : {0.0, 0.35}) ThrowRing(second, 8, 0.075);
    for (const double second : {0.7, 1.3, 1.6}) ThrowRing(second, 15, 0.02);
    Later(1.9, [this] { Shatter(); });
}

void FX_FrozenOrb::EveryFrame() {
    constexpr double kSpeed = 5;
    MoveAhead(*node, kSpeed * Clock::gameFrame);
}

void FX_FrozenOrb::ThrowRing(double second, int shards, double gap) {
    for (int i = 0; i < shards; i++)
        Later(second + i * gap, [this, angle = 360.0 * (i + 1) / shards] {
            if (auto* shard = ZTObjectPool::Take<HeroArrowProjectile>("FX_FrozenOrb_Arrow", Place()))
                shard->InitArrow(_entity.Get(), _hitInfo, angle, "FX_FrozenOrb_Hit", 20);
        });
}

void FX_FrozenOrb::Shatter() {
    ShowEffect("FX_FreezeHit", {{Place().x, Place().y - 0.8}, 0, 2});
    Return();
    SkillEntity::OfHero()->DropMeteorByChance(SkinSkill::WinterOrbEndsInMeteor);
}

void wizard_skill_4::Init(Entity* owner, HitPtr hit) {
    const double seconds = 4 + ValueOf(RuneEffect::BlizzardDuration);
    LastFor(seconds + 1);
    collAtk->Attack(owner, std::move(hit), {.update = true, .duration = 0.3f, .notRemove = true});
    Later(seconds + 1, [this] {
        Return();
        SkillEntity::OfHero()->DropMeteorByChance(SkinSkill::WinterOrbEndsInMeteor);
    });
}
