// The casts of the bow.
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "cards/model/CardSpecs.h"
#include "skills/casts/Casting.h"
#include "skills/effects/BowEffects.h"

using enum eSkillType;

namespace {

constexpr std::string_view kArrow = "HeroArrowProjectile", kFirefly = "archer_skill_2";
constexpr float kCostumeBuffSeconds = 5;

// Drawn once for a cast: then all of its arrows stun.
bool DrawStun() { return Chance::AtLeast1To100(ValueOf(SkinSkill::BowSkillsStun)); }

HitBuilder ArrowHit(Entity& hero, bool stuns, std::optional<SkinSkill> criticalDamage) {
    HitBuilder hit(hero);
    if (stuns) hit.Inflict(eCCType::Stun, 2);
    if (criticalDamage) hit.CriticalDamage(*criticalDamage);
    return hit;
}

// The rune's knock-back replaces the usual one instead of adding to it, so with the rune even the
// beams, which pass 0, push enemies back.
HitBuilder VolleyHit(Entity& hero, bool stuns, float knockBack) {
    return ArrowHit(hero, stuns, SkinSkill::SwiftShotAndVolleyCriticalDamage)
        .KnockBack(Owns(RuneEffect::VolleyKnockBack) ? ValueOf(RuneEffect::VolleyKnockBack) : knockBack);
}

// Rounds down: half of 5 arrows is 2, and a small share of a few may come to none.
int PartOf(int count, std::optional<float> share) { return share ? Truncate<int>(float(count) * *share) : count; }

// Hangs on the hit of each arrow from ShootGuided, so homing arrows that Volley or Power Shot send
// along shorten the cooldown of Swift Shot too.
void GuidShotCallBack() { SkillEntity::ResetCoolTime(DashShot, ValueOf(RuneEffect::SwiftShotRefund)); }

HeroArrowProjectile* ShootGuided(Entity& hero, std::string_view item, HitPtr hit, const Entity& target,
                                 double delay = -1, bool endTarget = true) {
    auto* arrow = ZTObjectPool::Take<HeroArrowProjectile>(item, hero.GetCenterPos());
    if (!arrow) return nullptr;
    hit->_hitCallBack = GuidShotCallBack;
    // Power Shot enlarges arrows of the same pool, and one that comes back may still have that
    // scale.
    arrow->node->scale = {1, 1, 1};
    arrow->InitGuidShot(&hero, std::move(hit), target.GetCenterPos(), delay, endTarget);
    if (arrow->goGuid) arrow->goGuid->SetActive(true);
    return arrow;
}

// Strikes with the power of Swift Shot whichever skill asks. The target is looked up at the moment
// of the shot, so delayed arrows follow a change of target and are dropped while there is none.
HeroArrowProjectile* ShootHoming(Entity& hero, std::string_view item, HitBuilder hit) {
    if (!hero._target) return nullptr;
    Utils::StartNewEarthQuake(0.05, 0, 0.05);
    return ShootGuided(hero, item, hit.Power(DashShot), *hero._target);
}

// Each firefly draws a random enemy of its own and does not need the hero's target, unlike a
// homing arrow.
HeroArrowProjectile* ShootFirefly(Entity& hero, HitBuilder hit) {
    const Entity* target = ZTEntity::ins->GetRandomTarget(&hero);
    if (!target) return nullptr;
    hit.As(Card_DashShot).Monsters(RuneEffect::FireflyMonsters).Bosses(RuneEffect::FireflyBosses);
    HeroArrowProjectile* light = ShootGuided(hero, kFirefly, hit, *target, Random::Real(0.4, 0.65), false);
    if (!light) return nullptr;
    light->speed = 70;
    light->_homingAngle = 600;
    return light;
}

void ShootVolleyArrow(Entity& hero, int index, double angle, bool stuns) {
    if (index % 3 == 0) ShowEffect("FXMultiShot", {hero.GetCenterPos(), angle + 90, 1, hero.node});
    Jolt();
    const Vec3 scatter{Random::Real(-0.9, 0.9), Random::Real(-0.9, 0.9)};
    auto* arrow = ZTObjectPool::Take<HeroArrowProjectile>(kArrow, hero.GetCenterPos() + scatter);
    if (!arrow) return;
    arrow->InitArrow(&hero, VolleyHit(hero, stuns, 0.5f).Power(MultiShot), angle, "HeroArrowHit", 45);
    if (arrow->goLaser) arrow->goLaser->SetActive(true);
    // The flag that Swift Shot sets only with its piercing bonus; volley arrows have it from the
    // start.
    arrow->_isSpear = true;
}

// The beams of a cast that follows another each take their own aim, and are only as strong as plain arrows.
void ShootBeam(Entity& hero, Vec3 end, double angle, bool follows, bool stuns) {
    // Asked anew for each delayed beam, so a card lost during the cast ends its remaining beams. A
    // following cast needs no card.
    if (!follows && !HasCard(MultiShot)) return;
    const Vec3 from = hero.GetCenterPos() + Vec3(Random::Real(-1, 1), Random::Real(-2.6, 2.6));
    if (follows) angle = AngleOf((hero._target ? hero._target->GetCenterPos() : end) - from);
    const HitPtr hit = VolleyHit(hero, stuns, 0)
                           .Power(follows ? MultiShot : Card_MultiShot)
                           .Credit(Card_MultiShot)
                           .Monsters(RuneEffect::SunbeamMonsters)
                           .Bosses(RuneEffect::SunbeamBosses);
    StartEffect<archer_skill_1>("archer_skill_1", {from, angle}, &hero, hit);
}

// Degrees to either side of the aim. Up to four arrows have set angles, and from five on they fan
// out evenly: five stand at -30, -15, 0, 15 and 30. As the formula starts at five, it never
// divides by zero; a count below zero gives no arrows.
std::vector<double> SpreadOf(int arrows) {
    static const std::vector<double> kSpreads[] = {{}, {0}, {-8.5, 8.5}, {0, -30, 30}, {-10, 10, 25, -25}};
    if (arrows < std::ssize(kSpreads)) return kSpreads[std::max(arrows, 0)];
    std::vector<double> fan;
    for (int i = 0; i < arrows; i++) fan.push_back(-30 + 60.0 * i / (arrows - 1));
    return fan;
}

void ShootGreatArrow(Entity& hero, double angle, float charge, bool stuns) {
    HitBuilder hit = ArrowHit(hero, stuns, SkinSkill::PowerShotCriticalDamage);
    hit.As(InForce(ChainShot)).Times(1 + charge);
    hit.CriticalRate(RuneEffect::CometCriticalRate).Monsters(RuneEffect::CometMonsters).Bosses(RuneEffect::CometBosses);
    if (Owns(RuneEffect::PowerShotStun)) hit.Inflict(eCCType::Stun, WholeOf(RuneEffect::PowerShotStun));

    if (auto* arrow = ZTObjectPool::Take<HeroArrowProjectile>(kArrow, hero.GetCenterPos())) {
        arrow->InitChain(&hero, hit, angle);
        // A charge of 0.1 gives a scale of 1.95, a full one 6.
        arrow->node->scale = Vec3(1, 1, 1) * ((3 * charge + 1) * 1.5);
        arrow->speed = 40;
    }
    Utils::StartNewEarthQuake(0.13, 0, 0.13);
    Node* flash = ShowEffect("FX_ChargeShot", {hero.GetCenterPos(), angle, 1 + 0.5 * charge});
    // Only with the card does the flash get a hit, and then a copy of its own, apart from the
    // arrow's.
    if (flash && HasCard(ChainShot)) flash->Get<FX_ChargeShot>()->Init(&hero, HitBuilder::CopyOf(*HitPtr(hit)));
}

}  // namespace

