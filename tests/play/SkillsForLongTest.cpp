// Automatic play with every class, rune and costume skill.
#include "engine/world/Visual.h"
#include "skills/SkillsInPlay.h"

using SkillsForLong = SkillsInPlay;

TEST_F(SkillsForLong, HalfAnHourOfAutomaticPlayLeavesNothingBehind) {
    BonusTable bonuses({.cached = Bonus::Cached()});
    for (const auto& rune : NamesOf(RuneEffect()).entries) bonuses.runes[RuneEffect(rune.value)] = {3, 2};
    for (const auto& skill : NamesOf(SkinSkill()).entries) bonuses.skinSkills[SkinSkill(skill.value)] = 2;
    bonuses.mastery[Mastery::ChainLightning] = 20;
    bonuses.cached.attack_damage = 20;
    CvsInGame::_auto = true;

    // Each class with and without its cards; now and then the stage changes just after a cast.
    int casts = 0;
    bool interrupt = false;
    SkillEntity::OnEventUseSkill.Add(&Hero(), [&] { interrupt = ++casts % 23 == 0; });
    for (int turn = 0; turn < 8; turn++) {
        Take(turn / 2 + 1);
        bonuses.synergies[eSynergy(turn / 2 + 1)] = turn % 2 * 8;
        for (const double end = Clock::real + 225; Clock::real < end; Frame(0.05))
            if (std::exchange(interrupt, false)) Game().EnterStage(eStageType::Wave, true);
    }
    for (int id = 1; id <= 16; id++) EXPECT_GT(Uses(id), 5) << id;

    CvsInGame::_auto = false;
    bonuses.cached.attack_damage = 0;
    Run(5);  // a change of stage that is still under way would start the fight again after its stop
    RunUntil([] { return Game()._isPlaying; }, 30);
    Game().EnterStage(eStageType::Wave, true);
    RunUntil([] { return Game()._isPlaying; }, 30);
    Game().StopDungeon();
    Game()._isPlaying = false;  // takes back the charms of a boss stage
    ZTEntity::ins->EnemyAllKill();
    Run(25);
    EXPECT_EQ(EffectsLeft(), std::vector<std::string>());
    EXPECT_FALSE(Hero()._updateLock || Hero().IsForceMoving() || Hero()._reflectHitInfo);
    EXPECT_EQ(Hero()._protectPer, 0);
    EXPECT_EQ(Hero().spine->color.a, 255);
    EXPECT_EQ(Hero()._ccEntity->_dodgePerNesting, 0);
    EXPECT_EQ(root.Find("skillFade")->Get<Picture>()->color.a, 0);
    EXPECT_EQ(Clock::scale, 1);
}
