// Every cast, and what runes and costumes change in them.
#include "skills/CastTest.h"

namespace {

using enum eSkillType;
// Both marks are -1, which no real count or time can be, and they switch off the check of their
// column.
constexpr int kSome = -1;  // it depends on the luck of a flight
constexpr double kAnyTime = -1;

// What one cast does to three dummies in a row, with the hero at the origin and the damage values
// of CastTest. The rows of the variants expect the cards to be held.
struct Expected {
    eSkillType skill;
    // What the first dummy of the row takes, or the first that is hit where luck chooses them.
    int hits;
    // The first and last blow differ where a skill has a second stage: Card_ChainShot opens with
    // 600 and ends with 450.
    int64_t firstDamage, lastDamage;
    // Counted from the cast; equal values mean a single moment, as for PoisonExplo at 1.05.
    double firstSecond, lastSecond;
    int dummies;  // of the three, that are hit
    double lock;  // seconds for which the hero is held
};

// GoogleTest finds this by its name and parameter type and prints the skill for a failing row
// instead of raw bytes.
void PrintTo(const Expected& row, std::ostream* out) { *out << NameOf(row.skill); }

// clang-format off
const Expected kCasts[] = {
    {Skill_1,           1,     200, 200, 0,        0,        3,     0.22},
    {Skill_2,           6,     200, 200, 0.05,     0.55,     1,     0.8},
    {Skill_3,           1,     200, 200, 0,        0,        2,     0},
    {Skill_4,           kSome, 200, 200, kAnyTime, kAnyTime, 3,     0},
    {DashShot,          kSome, 200, 200, kAnyTime, kAnyTime, kSome, 0.22},
    {MultiShot,         kSome, 200, 200, kAnyTime, kAnyTime, kSome, 0.3},
    {ChainShot,         1,     400, 400, 0,        0,        3,     0.25},
    {AroundShot,        6,     200, 200, 1,        2,        3,     2.2},
    {PoisonDash,        1,     200, 200, 0,        0,        3,     0.22},
    {RollingSpear,      8,     200, 200, 0.05,     0.75,     1,     0.7},
    {PoisonBall,        8,     200, 200, 0.5,      4.1,      2,     0},
    {PoisonExplo,       1,     600, 600, 1.05,     1.05,     1,     1},
    {ThunderDash,       kSome, 200, 200, kAnyTime, kAnyTime, kSome, 0.22},
    {Thunder,           5,     200, 200, kAnyTime, kAnyTime, 2,     0},
    {Meteor,            5,     200, 200, 0.47,     2.47,     2,     0},
    {NovaFreeze,        kSome, 200, 200, kAnyTime, kAnyTime, 3,     0},
    {Card_Skill_1,      7,     300, 300, 0,        2.6,      3,     0.22},
    {Card_Skill_2,      kSome, 120, 120, kAnyTime, kAnyTime, 3,     0.8},
    {Card_Skill_3,      2,     300, 400, 0,        3.05,     2,     0},
    {Card_Skill_4,      kSome, 250, 300, 1.05,     kAnyTime, 3,     0},
    {Card_DashShot,     kSome, 300, 300, kAnyTime, kAnyTime, kSome, 0.22},
    {Card_MultiShot,    kSome, 300, 300, kAnyTime, kAnyTime, kSome, 0},
    {Card_ChainShot,    2,     600, 450, 0,        1,        3,     0.25},
    {Card_AroundShot,   kSome, 300, 300, kAnyTime, kAnyTime, 3,     0},
    {Card_PoisonDash,   2,     300, 150, 0,        0.47,     3,     0.22},
    {Card_RollingSpear, 23,    300, 300, 0.05,     0.98,     kSome, 0.7},
    {Card_PoisonBall,   9,     300, 300, 0.5,      4.1,      2,     0},
    {Card_PoisonExplo,  2,     600, 900, 0.25,     0.55,     3,     0.3},
    {Card_ThunderDash,  kSome, 300, 300, kAnyTime, kAnyTime, kSome, 0.22},
    {Card_Thunder,      7,     300, 110, kAnyTime, 4.05,     2,     0},
    {Card_Meteor,       12,    420, 420, 0.45,     3.55,     2,     0},
    {Card_NovaFreeze,   16,    300, 300, 0,        4.8,      3,     0},
};
// clang-format on

class EveryCast : public CastTest, public testing::WithParamInterface<Expected> {};

TEST_P(EveryCast, StrikesARowOfDummiesAndLeavesNothingBehind) {
    constexpr double kLate = 0.13;  // each timed step may begin a frame late
    const Expected& expected = GetParam();
    // A variant stands 16 places after its plain skill, so the remainder gives the skill to press.
    // Cast is always asked for the plain one, and holding the cards turns it into the variant.
    const auto base = eSkillType(int(expected.skill) % 16);
    if (base != expected.skill) HoldCards();
    std::vector<Entity*> row;
    // The comparison counts as 1 when true, so for these two dashes the last dummy stands at 6.4
    // instead of 7.4.
    for (const double x : {2.2, 4.6, 7.4 - (base == Skill_1 || base == PoisonDash)}) row.push_back(Noting({x, 0}));
    Entity* first = row.front();
    // This skill deals its damage once per stack of poison: 3 stacks at 200 give the 600 of the
    // table.
    if (base == PoisonExplo) first->_ccEntity->PushCnt(eCCType::Poison, 3);

    ASSERT_TRUE(Cast(base));
    EXPECT_FLOAT_EQ(Cooldown(base), 10);
    // RunUntil tells how many seconds passed, which is 0 for a cast that does not hold the hero.
    EXPECT_NEAR(RunUntil([&] { return !hero->_updateLock; }), expected.lock, 0.06);
    // Longer than the last blow of any row and than the cooldown, so the effects can end and the
    // second cast below is ready.
    Run(16);

    // Where luck picks the targets, the dummies that were missed are dropped, and the nearest of
    // those hit is examined.
    if (expected.dummies == kSome) std::erase_if(row, [this](Entity* dummy) { return !blows.contains(dummy); });
    ASSERT_FALSE(row.empty());
    // Were this dummy never hit, the lookup would add an empty entry, which the next line catches
    // before the entries are counted.
    const Blows& taken = blows[row.front()];
    ASSERT_FALSE(taken.empty());
    if (expected.hits != kSome) EXPECT_EQ(std::ssize(taken), expected.hits);
    EXPECT_NEAR(double(taken.front().damage), double(expected.firstDamage), 3);
    EXPECT_NEAR(double(taken.back().damage), double(expected.lastDamage), 3);
    if (expected.firstSecond != kAnyTime) EXPECT_NEAR(taken.front().second, expected.firstSecond, kLate);
    if (expected.lastSecond != kAnyTime) EXPECT_NEAR(taken.back().second, expected.lastSecond, kLate);
    if (expected.dummies != kSome) EXPECT_EQ(std::ssize(blows), expected.dummies);

    // After the cast everything borrowed must be returned: pooled effects, tweens, burning, the
    // hero's visibility and his protection.
    EXPECT_EQ(EffectsLeft(), std::vector<std::string>());
    EXPECT_EQ(Tweens::Count(), 0);
    EXPECT_EQ(first->GetCnt(eCCType::Fire), 0);
    EXPECT_EQ(hero->spine->color.a, 255);
    EXPECT_EQ(hero->_protectPer, 0);

    // The second cast reuses pooled objects. One that still remembered whom it hit in its earlier
    // life would pass these dummies by.
    blows.clear();
    if (base == PoisonExplo) first->_ccEntity->PushCnt(eCCType::Poison, 3);
    ASSERT_TRUE(Cast(base));
    Run(5);
    if (expected.dummies != kSome) EXPECT_FALSE(blows.empty()) << "it strikes them again";
}

INSTANTIATE_TEST_SUITE_P(Casts, EveryCast, testing::ValuesIn(kCasts));

using Casts = CastTest;

TEST_F(Casts, RunesAndCostumesAddToWhatACastSendsOut) {
    // Each case casts one skill with the given bonuses and counts how many copies of the named
    // object the pool hands out. Bonuses add up, and each loses its fraction first: the 6 slashes
    // of Skill_2 with 1.9 and 2.9 make 6 + 1 + 2 = 9, whereas the plain sum would give 10. In the
    // same way the 4 swords of Skill_4 and 7 more make 11.
    const struct {
        eSkillType skill;
        BonusNumbers with;
        std::string_view item;
        int count;
    } kCases[] = {
        {Skill_2,
         {.skinSkills = {{SkinSkill::BladeFlurryStrikes, 1.9f}},
          .runes = {{RuneEffect::BladeFlurryStrikes, {2.9f, 0}}}},
         "FX_RollingSlash",
         9},
        {Card_Skill_2, {}, "warrior_skill_2", 2},
        {Card_Skill_2, {.runes = {{RuneEffect::CrescentSooner, {2, 0}}}}, "warrior_skill_2", 3},
        {Card_Skill_2, {.runes = {{RuneEffect::CrescentSooner, {4, 0}}}}, "warrior_skill_2", 1},
        {Card_Skill_2,
         {.skinSkills = {{SkinSkill::CrescentBigFirst, 1}}, .runes = {{RuneEffect::CrescentBigLast, {1, 0}}}},
         "warrior_skill_2_Big",
         2},
        {Skill_4, {.runes = {{RuneEffect::SwordDanceSwords, {7, 0}}}}, "FX_Skill_4", 11},
        {Card_Skill_4,
         {.runes = {{RuneEffect::SkyfallBlades, {1, 0}}, {RuneEffect::SkyfallMoreBlades, {1, 0}}}},
         "warrior_skill_4",
         3},
        {DashShot, {.runes = {{RuneEffect::SwiftShotArrows, {2, 0}}}}, "HeroArrowProjectile", 6},
        {MultiShot, {.runes = {{RuneEffect::VolleyHoming, {2, 0}}}}, "HeroArrowProjectile", 10},
        // Each of these two casts the other, which casts nothing further.
        {Card_DashShot,
         {.runes = {{RuneEffect::FireflyCastsVolley, {50, 0}}, {RuneEffect::SunbeamCastsSwiftShot, {50, 0}}}},
         "archer_skill_1",
         4},
        {Card_MultiShot,
         {.runes = {{RuneEffect::FireflyCastsVolley, {50, 0}}, {RuneEffect::SunbeamCastsSwiftShot, {50, 0}}}},
         "archer_skill_2",
         3},
        {ChainShot,
         {.skinSkills = {{SkinSkill::PowerShotArrows, 2}}, .runes = {{RuneEffect::CometArrows, {3, 0}}}},
         "FX_ChargeShot",
         5},
        {Card_AroundShot, {.runes = {{RuneEffect::StarRainSpots, {2, 0}}}}, "archer_skill_4", 8},
        {Card_AroundShot, {.runes = {{RuneEffect::ArrowStormHoming, {2, 0}}}}, "archer_skill_2", 12},
        {Card_RollingSpear, {.runes = {{RuneEffect::ShadowFangsShadows, {1, 0}}}}, "FX_RollingSpear", 8 + 4 * 5},
        {Card_PoisonBall, {.runes = {{RuneEffect::WitchsBrewRisesAgain, {1, 0}}}}, "rogue_skill_3", 2},
        {Card_ThunderDash, {.runes = {{RuneEffect::FrostfireBolts, {2, 0}}}}, "wizard_skill_1", 6},
        {Card_Thunder, {.skinSkills = {{SkinSkill::TempestLastStrikes, 2}}}, "wizard_skill_2_last_hit", 3},
        {Thunder,
         {.skinSkills = {{SkinSkill::ThunderheadDropsMeteor, 101}, {SkinSkill::ThunderheadEndsInMeteor, 101}}},
         "FX_Meteor",
         2},
        {NovaFreeze, {}, "FX_FrozenOrb_Arrow", 61},
    };
    // It cannot be pushed away and outlives all the cases, so each cast finds a target at the same
    // place.
    Dummy({3, 0}, 1'000'000)->_ccProtected = true;
    const auto handedOut = [&](std::string_view item) {
        // Adds up the lives of all copies with this name, in use or not. A copy that returned and
        // went out again counts each time, so the difference before and after a cast is the number
        // sent out.
        int lives = 0;
        for (const auto& copy : ZTObjectPool::instance->node->children) lives += copy->name == item ? copy->life : 0;
        return lives;
    };
    for (const auto& [skill, with, item, count] : kCases) {
        // Replaces the whole set, so nothing of an earlier case stays, the held cards included.
        // HoldCards must therefore come after it, and plain skills may follow variants in the
        // table.
        static_cast<BonusNumbers&>(bonuses) = with;
        if (int(skill) >= 16) HoldCards();
        hero->node->position = {};
        const int before = handedOut(item);
        ASSERT_TRUE(Cast(eSkillType(int(skill) % 16))) << NameOf(skill);
        // Outlasts the cooldown of 10 seconds, as several cases in a row press the same skill.
        Run(14);
        EXPECT_EQ(handedOut(item) - before, count) << NameOf(skill) << ": " << item;
    }
}

TEST_F(Casts, ARuneAgainstMonstersAddsItsPercentOnceAndOneAgainstBossesNothing) {
    using enum RuneEffect;
    // Plain skills stand before the variants, and this order is needed: the loop replaces only the
    // runes, so once HoldCards has run, the cards stay for all later rows.
    const struct {
        eSkillType skill;
        RuneEffect monsters, bosses;
        double plain;  // the first blow without them
    } kCases[] = {
        {Skill_2, BladeFlurryMonsters, BladeFlurryBosses, 200},
        {Skill_4, SwordDanceMonsters, SwordDanceBosses, 200},
        {AroundShot, ArrowStormMonsters, ArrowStormBosses, 200},
        {PoisonExplo, NightshadeMonsters, NightshadeBosses, 200},
        {NovaFreeze, WinterOrbMonsters, WinterOrbBosses, 200},
        {Card_Skill_4, SkyfallMonsters, SkyfallBosses, 250},
        {Card_MultiShot, SunbeamMonsters, SunbeamBosses, 300},
        {Card_ChainShot, CometMonsters, CometBosses, 600},
        {Card_AroundShot, StarRainMonsters, StarRainBosses, 300},
        {Card_PoisonExplo, EclipseMonsters, EclipseBosses, 600},
        {Card_Thunder, TempestMonsters, TempestBosses, 300},
        {Card_NovaFreeze, BlizzardMonsters, BlizzardBosses, 300},
    };
    Entity* dummy = Noting({2.2, 0});
    for (const auto& [skill, monsters, bosses, plain] : kCases) {
        // The dummy is no boss, so only the 50 percent may count: 200 becomes 300. Both runes
        // together would give 340, and the first applied twice 450, each far outside the tolerance
        // of 4.
        bonuses.runes = {{monsters, {50, 0}}, {bosses, {20, 0}}};
        if (int(skill) >= 16) HoldCards();
        // One stack, so that the plain blow is 200.
        if (skill == PoisonExplo) dummy->_ccEntity->PushCnt(eCCType::Poison, 1);
        hero->node->position = {};
        blows.clear();
        ASSERT_TRUE(Cast(eSkillType(int(skill) % 16))) << NameOf(skill);
        // Past the cooldown, and past the late blows of this cast, which would otherwise be noted
        // for the next one.
        Run(14);
        ASSERT_FALSE(blows[dummy].empty()) << NameOf(skill);
        EXPECT_NEAR(double(blows[dummy].front().damage), plain * 1.5, 4) << NameOf(skill);
    }
}

TEST_F(Casts, ADashDuringAKnockBackEndsAllTheSame) {
    Noting({2, 0});
    // The push goes left while the dash goes right towards the dummy, so two movements want the
    // hero at once.
    hero->ForceMove({-1, 0}, 3, 1, {});
    ASSERT_TRUE(Cast(Skill_1));
    // A little more than the 0.22 seconds for which this dash holds the hero. By then the lock,
    // the striking collider and the trail must be gone.
    Run(0.3);
    EXPECT_FALSE(hero->_updateLock);
    EXPECT_EQ(Live("ColliderAttack"), 0);
    EXPECT_FALSE(hero->goTrail[0]->Active());
}

TEST_F(Casts, TheEndOfACastDoesNotFreeAFallenHero) {
    Noting({2, 0});
    Cast(Skill_2);
    // Skill_2 holds the hero for 0.8 seconds, so he falls in the middle of it, and the run that
    // follows reaches past the moment where the cast would release him.
    hero->Death(true);
    Run(2);
    EXPECT_EQ(caster().SkillCheck(Skill_1, false), eSkillReturnType::Cancel);
}

TEST_F(Casts, EachKillOfEmberDashHealsAlsoWhenItsFlamesComeFirst) {
    bonuses.runes[RuneEffect::EmberDashHeal] = {1, 0};
    // The second round holds the cards, so the variant with the flames is cast on fresh victims.
    for (const bool flames : {false, true}) {
        if (flames) HoldCards();
        // The rounds are 1 second apart, so the cooldown has to be cleared by hand.
        SkillEntity::AllSkillCoolTimeReset();
        hero->node->position = {};
        hero->_hp = 100;
        // With 100 health each dies of the first blow that reaches it, whether from the dash or
        // from a flame. Three kills at 10 health each bring the hero from 100 to 130, and a kill
        // counted twice would show.
        for (const double x : {2.2, 3.4, 4.6}) Dummy({x, 0}, 100);
        ASSERT_TRUE(Cast(Skill_1));
        Run(1);
        EXPECT_EQ(hero->_hp, 130) << flames;
    }
}

TEST_F(Casts, OnlyAKillReadiesViperStepAgain) {
    // The first dash takes 200 of the 300 and leaves the victim alive, so the cooldown keeps
    // running. The second one kills.
    Entity* victim = Dummy({3, 0}, 300);
    Cast(PoisonDash);
    Run(1);
    EXPECT_GT(Cooldown(PoisonDash), 8);
    EXPECT_EQ(victim->GetCnt(eCCType::Poison), 2);

    // Needed for the second cast. Since that cast starts a cooldown of its own, the 0 at the end
    // can only come from the kill.
    SkillEntity::AllSkillCoolTimeReset();
    Cast(PoisonDash);
    Run(1);
    EXPECT_TRUE(victim->IsDeath());
    EXPECT_EQ(Cooldown(PoisonDash), 0);
}

TEST_F(Casts, SwiftShotLeapsOnlyWhenAimedOrCrowdedAndEachArrowShortensItsCooldown) {
    bonuses.runes[RuneEffect::SwiftShotRefund] = {1, 0};
    // Far enough away for the hero not to be crowded, so without a stick he shoots from where he
    // stands.
    Entity* far = Noting({9, 0});
    Cast(DashShot);
    Run(2);
    EXPECT_EQ(hero->GetPosition(), Vec3());
    EXPECT_EQ(blows[far].size(), 4);
    // The cooldown of 10 has run for 2 seconds, and each of the four arrows took off 1 more.
    EXPECT_NEAR(Cooldown(DashShot), 10 - 2 - 4, 0.1);

    SkillEntity::AllSkillCoolTimeReset();
    Cast(DashShot, {0, -0.5});
    Run(1);
    EXPECT_NEAR(hero->GetPosition().y, -2.5, 0.11);
}

TEST_F(Casts, TheWardProtectsAndReflectsUntilItBursts) {
    HoldCards();
    bonuses.runes = {{RuneEffect::IronMaelstromProtection, {20, 0}}, {RuneEffect::IronMaelstromReflects, {50, 0}}};
    // Stands outside the burst, so the only health it loses is what the ward reflects.
    Entity* attacker = Noting({12, 0});
    const auto strike = [&] {
        HitInfo hit{._entity = attacker, ._damage = 100};
        const int64_t before = hero->_hp;
        hero->BeHit(hit);
        return double(before - hero->_hp);
    };
    Cast(Skill_3);
    // Of 100 damage 70 are held off, 20 of them thanks to the rune. The reflection is half of the
    // full blow, 50, and not half of the 30 that came through.
    EXPECT_NEAR(strike(), 30, 1);
    EXPECT_EQ(Lost(attacker), 50);
    // The ward bursts at about 3.05 seconds. Afterwards a blow costs the full 100 and nothing more
    // is reflected.
    Run(3.1);
    EXPECT_EQ(strike(), 100);
    EXPECT_EQ(Lost(attacker), 50);
}

TEST_F(Casts, SwordsThatWereCalledBackDoNotDisturbTheNextCast) {
    Entity* dummy = Noting({3, 0});
    Cast(Skill_4);
    Run(8);
    // Clearing the cooldowns also calls the swords back, well before their time is over.
    SkillEntity::AllSkillCoolTimeReset();
    EXPECT_EQ(Live("FX_Skill_4"), 0);

    blows.clear();
    Cast(Skill_4);
    // The new swords do not strike this early, so a blow by now would come from something the
    // first cast left behind.
    Run(1.95);
    EXPECT_TRUE(blows.empty());
    // Nearly 10 seconds into the second cast all four swords are still out and striking. The first
    // cast is 8 seconds older, so an ending left over from it would have taken them away long
    // before.
    Run(8);
    EXPECT_EQ(Live("FX_Skill_4"), 4);
    EXPECT_GT(blows[dummy].back().second, 9);
}

TEST_F(Casts, FollowUpsOfASwordSpareTheNextLifeOfTheirVictim) {
    // A follow-up deals 50 percent of the sword's 200, which is how the blow of 100 below is
    // recognised.
    bonuses.skinSkills[SkinSkill::SwordDanceFollowUps] = 50;
    Entity* victim = Noting({3, 0});
    Cast(Skill_4);
    RunUntil([&] { return !blows.empty(); });
    // Calls the swords back after the first hit, so that the blows still to come are follow-ups.
    SkillEntity::AllSkillCoolTimeReset();
    Run(1.2);
    EXPECT_EQ(blows[victim].back().damage, 100);

    victim->ForceDeath();
    RunUntil([&] { return !victim->node->Active(); });
    // The pool has to return the very same object, otherwise its untouched health would say
    // nothing. Follow-ups still pending for the fallen victim must not strike the new dummy that
    // took over its body.
    ASSERT_EQ(Dummy({3, 0}), victim);
    Run(5);
    EXPECT_EQ(Lost(victim), 0);
}

}  // namespace