void SkillEntity::ShootExtraArrows(int count, std::string_view item, std::optional<SkinSkill> criticalDamage) {
    // The name is copied because the shots come later, when the caller's view may point at
    // nothing.
    Repeat(count, 0.08, [=, this, item = std::string(item)](int) {
        if (auto* arrow = ShootHoming(*_entity, item, ArrowHit(*_entity, false, criticalDamage))) arrow->speed = 35;
    });
}

// ---- Swift Shot, Firefly Shot

bool SkillEntity::OnArcherSkill1(const Aim& aim) {
    ArcherSkill1(aim.DashAside(), aim.IsAuto());
    StrengthenBy(RuneEffect::SwiftShotBuff);
    return true;
}

// Serves three callers: the player's cast, a share that follows Volley, and a forced count from
// elsewhere. Only the first may move the hero or set off a Volley in turn, so `end` matters to it
// alone and ShootForcedArrows can leave it empty.
void SkillEntity::ArcherSkill1(Vec3 end, bool isAuto, std::optional<float> share, std::optional<int> forcedCount) {
    constexpr float kTooNear = 5;
    const bool byPlayer = !share && !forcedCount, card = HasCard(DashShot);
    StrengthenBy(SkinSkill::SwiftShotBuff, Buff::SwiftShotCostume, kCostumeBuffSeconds);
    Jolt();
    // An automatic cast leaps only if an enemy stands within 5 of the hero; one aimed by hand does
    // so always.
    if (byPlayer && (!isAuto || !ZTEntity::ins->GetTargetsInRange(_entity->GetPosition(), kTooNear).empty())) {
        ShowEffect("FX_Leap", {_entity->GetPosition()});
        Dash(end, {.pace = 2.5f});
    }
    AddBossTimerByChance(SkinSkill::SwiftShotBossTime);

    // Without the card, 2 bonus arrows make 6, of which a share of 0.5 shoots 3.
    const int all = (card ? Truncate<int>(RowOf(Card_DashShot).value_1) : 4) +
                    WholeOf(SkinSkill::SwiftShotArrows, SkinSkill::SwiftShotMoreArrows, RuneEffect::SwiftShotArrows,
                            RuneEffect::FireflyArrows);
    const bool pierces = Owns(SkinSkill::SwiftShotPierces), stuns = DrawStun();
    const auto shoot = [=, this](int) {
        const HitBuilder hit = ArrowHit(*_entity, stuns, SkinSkill::SwiftShotAndVolleyCriticalDamage);
        // Without the card, a following cast borrows the look of a firefly but shoots plain homing
        // arrows.
        auto* arrow = card ? ShootFirefly(*_entity, hit) : ShootHoming(*_entity, share ? kFirefly : kArrow, hit);
        if (arrow) arrow->_isSpear = pierces;
    };
    const int count = forcedCount.value_or(PartOf(all, share));
    if (!card) return Repeat(count, 0.05, shoot);
    // Three leave together: seven go as 3, 3 and 1, at 0, 0.1 and 0.2 seconds.
    Repeat(count, 0.1, shoot, 3);
    // The share it passes also keeps the Volley from casting Swift Shot back, which could go on
    // without end.
    if (byPlayer && Owns(RuneEffect::FireflyCastsVolley) && _entity->_target)
        ArcherSkill2(_entity->_target->GetCenterPos(), ShareOf(RuneEffect::FireflyCastsVolley));
}

