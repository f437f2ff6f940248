// Skills in the running game, through the HUD.
#include "engine/canvas/Input.h"
#include "skills/SkillsInPlay.h"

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

TEST_F(SkillsInPlay, ADragAimsTheDashAndShowsItsLine) {
    Take(1);
    RunUntil([] { return !Hero()._updateLock; });
    Hero().node->position = {};
    const Vec2 button = Find("skill1").Bounds().Center(), up = button + Vec2{0, 200};
    Drag(button, up, false);
    Run(0.3);
    EXPECT_TRUE(Visible("Skill_1Range"));
    Input::Release();
    Run(0.2);
    EXPECT_GT(Hero().GetPosition().y, 5);
    EXPECT_EQ(ZTObjectPool::Live("Skill_1Range"), 0);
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
