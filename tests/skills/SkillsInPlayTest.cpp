// Skills in the running game, through the HUD.
#include "StageTest.h"
#include "core/PlayerPrefEx.h"
#include "engine/world/Visual.h"
#include "rules/HeroStatSystem.h"
#include "skills/CastTest.h"
#include "skills/model/SkillRecords.h"
#include "stage/hud/CvsInGame.h"

namespace {

class SkillsInPlay : public StageTest {
protected:
    SkillsInPlay() {
        BootAt(11);
        Player::GetGamePlayData().tutorialFinished = true;
        for (int id = 1; id <= 16; id++) Player::GetSkill(id)->level = 1;
    }

    static void Take(int weaponClass) {
        Hero().RefreshWeaponType(eWeaponClass(weaponClass));
        CvsInGame::RefreshSkill();
    }
    static int Uses(int id) { return PlayerPrefEx::getInt("skill_use_count_temp_" + std::to_string(id)); }
};

TEST_F(SkillsInPlay, ATapOnEachButtonCastsItsSkill) {
    for (int id = 1; id <= 16; id++) {
        Take((id + 3) / 4);
        RunUntil([] { return !Hero()._updateLock; });
        AwaitMonster().node->position = Hero().GetPosition() + Vec3(2, 0);
        Run(0.05);
        Tap("skill" + std::to_string((id - 1) % 4 + 1));
        EXPECT_EQ(Uses(id), 1) << id;
        EXPECT_EQ(Clock::scale, 1);
        Run(0.5);
    }
}

TEST_F(SkillsInPlay, AStageChangeEndsAPoisonPoolWithItsVenom) {
    Take(3);
    AwaitMonster().node->position = Hero().GetPosition() + Vec3(2, 0);
    Run(0.05);
    Tap("skill3");
    Run(1);
    ASSERT_EQ(ZTObjectPool::Live("ColliderAttack"), 1);
    Game().EnterStage(eStageType::Wave, true);
    Run(0.6);
    EXPECT_EQ(ZTObjectPool::Live("FX_PoisonBoom") + ZTObjectPool::Live("ColliderAttack"), 0);
}

TEST_F(SkillsInPlay, HalfAnHourOfAutomaticPlayLeavesNothingBehind) {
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
    Game().EnterStage(eStageType::Wave, true);
    RunUntil([] { return Game()._isPlaying; }, 30);
    Game().StopDungeon();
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

}  // namespace