// ---- Volley, Sunbeam Volley

bool SkillEntity::OnArcherSkill2(const Aim& aim) {
    ArcherSkill2(aim.ShotAt());
    return true;
}

void SkillEntity::ArcherSkill2(Vec3 end, std::optional<float> share) {
    const bool card = HasCard(MultiShot);
    StrengthenBy(RuneEffect::VolleyBuff);
    StrengthenBy(SkinSkill::VolleyBuff, Buff::VolleyCostume, kCostumeBuffSeconds);
    if (!card) {
        Lock(end, 3.5f);
        Later(0.3, [this] { Free(); });
    }

    const bool stuns = DrawStun();
    // Taken once, so the whole volley keeps its direction even if the target moves; each arrow
    // still starts from the hero's place at that moment.
    const double angle = AngleOf(end - _entity->GetPosition());
    if (card || share) {
        const int beams = Truncate<int>(RowOf(Card_MultiShot).value_1) +
                          WholeOf(SkinSkill::SunbeamBeams, SkinSkill::SunbeamMoreBeams, RuneEffect::SunbeamBeams);
        const auto shoot = [=, this](int) { ShootBeam(*_entity, end, angle, share.has_value(), stuns); };
        // Two at a time: five beams leave at 0, 0.15 and 0.3 seconds.
        Repeat(PartOf(beams, share), 0.15, shoot, 2);
        if (!share && Owns(RuneEffect::SunbeamCastsSwiftShot) && _entity->_target)
            ArcherSkill1(_entity->_target->GetCenterPos(), true, ShareOf(RuneEffect::SunbeamCastsSwiftShot));
    } else {
        // The last of the eight arrows leaves at 0.35 seconds, just after the hero is due to be
        // freed.
        Repeat(8, 0.05, [=, this](int i) { ShootVolleyArrow(*_entity, i, angle, stuns); });
    }
    ShootExtraArrows(WholeOf(SkinSkill::VolleyHoming, RuneEffect::VolleyHoming),
                     card || HasCard(DashShot) ? kFirefly : kArrow, SkinSkill::SwiftShotAndVolleyCriticalDamage);
}

