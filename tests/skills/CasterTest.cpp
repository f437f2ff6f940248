// From the press to the cooldown, and the aim indicator.
#include "core/PlayerPrefEx.h"
#include "skills/CastTest.h"
#include "stage/loop/ZTGame.h"

namespace {

using enum eSkillType;
using Answer = eSkillReturnType;
using Caster = CastTest;

TEST_F(Caster, AnswersAPress) {
    // The game object is made by hand, as the check asks it whether a stage is being played; until
    // then a press is cancelled.
    ZTGame* game = root.AddChild("never shown")->Add<ZTGame>();
    ZTGame::ins = game;
    EXPECT_EQ(caster().SkillCheck(Skill_1, false), Answer::Cancel);
    game->_isPlaying = true;
    EXPECT_EQ(caster().SkillCheck(Skill_1, false), Answer::None);
    EXPECT_EQ(caster().SkillCheck(Skill_1, true), Answer::Cancel);
    EXPECT_EQ(caster().SkillCheck(Skill_4, false), Answer::Use);
    EXPECT_EQ(caster().SkillCheck(NovaFreeze, false), Answer::None);
    HoldCards();
    // With the cards held the same press is answered by the variant's rule, which differs for
    // NovaFreeze but not for Meteor.
    EXPECT_EQ(caster().SkillCheck(NovaFreeze, false), Answer::Use);
    EXPECT_EQ(caster().SkillCheck(Meteor, false), Answer::None);

    caster().CoolTimeFillMax(Skill_1);
    EXPECT_EQ(caster().SkillCheck(Skill_1, false), Answer::Cancel);
    // Skill_2 has no cooldown running, so the lock alone cancels it.
    hero->_updateLock = true;
    EXPECT_EQ(caster().SkillCheck(Skill_2, false), Answer::Cancel);
    // In the tutorial the check lets the press through despite the cooldown and the lock, but the
    // release still refuses. An answer of None is therefore no promise of a cast.
    game->_stageType = eStageType::Tutorial;
    EXPECT_EQ(caster().SkillCheck(Skill_1, false), Answer::None);
    EXPECT_FALSE(Cast(Skill_1, {1, 0}));
}

TEST_F(Caster, RefusesATapWhoseTargetIsOutOfReachAndStartsNoCooldown) {
    // The distance up to which a tap finds a target, for each skill.
    const std::pair<eSkillType, double> kReach[] = {{Skill_1, 7},        {Skill_2, 3.3},  {PoisonDash, 7},
                                                    {RollingSpear, 3.3}, {PoisonBall, 7}, {PoisonExplo, 7},
                                                    {Thunder, 9},        {Meteor, 12.5},  {NovaFreeze, 10}};
    Entity* dummy = Noting({});
    for (const auto& [skill, reach] : kReach) {
        // First 0.1 beyond the reach, then 0.1 within it: for Skill_1 a dummy at 7.1 is refused
        // and one at 6.9 is struck. The cooldown can be compared with 0 because each skill is cast
        // only once here.
        dummy->node->position = hero->GetPosition() + Vec3(reach + 0.1, 0);
        EXPECT_FALSE(Cast(skill)) << NameOf(skill);
        EXPECT_EQ(Cooldown(skill), 0);
        dummy->node->position.x -= 0.2;
        EXPECT_TRUE(Cast(skill)) << NameOf(skill);
        Run(1.5);
        // Some casts carry the hero along, so he is put back for the next skill.
        hero->node->position = {};
    }
}

TEST_F(Caster, AnAimedCastGoesWhereTheStickPoints) {
    // The nearer dummy stands on the opposite side, so a cast that ignored the stick and took the
    // closest target would show. ChainShot alone may touch both.
    Entity *near = Noting({3, 0}), *aimedAt = Noting({-7.5, 0});
    for (const eSkillType skill : {MultiShot, ChainShot, AroundShot, PoisonBall, Thunder, Meteor}) {
        blows.clear();
        ASSERT_TRUE(Cast(skill, {-1, 0}));
        Run(6);
        EXPECT_TRUE(blows.contains(aimedAt)) << NameOf(skill);
        if (skill != ChainShot) EXPECT_FALSE(blows.contains(near)) << NameOf(skill);
    }
}

TEST_F(Caster, CountsUsesOnlyAfterTheTutorialAndAppliesMasteries) {
    int uses = 0;
    SkillEntity::OnEventUseSkill.Add(hero, [&] { uses++; });
    // The certain cooldown reset is also what lets Skill_3 be cast twice in a row below.
    bonuses.mastery = {{Mastery::HealOnSkill, 100}, {Mastery::DodgeOnSkill, 15}, {Mastery::CooldownResetOnSkill, 100}};
    hero->_hp = 100;
    Player::GetGamePlayData().tutorialFinished = false;
    EXPECT_TRUE(Cast(Skill_3));
    // Masteries work during the tutorial too; only the use is not counted.
    EXPECT_EQ(hero->_hp, 150);
    EXPECT_EQ(hero->_ccEntity->_dodgePerNesting, 15);
    EXPECT_EQ(uses, 0);

    Player::GetGamePlayData().tutorialFinished = true;
    EXPECT_TRUE(Cast(Skill_3));
    EXPECT_EQ(uses, 1);
    // The counter is kept under the skill's number, and it holds the second cast alone.
    EXPECT_EQ(PlayerPrefEx::getInt("skill_use_count_temp_3"), 1);
}

TEST_F(Caster, AChargeGrowsWithTimeAndRunesAndATapHasNoneOfTheLast) {
    bonuses.runes = {{RuneEffect::MaelstromCharge, {100, 0}}, {RuneEffect::MaelstromSize, {50, 0}}};
    SkillRange* gauge = caster().CreateSkillRange(Skill_3);
    // The time is chosen to fill a quarter of the gauge, which the rune's 100 percent doubles to
    // 0.5.
    gauge->OnRefresh({}, float(0.25 / gauge->pressedTimeSpeed), false);
    EXPECT_TRUE(gauge->node->Active());
    EXPECT_FLOAT_EQ(gauge->_value1, 0.5f);
    // Held far longer than a full charge needs: the size stops at its maximum, plus the rune's 50
    // percent of the smallest size.
    gauge->OnRefresh({}, 9, false);
    EXPECT_NEAR(gauge->ts2->scale.x, gauge->maxSize + 0.5 * gauge->minSize, 1e-5);
    gauge->RemoveObject();

    // The pool must hand out the same object again, or the checks below would say nothing about
    // what is left from its last life.
    ASSERT_EQ(caster().CreateSkillRange(Skill_3), gauge);
    EXPECT_FLOAT_EQ(gauge->_value1, 0.1f);
    EXPECT_LT(gauge->ts2->scale.x, 1.2 * gauge->minSize);
}

}  // namespace
