#include "GameTest.h"
#include "engine/world/Physics.h"

class PhysicsTest : public GameTest {
protected:
    static constexpr int kAttack = 1, kBody = 2, kBystander = 3;

    PhysicsTest() {
        Physics::Meet(kAttack, kBody);
        attack->onEnter.Add(attack, [this](Circle& other) { trail += "+" + other.node->name; });
        attack->onLeave.Add(attack, [this](Circle& other) { trail += "-" + other.node->name; });
    }
    ~PhysicsTest() override { attack->node->Destroy(); }

    Circle* AddCircle(const char* name, int layer, double x) {
        Node* node = root.AddChild(name);
        auto* circle = node->Add<Circle>();
        circle->layer = layer;
        node->position.x = x;
        node->SetActive(true);
        return circle;
    }
    std::string Step() {
        Frame();
        return std::exchange(trail, "");
    }

    std::string trail;
    Circle* attack = AddCircle("attack", kAttack, 0);
};

TEST_F(PhysicsTest, TellsOnceOfThoseOnAMeetingLayerWithinItsScaledRadius) {
    AddCircle("a", kBody, 0.9);
    Circle* b = AddCircle("b", kBody, 1.4);
    AddCircle("c", kBystander, 0);
    EXPECT_EQ(Step(), "+a");
    EXPECT_EQ(Step(), "");
    attack->node->scale = {-2, 2, 1};
    EXPECT_EQ(Step(), "+b");
    b->offset = {0.2, 0};
    EXPECT_EQ(Step(), "-b");
    attack->Forget();
    EXPECT_EQ(Step(), "");
    EXPECT_TRUE(attack->Touching().empty());
}

TEST_F(PhysicsTest, WhatIsHiddenDisabledOrDestroyedLeaves) {
    Circle *a = AddCircle("a", kBody, 0), *b = AddCircle("b", kBody, 0), *c = AddCircle("c", kBody, 0);
    Step();
    a->node->SetActive(false);
    b->enabled = false;
    c->node->Destroy();
    EXPECT_EQ(Step(), "-c-a-b");
    a->node->SetActive(true);
    EXPECT_EQ(Step(), "+a");
    a->node->SetActive(false);  // back to its pool and out again within one step
    a->node->SetActive(true);
    EXPECT_EQ(Step(), "-a+a");
}

TEST_F(PhysicsTest, NobodyIsToldOfOneThatAListenerHasJustDestroyed) {
    AddCircle("a", kBody, 0);
    const Ref b = AddCircle("b", kBody, 0);
    attack->onEnter.Add(attack, [&](Circle&) { b->node->Destroy(); });
    EXPECT_EQ(Step().find("+b"), std::string::npos);
    EXPECT_EQ(attack->Touching().size(), 1u);
}

TEST_F(PhysicsTest, ASolidOnePushesOthersOut) {
    attack->solid = true;
    const Circle* a = AddCircle("a", kBody, -0.25);
    Step();
    EXPECT_EQ(a->node->position.x, -1);
    EXPECT_EQ(attack->node->position.x, 0);
}

TEST_F(PhysicsTest, SlowMotionIsDrawnEvenly) {
    struct Walker : Component {
        void PhysicsStep() override { node->position.x += 0.5; }
    };
    Node* node = Make<Walker>()->node;
    node->Add<MovesInSteps>();
    TimeScale::Set(0.1);
    Run(0.5);
    for (int i = 0; i < 25; i++) {
        const double before = node->Drawn().at.x;
        Frame();
        EXPECT_NEAR(node->Drawn().at.x - before, 0.05, 1e-4);
    }
    TimeScale::Set(1);
}