// ---- Power Shot, Comet Shot

bool SkillEntity::OnArcherSkill3(const Aim& aim) {
    ArcherSkill3(aim.ShotAt(), aim.indicator._value1);
    return true;
}

void SkillEntity::ArcherSkill3(Vec3 end, float charge) {
    StrengthenBy(RuneEffect::PowerShotBuff);
    StrengthenBy(SkinSkill::PowerShotBuff, Buff::PowerShotCostume, kCostumeBuffSeconds);
    Lock(end, 3.5f);
    Later(0.25, [this] { Free(); });
    ShootExtraArrows(WholeOf(SkinSkill::PowerShotHoming, RuneEffect::PowerShotHoming), kArrow,
                     SkinSkill::PowerShotCriticalDamage);

    // The rune's number takes the place of the single arrow, and the skin's is added: 3 and 1 make
    // 4, which SpreadOf sets at -10, 10, 25 and -25.
    const int arrows =
        (Owns(RuneEffect::CometArrows) ? WholeOf(RuneEffect::CometArrows) : 1) + WholeOf(SkinSkill::PowerShotArrows);
    const bool stuns = DrawStun();
    for (const double spread : SpreadOf(arrows))
        ShootGreatArrow(*_entity, AngleOf(end - _entity->GetPosition()) + spread, charge, stuns);
}

// ---- Arrow Storm, Star Rain

bool SkillEntity::OnArcherSkill4(const Aim& aim) {
    const Vec2 direction = aim.AnyDirection();
    ArcherSkill4(AngleOf(direction));
    // Straight up or down counts as right.
    _entity->SetDirection(direction.x < 0 ? -1 : 1);
    return true;
}

void SkillEntity::ArcherSkill4(double angle) {
    HitBuilder hit(*_entity);
    hit.As(InForce(AroundShot))
        .Times(UltimateFactor(AroundShot, SkinSkill::ArrowStormDamage, SkinSkill::StarRainMoreDamage));
    hit.Bosses(RuneEffect::ArrowStormBosses, SkinSkill::ArrowStormBosses)
        .Monsters(RuneEffect::ArrowStormMonsters, SkinSkill::ArrowStormMonsters);
    hit.Numbers(rareSkillColor, kRareFontSize);
    // Leaves before the lock below, so this form does not hold the hero while the stars fall.
    if (HasCard(AroundShot)) return RainStars(hit);

    // The storm brings the light back and frees the hero.
    if (!StartEffect<FX_ArcherSkill4>("FX_ArcherSkill4", {_entity->GetPosition()}, _entity, hit, angle)) return;
    // Shade and lock come only once the storm has started, for nothing else here would lift them.
    Shade(true);
    _entity->SetAnimation(eState::Attack, false, 0.5f, true);
    _entity->_updateLock = true;
}

void SkillEntity::RainStars(HitBuilder builder) {
    const SkillSpecData& row = RowOf(Card_AroundShot);
    const int usual = Truncate<int>(row.value_1);
    Shout(AroundShot, 0.7f);
    // Counts the card's own spots alone: 8 of them give 5.5 seconds, however many the bonuses add.
    ShadeFor(usual * 0.5 + 1.5);

    const HitPtr hit = builder.CriticalRate(RuneEffect::StarRainCriticalRate)
                           .Monsters(RuneEffect::StarRainMonsters)
                           .Bosses(RuneEffect::StarRainBosses);
    const int spots = usual +
                      WholeOf(RuneEffect::StarRainSpots, SkinSkill::StarRainSpots, SkinSkill::StarRainMoreSpots) +
                      Bonus::CardSet(eMonsterCardSetBuff::archer_skill_4_extend).Whole();
    // A spot that finds no enemy when its turn comes is skipped, not put off. Each star gets its
    // own copy of the hit, as all the steps share this one.
    Repeat(spots, 0.5 - ValueOf(SkinSkill::StarRainSooner), [this, hit, strikeGap = row.value_2](int) {
        const Entity* target = ZTEntity::ins->GetRandomTarget(_entity);
        if (!target) return;
        const Vec2 spot = Vec2(target->GetPosition()) + Vec2{Random::Real(-2, 2), Random::Real(-2, 2)};
        StartEffect<archer_skill_4>("archer_skill_4", {spot}, _entity, 4.f, HitBuilder::CopyOf(*hit), strikeGap);
    });
}
