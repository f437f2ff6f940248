#include <gmock/gmock.h>

#include "GameTest.h"
#include "engine/canvas/Input.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

namespace {

std::string trail;
std::string Noted() { return std::exchange(trail, ""); }

struct Witness : Component {
    void Note(const char* what) { trail += node->name + "." + what + " "; }
    void Created() override { Note("created"); }
    void Shown() override {
        Note("shown");
        if (whenShown) whenShown();
    }
    void Hidden() override {
        Note("hidden");
        if (whenHidden) whenHidden();
    }
    void Destroyed() override { Note("destroyed"); }
    std::function<void()> whenShown, whenHidden;
};
COMPONENT(Witness)

struct Runner : Component {
    void PhysicsStep() override { trail += "step "; }
    void FirstFrame() override { trail += "first "; }
    void EveryFrame() override { trail += "every "; }
    void AfterFrame() override { trail += "after "; }
    Routine Wait() {
        co_await NextStep;
        trail += "stepped ";
        co_await Until([] { return true; });
        trail += "routine ";
    }
};

struct ShyRunner : Runner {
    void Created() override {
        Wait();
        node->SetActive(false);
    }
};

class NodeTest : public GameTest {
protected:
    NodeTest() { trail.clear(); }
    static Witness* AddWitness(Node* parent, const char* name) {
        Node* node = parent->AddChild(name);
        auto* witness = node->Add<Witness>();
        node->SetActive(true);
        return witness;
    }
};

using LoopTest = NodeTest;
using ScenesTest = NodeTest;

}  // namespace

TEST_F(NodeTest, WhatIsDestroyedWhileItHidesIsHiddenFirst) {
    Node* window = AddWitness(&root, "window")->node;
    window->Get<Witness>()->whenHidden = [window] { window->Destroy(); };
    AddWitness(window, "a");
    Noted();
    window->SetActive(false);
    EXPECT_EQ(Noted(), "window.hidden a.hidden a.destroyed window.destroyed ");
}

TEST_F(NodeTest, HidingInCreatedEndsTheRoutinesBegunThere) {
    Make<ShyRunner>();
    Run(0.1);
    EXPECT_EQ(Noted(), "");
}

TEST_F(NodeTest, HooksFollowTheFlagsOfAllAbove) {
    Node* window = root.AddChild("window");
    const Ref a = AddWitness(window, "a");
    EXPECT_EQ(Noted(), "");
    window->SetActive(true);
    window->SetActive(false);
    EXPECT_EQ(Noted(), "a.created a.shown a.hidden ");
    a->node->SetParent(&root);
    EXPECT_EQ(Noted(), "a.shown ");
    AddWitness(window, "never");
    window->Destroy();
    a->node->Destroy();
    EXPECT_EQ(Noted(), "a.hidden a.destroyed ");
    EXPECT_FALSE(a);
}

TEST_F(NodeTest, NoSiblingIsPassedOverWhenOneLeavesOrMovesInItsHook) {
    for (const auto act : {&Node::Destroy, &Node::SetLast}) {
        Node* window = root.AddChild("window");
        Witness* first = AddWitness(window, "first");
        first->whenShown = [=] { (first->node->*act)(); };
        const Node* second = AddWitness(window, "second")->node;
        window->SetActive(true);
        EXPECT_TRUE(second->Active());
    }
}

TEST_F(NodeTest, AHookThatThrowsOrHidesItsParentStopsNothingElse) {
    Node* window = root.AddChild("window");
    AddWitness(window, "a")->whenShown = [] { throw std::runtime_error("oops"); };
    AddWitness(window, "b")->whenShown = [=] { window->SetActive(false); };
    AddWitness(window, "c");
    window->SetActive(true);
    EXPECT_EQ(TakeFault(), "a.Shown: oops");
    EXPECT_EQ(Noted(), "a.created a.shown b.created b.shown a.hidden b.hidden ");
}

