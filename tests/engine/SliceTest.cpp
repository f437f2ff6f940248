// The engine's parts at work together, in a small game of their own.
#include "GameTest.h"
#include "engine/base/Random.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Physics.h"

namespace {

constexpr char kTemplates[] = R"(<templates>
  <node name="Monster" is="SliceMonster" with="MovesInSteps Circle" layer="2">
    <puppet name="body" puppet="creature"/>
  </node>
  <label name="Damage" text="7" layer="1"/>
  <node name="Game" is="SliceGame">
    <camera/>
    <node name="hero" with="MovesInSteps">
      <puppet name="heroBody" puppet="fighter" play="Attack" loop="true"/>
      <circle name="reach" radius="1.5" layer="1"/>
    </node>
    <canvas>
      <stick name="stick" keys="true" anchor="bottom-left" margin="20"/>
      <popup name="rewards" size="720 560" at="0 -700" hidden="true">
        <text style="heading" text="Rewards"/>
        <list name="items" panel="inset" perLine="0" gap="8" padding="12">
          <button name="item" style="card" icon="star" size="96"><text name="count" anchor="bottom-right" margin="6 2"/></button>
        </list>
      </popup>
    </canvas>
  </node>
</templates>)";

struct SliceMonster : Component {
    void Created() override {
        body->onComplete.Add(this, [this](const std::string& clip) {
            if (clip == "Death") onFallen();
        });
    }
    void Shown() override {
        health = 2;
        body->Play("Move", true);
    }
    void PhysicsStep() override {
        const Vec2 way = prey->position - node->position;
        if (health > 0 && way.Length() > 1) node->position += way.Unit() * 2 * Clock::gameFrame;
    }
    void Hurt() {
        if (--health == 0) body->Play("Death", false);
    }

    Puppet* body{};
    Node* prey{};
    int health = 0;
    std::function<void()> onFallen;
    SCENE(Component, body)
};
COMPONENT(SliceMonster)

struct SliceGame : Component {
    static constexpr int kWave = 20;

    void Created() override {
        Physics::Meet(1, 2);
        monsters.emplace(node);
        numbers.emplace(node);
        heroBody->onEvent.Add(this, [this](const std::string&) { Strike(); });
        items->count = [] { return 999; };
        items->bind = [this](Node& cell, int index) {
            cell.Find("count")->Get<Text>()->text = std::to_string(index + 1);
            cell.Get<Button>()->onClick.Set([this, index] { taken = index + 1; });
        };
        Fight();
    }
    void PhysicsStep() override { hero->position += stick->Direction() * 3 * Clock::gameFrame; }

    Routine Fight() {
        for (int wave = 1; wave <= 2; wave++) {
            for (int i = 0; i < kWave; i++) Summon();
            co_await Until([this, wave] { return fallen == wave * kWave; });
            co_await Seconds(1);
        }
        TimeScale::Hold(this);
        rewards->SetActive(true);
        MoveYTo(rewards, 0, 0.4).Curve(Ease::OutBack).Real();
    }

    void Summon() {
        Node* made = monsters->Take([](Node* home) { return Resources::Build("slice/Monster", *home); });
        auto* monster = made->Get<SliceMonster>();
        monster->prey = hero;
        monster->onFallen = [this, made] {
            fallen++;
            monsters->Return(made);
        };
        made->position = Random::InDisc().Unit() * Random::Real(8, 12);
        made->SetActive(true);
    }

    void Strike() {
        for (Circle* struck : reach->Touching()) {
            struck->node->Get<SliceMonster>()->Hurt();
            Node* number = numbers->Take([](Node* home) { return Resources::Build("slice/Damage", *home); });
            number->position = struck->node->position;
            number->SetActive(true);
            MoveYTo(number, number->position.y + 1, 0.4).OnEnd([this, number] { numbers->Return(number); });
        }
    }

    Node *hero{}, *rewards{};
    Puppet* heroBody{};
    Circle* reach{};
    Stick* stick{};
    RecyclingList* items{};
    std::optional<NodePool> monsters, numbers;
    int fallen = 0, taken = 0;
    SCENE(Component, hero, rewards, heroBody, reach, stick, items)
};
COMPONENT(SliceGame)

using SliceTest = GameTest;

}  // namespace

TEST_F(SliceTest, AHeroWalksFightsAndPicksAReward) {
    Blueprints::Define("slice/All", kTemplates);
    auto* game = Show("slice/Game")->Get<SliceGame>();

    Play("stick 1 0\nrun 1\nstick 0 0\nrun 0.1");
    EXPECT_NEAR(game->hero->position.x, 3, 1e-6);
    const Vec2 thumb = Find("stick").Bounds().Center();
    Drag(thumb, thumb + Vec2(0, 200));
    EXPECT_GT(game->hero->position.y, 0.3);

    Play("until Damage 5\nuntil rewards 30");
    EXPECT_EQ(game->fallen, 2 * SliceGame::kWave);
    EXPECT_EQ(game->node->GetBelow<SliceMonster>().size(), size_t(SliceGame::kWave)) << "the second wave reuses them";
    EXPECT_FALSE(Visible("Monster") || Visible("Damage"));
    EXPECT_TRUE(game->reach->Touching().empty());
    EXPECT_THROW(Tap("item"), std::runtime_error) << "the window is still below the screen";

    Run(0.5);
    game->items->ShowItem(998, 0.3);
    Run(0.5);
    Tap("item", int(game->items->Cells().size()));
    EXPECT_EQ(game->taken, 999);
    EXPECT_LT(game->items->Content()->children.size(), 50u);
    EXPECT_EQ(Tweens::Count(), 0u);
}
