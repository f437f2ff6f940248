/*
 * Checks what the HUD's bars, stage counter and countdown show for a given state of the game. A
 * test sets the stage, the share or the hit points, calls the matching refresh function, lets
 * frames pass, because sliders, counts and stars move over time, and reads texts, values and
 * positions from nodes found by name. Some tests set the time scale to 0 first, since the counting
 * and the stars have to go on in a stopped game.
 */
#include "HudTest.h"
#include "core/GameEventManager.h"
#include "stage/hud/InGameSlider.h"
#include "stage/hud/TimeBar.h"
#include "stage/hud/WaveProgressRoot.h"

namespace {

class HudDisplay : public HudTest {
protected:
    double Value(std::string_view slider) { return Find(slider).Get<Slider>()->Value(); }
    void StandAt(uint64_t stage, uint64_t best) {
        Player::SetStageCheat(best);
        Player::SetStage(stage);
        WaveProgressRoot::RefreshUI();
    }

    // How often the stack's bar changes its colour until it rests.
    int Crossings(Entity* boss, int64_t hp) {
        // This is the live colour, while last is a copy of the former one that each pass replaces
        // and compares. The first look comes before any frame has run, so a change made by the
        // refresh itself counts too.
        const Color& color = Find("stacked/fill").Get<Visual>()->color;
        int changes = 0;
        Color last = color;
        boss->_hp = hp;
        CvsInGame::RefreshBossHpBar(boss);
        for (int frame = 0; frame < 120; frame++, Frame()) changes += std::exchange(last, color) != color;
        return changes;
    }
};

TEST_F(HudDisplay, TheWaveBarShowsWholePercent) {
    CvsInGame::SetActiveWaveBar(true);
    // The text is in whole percent while the slider keeps the exact share, and shares outside 0 to
    // 1 are held at the ends.
    for (const auto& [share, text, value] :
         {std::tuple(0.374f, "37%", 0.374), {1.5f, "100%", 1.0}, {-1.0f, "0%", 0.0}}) {
        CvsInGame::RefreshWaveBar(share);
        Run(0.25);
        EXPECT_EQ(TextOf("waveBar/txtDesc"), text);
        EXPECT_NEAR(Value("waveBar/sld"), value, 1e-6);
    }
}

TEST_F(HudDisplay, ABarLeavesLateUnlessItIsShownAgain) {
    CvsInGame::SetActiveWaveBar(true);
    Run(1);
    const Vec3 open = Find("waveBar").position;
    for (const double until : {0.5, 1.3}) {
        CvsInGame::AllSlderHide();
        Run(until);
        CvsInGame::SetActiveWaveBar(true);
        Run(2);
        EXPECT_NEAR(Distance(Find("waveBar").position, open), 0, 1e-6) << until;
    }

    TimeScale::Set(0);
    CvsInGame::AllSlderHide();
    Run(1.5);
    EXPECT_TRUE(Visible("waveBar"));
    CvsInGame::AllSlderHide();  // as the next stage does
    // The second call must not begin the wait anew: 1.8 seconds after the first one the bar has to
    // be gone.
    Run(0.3);
    EXPECT_FALSE(Visible("waveBar"));
}

TEST_F(HudDisplay, AMastersHitPointsAreThirtyBars) {
    game->_stageType = eStageType::Master;
    CvsInGame::SetActiveBossHpBar(true);
    Entity* boss = Dummy({30, 0}, 3000, "Boss1");
    // 3000 hit points in 30 bars make 100 each. 2650 is 26 full bars and a half, so X 27 at 0.5;
    // 2600 is exactly X 26, full. Each bar passed changes the colour once, up or down, but the
    // fall from 28 to 2 shows 10 changes, not 26.
    const struct {
        int64_t hp;
        int crossings;
        const char* line;
        double value;
    } hits[] = {{3000, 0, "X 30", 1},    {2650, 3, "X 27", 0.5}, {2600, 1, "X 26", 1},
                {2725, 2, "X 28", 0.25}, {150, 10, "X 2", 0.5},  {0, 1, "X 1", 0}};
    for (const auto& [hp, crossings, line, value] : hits) {
        EXPECT_EQ(Crossings(boss, hp), crossings) << hp;
        EXPECT_EQ(TextOf("stackedLine"), line);
        EXPECT_NEAR(Value("stacked"), value, 1e-4) << hp;
    }
    EXPECT_EQ(Find("stacked/behindFillRect").Get<Visual>()->color.a, 0) << "no bar lies behind the last";

    CvsInGame::AllSlderHide();
    CvsInGame::RefreshBossHpBar(boss);
    game->_stageType = eStageType::Wave;
    CvsInGame::SetActiveBossHpBar(true);
    boss->_hp = 1500;
    boss->RefreshHpBar();  // as each hit does
    Run(1);
    EXPECT_FALSE(Visible("stacked"));
    EXPECT_EQ(TextOf("singleDesc"), "1.5 K / 3 K");
    EXPECT_NEAR(Value("single"), 0.5, 1e-6);
}

TEST_F(HudDisplay, ACountdownExpiresOnceAndReplacesTheOneBefore) {
    auto* bar = Resources::Build("units/TimeBar", root)->Get<TimeBar>();
    // The replaced countdown would add 10 and the new one adds 1, so a final 1 means that only the
    // second ran out, and once.
    int expired = 0;
    bar->SetTimer(1, [&] { expired += 10; });
    bar->SetTimer(3, [&] { expired++; });
    Run(1.5);
    EXPECT_NEAR(bar->node->Find("bar")->scale.x, 0.5, 0.05);
    Run(1.4);
    EXPECT_EQ(expired, 0);
    Run(1);
    EXPECT_EQ(expired, 1);
    EXPECT_FALSE(bar->Active());
}

TEST_F(HudDisplay, ProgressIsMeasuredBetweenTwoRegionBosses) {
    // 110 lies between 100 and 150: 10 of 50 is 0.2, and the best, 120, is at 0.4. From 90 the
    // span reaches from 0 to 150 to hold both, so 90 gives 0.6 and 120 gives 0.8.
    StandAt(110, 120);
    EXPECT_EQ(TextOf("txtBossWave"), "150");
    EXPECT_NEAR(Value("sldWave"), 0.2, 1e-6);
    EXPECT_NEAR(Value("sldBest"), 0.4, 1e-6);
    EXPECT_FALSE(Visible("goStar"));

    StandAt(90, 120);
    EXPECT_NEAR(Value("sldWave"), 0.6, 1e-6);
    EXPECT_NEAR(Value("sldBest"), 0.8, 1e-6);

    StandAt(1, 1000);
    EXPECT_EQ(Find("stageLabel").position.x, -162);
    Frame();
    EXPECT_GE(Find("stageLabel").Bounds().x, Find("waveProgress").Bounds().x) << "a long label stays on the panel";

    StandAt(150, 150);
    EXPECT_EQ(TextOf("txtWaveAndBest"), "150");
    EXPECT_TRUE(Visible("goStar"));
    EXPECT_FALSE(Visible("sldBest"));

    game->_stageType = eStageType::Gold;
    game->_diff = 2;
    CvsInGame::RefreshDungeonTitleUI(eStageType::Gold);
    EXPECT_EQ(TextOf("txtStageCount"), "reward_23");
    EXPECT_TRUE(Visible("goStageRoot"));
    EXPECT_FALSE(Visible("waveProgress"));
}

TEST_F(HudDisplay, AJumpCountsUpThroughFiveStagesAtMost) {
    StandAt(100, 140);
    const std::string& text = Find("txtWaveAndBest").Get<Text>()->text;
    TimeScale::Set(0);
    WaveProgressRoot::emphasizeIncrease = true;
    StandAt(107, 140);
    std::vector<int> shown;
    for (int frame = 0; frame < 150; frame++, Frame()) {
        // A second refresh in the middle of the count must neither cut it short nor start it over.
        if (frame == 20) WaveProgressRoot::RefreshUI();
        // The number follows the colour tag: 5 is the length of the text searched for, and stoi
        // stops at the next tag.
        const int stage = std::stoi(text.substr(text.find("F871>") + 5));
        if (shown.empty() || shown.back() != stage) shown.push_back(stage);
    }
    EXPECT_EQ(shown, (std::vector{100, 101, 102, 103, 104, 107}));
    EXPECT_EQ(text, "<size=26><color=#F9F871>107</color></size>/140");
}

TEST_F(HudDisplay, EvenLongNumbersThatCountUpStayClearOfTheBosssOne) {
    StandAt(11'900, 12'000);
    WaveProgressRoot::emphasizeIncrease = true;
    StandAt(11'905, 12'000);
    // Keeps the furthest right edge of all frames, since the label may reach further while it
    // counts than when it rests.
    double end = 0;
    for (int frame = 0; frame < 150; frame++, Frame()) {
        const Rect label = Find("stageLabel").Bounds();
        end = std::max(end, label.x + label.width);
    }
    EXPECT_LE(end, Find("txtBossWave").Bounds().x);
}

TEST_F(HudDisplay, StarsFlyToTheStageCounterAfterAJump) {
    StandAt(110, 120);
    TimeScale::Set(0);
    GameEventManager::SendEvent(GameEventManager::UIEvent::BossJump);
    Run(1.7);
    for (int star = 1; star <= 5; star++)
        EXPECT_NEAR(Distance(Find("fxStars", star).WorldPosition(), Find("txtWaveAndBest").WorldPosition()), 0, 1e-3);
}

}  // namespace