TEST_F(NodeTest, ANewParentLeavesItsPlaceInTheWorldAsItWas) {
    Node *from = root.AddChild("from"), *to = root.AddChild("to"), *node = from->AddChild("node");
    from->position = {1, 2, 3};
    from->turn = 90;
    to->position = {-4, 0, 1};
    to->scale = {2, 2, 1};
    node->position = {1, 0};
    node->SetParent(to);
    EXPECT_NEAR(Distance(node->WorldPosition(), {1, 3}), 0, 1e-9);
    EXPECT_EQ(node->WorldPosition().z, 3);
    EXPECT_NEAR(Distance(node->Up(), {-1, 0}), 0, 1e-9);
    EXPECT_EQ(node->WorldScale(), Vec2(1, 1));
    EXPECT_THROW(to->SetParent(node), std::logic_error);
}

TEST_F(LoopTest, AFrameHasItsOrder) {
    auto* runner = Make<Runner>();
    After(0, [] { trail += "tween "; });
    runner->Wait();
    Loop::Post([] { trail += "posted "; });
    Input::onPressAnywhere.Add(runner, [](Vec2) { trail += "touch "; });
    Input::Press({});
    Input::Release();
    Frame();
    EXPECT_EQ(Noted(), "touch posted stepped first every routine tween after ");
    runner->Wait();
    Frame();
    EXPECT_EQ(Noted(), "step stepped every routine after ");
    runner->enabled = false;
    Frame();
    EXPECT_EQ(Noted(), "");
}

TEST_F(LoopTest, StepsFollowGameTimeAndALongFrameIsCutShort) {
    struct Counter : Component {
        void PhysicsStep() override { steps++; }
        int steps = 0;
    };
    auto* counter = Make<Counter>();
    for (const auto& [scale, steps] : {std::pair(0.0, 0), {0.1, 6}, {2.0, 120}, {1.0, 60}}) {
        TimeScale::Set(scale);
        Run(1);
        EXPECT_EQ(std::exchange(counter->steps, 0), steps) << scale;
    }
    Frame(5);
    EXPECT_EQ(counter->steps, 6);

    TimeScale::Hold(counter);
    TimeScale::Set(2);
    EXPECT_EQ(Clock::scale, 0);
    counter->node->Destroy();
    Frame();
    EXPECT_EQ(Clock::scale, 2);
    TimeScale::Set(1);
}

TEST_F(LoopTest, FaultsDoNotPileUp) {
    testing::internal::CaptureStderr();
    for (size_t i = 0; i < 2 * Faults::kMostKept; i++) Faults::Log("again");
    testing::internal::GetCapturedStderr();
    EXPECT_EQ(std::exchange(Faults::logged, {}).size(), Faults::kMostKept);
}

TEST_F(ScenesTest, WhatIsKeptMovesOverInItsOrderAndTheRestEnds) {
    Blueprints::Define("scenes/One", R"(<node><node name="a" kept="true"/><node><node name="b" kept="true"/></node>
                                          <node name="c" kept="true"/><witness name="old"/></node>)");
    Blueprints::Define("scenes/Two", R"(<witness name="new"/>)");
    Scenes::Load("One");
    Frame();
    After(1, [] { trail += "stray "; });
    Change(
        &Find("a"), [] { return 0.0; }, [](double) {}, 1, 1)
        .OnEnd([] { trail += "own "; });
    Scenes::Prepare("Two");
    Run(0.5);
    EXPECT_EQ(Scenes::Progress(), 1);
    EXPECT_EQ(Noted(), "old.created old.shown ");

    Scenes::Activate();
    Run(1);
    EXPECT_EQ(Noted(), "old.hidden old.destroyed new.created new.shown own ");
    std::string names;
    for (const auto& child : root.children) names += child->name + " ";
    EXPECT_EQ(names, "a b c new ");

    Scenes::Load("Absent");
    Frame();
    EXPECT_THAT(TakeFault(), testing::HasSubstr("scenes/Absent"));
    EXPECT_TRUE(Visible("new"));
}
