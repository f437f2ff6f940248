#include "GameTest.h"
#include "engine/scene/Tween.h"

class TweenTest : public GameTest {
protected:
    ~TweenTest() override { TimeScale::Set(1); }
    std::function<void()> Note(std::string what) {
        return [this, what] { trail += what + " "; };
    }

    Node* node = root.AddChild("moved");  // hidden all the time
    std::string trail;
};

TEST_F(TweenTest, EveryCurveRunsFromItsStartToItsEnd) {
    for (const auto& entry : NamesOf(Ease{}).entries) {
        EXPECT_NEAR(Curved(Ease(entry.value), 0), 0, 1e-9) << entry.name;
        EXPECT_NEAR(Curved(Ease(entry.value), 1), 1, 1e-9) << entry.name;
    }
}

TEST_F(TweenTest, BeginsAtTheValueAfterItsDelayAndEndsOnTime) {
    MoveXTo(node, 20, 1).Delay(0.5).OnEnd(Note("end"));
    Run(0.25);
    node->position.x = 10;
    Run(0.75);
    EXPECT_NEAR(node->position.x, 17.5, 1e-6);
    Run(0.5 - 1 / 60.0);
    EXPECT_EQ(trail, "");
    Frame();
    EXPECT_EQ(trail, "end ");
    EXPECT_EQ(node->position.x, 20);
    EXPECT_EQ(Tweens::Count(), 0u);
}

TEST_F(TweenTest, OnlyRealTimeGoesOnInAPause) {
    After(1, Note("game"));
    After(1, Note("real")).Real();
    TimeScale::Set(0);
    Run(2);
    EXPECT_EQ(trail, "real ");
    TimeScale::Set(2);
    Run(0.5);
    EXPECT_EQ(trail, "real game ");
}

TEST_F(TweenTest, IdsAreSharedAndNoIdIsNobodys) {
    MoveXTo(node, 10, 1).Curve(Ease::Linear).Id("wave").OnEnd(Note("moved"));
    After(1, Note("second")).Id("wave");
    After(1, Note("restarted")).Id("rush");
    After(1, Note("plain"));
    Run(0.5);
    Tweens::Kill("wave");
    Tweens::Kill("");
    Tweens::Restart("rush");
    EXPECT_FALSE(Tweens::Running("wave"));
    Run(0.9);
    EXPECT_EQ(trail, "plain ");
    EXPECT_NEAR(node->position.x, 5, 1e-6);
    EXPECT_TRUE(Tweens::Running("rush"));
    Run(0.1);
    EXPECT_EQ(trail, "plain restarted ");
}

TEST_F(TweenTest, EndsSilentlyWithItsNodeOrWithThatLifeOfIt) {
    NodePool pool(&root);
    const auto make = [](Node* home) { return home->AddChild("pooled"); };
    Node* pooled = pool.Take(make);
    MoveXTo(pooled, 10, 1).OnEnd(Note("pooled"));
    MoveXTo(node, 10, 1).OnEnd(Note("destroyed"));
    pool.Return(pooled);
    ASSERT_EQ(pool.Take(make), pooled);
    node->Destroy();
    Run(2);
    EXPECT_EQ(trail, "");
    EXPECT_EQ(pooled->position.x, 0);
}

TEST_F(TweenTest, ASequenceMissesNoStepInALongFrameAndMayKillItself) {
    int passes = 0;
    Sequence(node)
        .Call(Note("a"))
        .Then(MoveXTo(node, 1, 0.01).OnEnd(Note("b")))
        .With(MoveYTo(node, 2, 0.02))
        .Call([&] {
            trail += std::to_string(int(node->position.x + node->position.y)) + " ";
            if (++passes == 2) Tweens::Kill("loop");
        })
        .Loop()
        .Id("loop");
    Frame(0.1);
    EXPECT_EQ(trail, "a b 3 a b 3 ");
    EXPECT_EQ(Tweens::Count(), 0u);
}

TEST_F(TweenTest, GoingBackAndForthOrShakingEndsWhereItBegan) {
    ScaleTo(node, 2, 0.5).Loop(2, true);
    Shake(node, {1, 1}, 1);
    Run(0.5);
    EXPECT_EQ(node->scale.x, 2);
    EXPECT_GT(Vec2(node->position).Length(), 0.1);
    Run(0.5);
    EXPECT_EQ(node->scale.x, 1);
    EXPECT_NEAR(Vec2(node->position).Length(), 0, 1e-9);
}
