#include "GameTest.h"
#include "battle/field/ScreenEffects.h"
#include "engine/world/Camera.h"
#include "stage/scenery/Follower.h"

namespace {

class CameraTest : public GameTest {
protected:
    CameraTest() {
        Node* scene = ShowXml(R"(<node>
            <node name="hero"/>
            <node name="monster" at="40 0"/>
            <camera with="Follower" playerObject="hero"/>
        </node>)");
        hero = scene->Find("hero");
        monster = scene->Find("monster");
        Frame();
    }
    static Vec2 Place() { return Follower::ins->node->position; }

    Node *hero, *monster;
};

TEST_F(CameraTest, ClosesAFifthOfTheGapInEachFrameAndCanJump) {
    hero->position = {10, -5};
    Frame();
    EXPECT_LT(Distance(Place(), {2, -1}), 1e-6);
    Run(2);
    EXPECT_LT(Distance(Place(), hero->position), 1e-6);

    Follower::ForceMove({1, 2});
    Follower::ins->SetUpdate(false);
    Frame();
    EXPECT_EQ(Place(), Vec2(1, 2));
}

TEST_F(CameraTest, FollowsAsFastWithHalfTheFrames) {
    const auto placeAfter = [this](int frames) {
        Follower::ForceMove({});
        for (int i = 0; i < frames; i++) Frame(0.1 / frames);
        return Place().x;
    };
    hero->position = {10, 0};
    EXPECT_NEAR(placeAfter(3), placeAfter(6), 1e-6);
}

TEST_F(CameraTest, LeansSlowlyAndNotTooFarTowardTheMonstersThatAreLeft) {
    Follower::ins->offsetCorrecterList = {monster, root.AddChild("gone")};
    Follower::ins->offsetCorrecterList[1]->Destroy();
    EXPECT_EQ(Follower::ins->CorrectedCenter(), Vec2(40, 0));
    hero->position.y = 0.1;
    Run(0.25);
    EXPECT_NEAR(Place().x, 1, 0.5);
    Run(10);
    EXPECT_NEAR(Distance(Place(), hero->position), 3.5, 1e-6);

    monster->position = {0, -40};
    Run(10);
    EXPECT_NEAR(hero->position.y - Place().y, 1.2, 1e-6) << "the screen is less high than wide";

    Follower::ins->offsetCorrecterList.clear();
    Run(2);
    EXPECT_NEAR(Place().x, 0, 1e-6);
}

TEST_F(CameraTest, FramesABossWithTheHeroButNeverLosesTheHero) {
    const auto settle = [&](double bossAt) {
        monster->position = {1, bossAt};
        Run(2);
        return Place().y;
    };
    constexpr double kBelow = 2.4, kAbove = 4.5;
    hero->position.x = 0.1;
    Follower::ins->boss = monster;
    EXPECT_GT(settle(2.2) + kAbove, 2.2 + 3.5) << "its head and numbers";
    EXPECT_LT(settle(-2.8) - kBelow, -2.8) << "its feet";
    const double& reach = Camera::Main()->reach;
    for (const double farAway : {11.5, -11.5}) {  // the reach of a staff, to the rim of a large boss
        settle(farAway);
        EXPECT_TRUE(Camera::Main()->Sees(monster->position, -0.5)) << farAway;
    }
    EXPECT_LT(settle(11.5) - kBelow * reach, 0);
    EXPECT_GT(settle(11.5) + kAbove * reach, 11.5 + 1.5) << "half of it below the bars";
    monster->position = {9.1, 0};
    Run(2);
    EXPECT_NEAR(Place().x, (hero->position.x + 9.1) / 2, 0.1) << "neither stands behind the buttons at the sides";
    monster->position = {25, 0};
    Run(2);
    EXPECT_TRUE(Camera::Main()->Sees(hero->position, -2)) << "he ran away from it";
    EXPECT_LT(settle(30) - kBelow * reach, 0);
    EXPECT_GT(settle(-30) + kAbove * reach, 2);
    monster->SetActive(false);
    EXPECT_NEAR(settle(30), 0, 0.01);
    EXPECT_NEAR(reach, 1, 0.05);

    monster->SetActive(true);
    Follower::ins->boss = nullptr;
    Follower::ins->guarded = monster;
    EXPECT_LT(settle(-2.8) - kBelow, -2.8) << "what he guards, as a boss";
}

TEST_F(CameraTest, KeepsABossBelowTheBarsWhenTheHeroLeapsBackFromHim) {
    monster->position = {0, 2.5};
    Follower::ins->boss = monster;
    Run(3);
    double hidden = 0;
    for (int frame = 0; frame < 120; frame++) {
        if (frame < 12) hero->position.y -= 0.35;
        Frame();
        if (Place().y + 4.5 * Camera::Main()->reach < 2.5 + 3.3) hidden += 1 / 60.0;
    }
    EXPECT_LT(hidden, 0.7);
}

TEST_F(CameraTest, APinHoldsItButLetsItShake) {
    Follower::ins->forceCorrectMode = true;
    Follower::ins->forceCorrectOffSet = {12, 0};
    Utils::shake = {0.25, -0.5};
    Run(1);
    EXPECT_EQ(Place(), Vec2(12.25, -0.5));
}

}  // namespace
