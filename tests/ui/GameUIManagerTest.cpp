/*
 * Checks the messages that GameUIManager lays over the game: toasts, the mission alert, the
 * counted power, reward toasts, the loading overlay, closing messages and flying pickups. These
 * share the screen with windows and with each other, so the tests follow who waits, who gives way
 * and where each one stands. Times are run in seconds and checked just before and after a change
 * is due. Several tests stop game time first, because such messages must go on while the game is
 * paused.
 */
#include "data/ZTSound.h"
#include "engine/script/Probe.h"
#include "engine/sound/Mixer.h"
#include "net/protocol/NetworkManager.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/HeroStatSystem.h"
#include "settings/model/Support.h"
#include "ui/FrameTest.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/TopBar.h"
#include "ui/widgets/PowerTextUI.h"

namespace {

using GameUIManagerTest = FrameTest;

// Two areas are apart when one ends before the other begins, in either direction. Edges that only
// touch count as apart.
bool AreApart(const Rect& a, const Rect& b) {
    return a.x + a.width <= b.x || b.x + b.width <= a.x || a.y + a.height <= b.y || b.y + b.height <= a.y;
}

TEST_F(GameUIManagerTest, ANewToastTakesTheOldOnesPlaceAndItsTimeAlsoWhilePaused) {
    TimeScale::Set(0);
    GameUIManager::ShowAlert("first");
    // After 1.5 seconds the first toast is already fading, with alpha near 0.47.
    Run(1.5);
    const Group* group = Find("alert").Get<Group>();
    EXPECT_NEAR(group->alpha, 0.47, 0.03);
    GameUIManager::ShowAlert("second", false, 1);
    Run(1.6);
    // By now 3.1 seconds have passed since the first toast. The second is still fully visible, so
    // it has a time of its own and did not inherit the fading.
    EXPECT_EQ(Toast(), "second");
    EXPECT_EQ(group->alpha, 1);
    Run(1.7);
    EXPECT_EQ(Toast(), "");
}

TEST_F(GameUIManagerTest, EachToastSoundsAlsoWhenItTakesAnothersPlace) {
    Mixer& mixer = Sounds::OpenForRecording();
    Make<ZTSound>();
    // The plus sign turns the lambda into a plain function pointer, so that both entries of the
    // list have the same type and can be compared below.
    for (const auto show : {+[] { GameUIManager::ShowAlert("refused"); }, GameUIManager::ShowMissionAlert})
        for (int times = 0; times < 2; times++) {
            if (show == GameUIManager::ShowMissionAlert) Run(3);  // that one waits until the last is gone
            show();
            std::vector<float> heard(2 * Synth::kRate);  // longer than the sound
            mixer.Mix(heard);
            EXPECT_GT(std::ranges::max(heard), 0.1f);
        }
}

TEST_F(GameUIManagerTest, AToastMakesWayForAWindowAndStaysThereWhenThatCloses) {
    const auto height = [&] { return Find("alert/ToastPlate").Bounds().y; };
    GameUIManager::ShowAlert("Reward claimed", false);
    Run(0.1);
    const double usual = height();
    Open(PopupType::Exit);
    const double beside = height();
    EXPECT_LT(beside, usual);
    Run(0.2);
    PopupManager::CloseAll();
    Run(0.1);
    // A toast that has made way stays where it is, as jumping back would make it hard to read.
    EXPECT_EQ(height(), beside);
    Open(PopupType::Exit);
    GameUIManager::ShowAlert("The next one", false);
    // The window is closed before any time has run, so the toast must take its usual place,
    // although a window was open when it was asked for.
    PopupManager::CloseAll();  // by the same touch
    Run(0.1);
    EXPECT_EQ(height(), usual);
}

TEST_F(GameUIManagerTest, ThePowerCountedOverAWindowLeavesTheTabsFreeWhenThatCloses) {
    HeroStatSystem stats;
    Open(PopupType::Exit);
    // Show counts from the last value to the present one, so lowering it by 1000 gives it
    // something to count.
    PowerTextUI::LastValue -= 1000;
    PowerTextUI::Show();
    Run(0.5);
    EXPECT_TRUE(PowerTextUI::IsCounting());
    PopupManager::CloseAll();
    // No frame is run in between: closing the window has to end the count itself.
    EXPECT_FALSE(PowerTextUI::IsCounting());
}

// Above a tab's window there is room between the bars; any other reaches down to the screen's edge with an empty rim.
TEST_F(GameUIManagerTest, OverAWindowOneAfterTheOtherSpeaksWhereNothingElseIsRead) {
    HeroStatSystem stats;
    const auto countPower = [] {
        PowerTextUI::LastValue -= 1000;
        PowerTextUI::Show();
    };
    const auto refuse = [] { GameUIManager::ShowAlert("All the rather long words of the longest refusal", false); };
    for (const PopupType window : {PopupType::Reinforce, PopupType::Exit, PopupType::Pet}) {
        Open(window);
        Settle();
        // Looks at each visible node that has text of its own and lies outside the message. None
        // of them may overlap the message's words.
        const auto expectBeside = [&](const char* told) {
            for (const Node* node : Probe::Visible())
                if (!Probe::Holds(Find("GameFrame/" + std::string(told)), node) && !Probe::OwnText(*node).empty())
                    EXPECT_TRUE(AreApart(Find(told).Bounds(), node->Bounds()))
                        << told << " on " << Probe::PathOf(*node) << " in " << NameOf(window);
        };
        // Both are asked for at once, and the power is shown first. The refusal then hides both,
        // and the mission alert comes back by itself once there is room, until the power counted
        // again displaces it.
        countPower();
        GameUIManager::ShowMissionAlert();
        Run(0.6);
        expectBeside("PowerText/currentForce");
        refuse();
        Run(0.3);
        expectBeside("alert/alertText");
        EXPECT_FALSE(Visible("PowerText"));
        EXPECT_FALSE(Visible("missionAlert"));
        RunUntil([&] { return Visible("missionAlert"); });
        Run(0.3);
        expectBeside("missionAlert/alertText");
        countPower();
        Run(0.1);
        EXPECT_FALSE(Visible("missionAlert"));
        PopupManager::CloseAll();
        // Leaves time for the remaining messages to go, so that the next window starts with none.
        Run(3);
    }
}

TEST_F(GameUIManagerTest, TheRewardToastShowsAsManyRewardsAsItHasCells) {
    for (const auto& [given, shown] : {std::pair(9, 5), {2, 2}}) {
        GameUIManager::ShowRewardAlert("Keys", std::vector(size_t(given), RewardData(eItemType::CardPoint1, 3)));
        Run(0.1);
        // The number picks the nth cell. The last expected one being visible and the next one not
        // gives the exact count: nine rewards fill five cells, two fill two.
        EXPECT_TRUE(Visible("cellReward", shown));
        EXPECT_FALSE(Visible("cellReward", shown + 1));
        EXPECT_EQ(TextOf("rewardAlert/alertText"), "Keys");
        Run(4);
    }
}

TEST_F(GameUIManagerTest, RewardsThatComeBehindAWindowAreToldTogetherOverTheFight) {
    Open(PopupType::Exit);
    // Both toasts hold the same two types, so they are merged: the first cell shows 20 + 20 = 40,
    // there are two cells and not four, and the later title is kept.
    for (const char* title : {"Stage 100", "Stage 200"})
        GameUIManager::ShowRewardAlert(title, {{eItemType::CardPoint1, 20}, {eItemType::CardPoint2, 5}});
    Run(1);
    EXPECT_FALSE(Visible("rewardAlert/alertText"));
    PopupManager::TopPopupClose();
    Run(1.2);
    EXPECT_EQ(TextOf("rewardAlert/alertText"), "Stage 200");
    EXPECT_EQ(TextOf("rewardAlert/txtCnt"), "40");
    EXPECT_FALSE(Visible("cellReward", 3));
    Open(PopupType::Exit);
    Frame();
    EXPECT_FALSE(Visible("rewardAlert/alertText")) << "it would lie over the window's words";
}

TEST_F(GameUIManagerTest, AToastOfRewardsLetsTheWindowOfAnotherRewardGoFirst) {
    PopupManager::Open(PopupType::Exit);
    GameUIManager::ShowRewardAlert("Keys", {});
    // Asked for after the toast, the window still has to open first once the way is free.
    GameUIManager::ShowWhenFree([] { PopupManager::Open(PopupType::PopupReward); });
    PopupManager::CloseAll();
    RunUntil([] { return PopupManager::IsOpened(PopupType::PopupReward); }, 2);
    Run(1);
    PopupManager::CloseAll();
    RunUntil([this] { return Visible("rewardAlert"); }, 2);
}

TEST_F(GameUIManagerTest, RewardsAreToldNeitherBehindADialogueNorInADungeon) {
    TutorialManager::canStartDialogue = false;
    GameUIManager::ShowRewardAlert("Keys", {{eItemType::CardPoint1, 3}});
    Run(1);
    EXPECT_FALSE(Visible("rewardAlert/alertText"));
    // The dungeon is entered before the dialogue is released, with no time run in between, so
    // there is never a free moment in which the toast could appear.
    game->_stageType = eStageType::Gold;
    TutorialManager::canStartDialogue = true;
    Run(1);
    EXPECT_FALSE(Visible("rewardAlert/alertText"));
    game->_stageType = eStageType::Wave;
    Run(1.2);
    EXPECT_TRUE(Visible("rewardAlert/alertText"));
}

TEST_F(GameUIManagerTest, OnlyTheLastLimitOfTheLoadingOverlayCounts) {
    // Each limit adds its letter when it runs out, so the text shows which ones did and in what
    // order.
    std::string calls;
    TimeScale::Set(0);
    CommonLoading::SetActive(true, 1, [&] { calls += 'a'; });
    CommonLoading::SetActive(true, 2, [&] { calls += 'b'; });
    Run(1.9);
    // The tap has to fail at 1.9 seconds because the overlay still covers the button. The first
    // limit of 1 second has been replaced by the second.
    EXPECT_ANY_THROW(Tap("menuButton"));
    Run(0.2);
    EXPECT_FALSE(Visible("goLoading"));

    CommonLoading::SetActive(true, 1, [&] { calls += 'c'; });
    // Switching the overlay off cancels its limit, so c is never added.
    CommonLoading::SetActive(false);
    Run(2);
    EXPECT_EQ(calls, "b");
}

TEST_F(GameUIManagerTest, TheServersLastWordCoversTheGame) {
    TimeScale::Set(0);
    GameUIManager::OpenServerClosedPopup();
    Run(0.2);
    EXPECT_TRUE(TextOf("popupServerClosedRoot/txt").ends_with(Support::DeviceCode()));
    EXPECT_ANY_THROW(Tap("menuButton"));
    // Further messages come in while the first is open. The network message still has to be seen,
    // and the exit button has to be within reach and end the game.
    NetworkManager::OnClientStopped();
    NetworkManager::OnAccountBlocked();
    Run(0.2);
    EXPECT_TRUE(Visible("popupNetworkStopped/message"));
    Tap("cvsBlackListUI/exitButton");
    EXPECT_TRUE(Loop::Quitting());
}

TEST_F(GameUIManagerTest, PickupsFlyToTheirCounterAndReturnToThePool) {
    TimeScale::Set(0);
    GameUIManager::SpawnFXGet("gold", 5, &Find("buttons"));
    GameUIManager::SpawnFXGet("nothing", 5, &Find("buttons"));
    Run(0.13);
    // The five pickups start one after the other, three of them within 0.13 seconds. The unknown
    // name adds none, as the later count of five confirms.
    EXPECT_EQ(ZTObjectPool::Live("FXGet"), 3);
    const Node& first = Find("FXGet");
    Run(1.2);
    EXPECT_EQ(ZTObjectPool::Live("FXGet"), 5);
    // At the counter the icon disappears, but the pickup stays in use for a while before it goes
    // back to the pool.
    EXPECT_FALSE(Visible("FXGet/icon"));
    EXPECT_LT(Distance(first.WorldPosition(), TopBar::ins->tsCurruncy[TopBar::kGold]->Bounds().Center()), 0.01);
    Run(1);
    EXPECT_EQ(ZTObjectPool::Live("FXGet"), 0);

    int arrivals = 0;
    // An effect that does not exist gives null, and its arrival is not reported either: the count
    // is still 0 further down.
    EXPECT_EQ(GameUIManager::CreateGetFX(
                  {}, {}, [&] { arrivals++; }, "NoSuchEffect"),
              nullptr);
    GameUIManager::CreateGetFX(
        {}, {}, [&] { arrivals++; }, "FXGet");
    GameUIManager::CreateSkillGetFX({0.5, 0.5});
    // The flight ends between 0.9 and 1.1 seconds, and only then is the arrival reported, once.
    Run(0.9);
    EXPECT_TRUE(Visible("FXGet/icon") && Visible("Drop/icon"));
    EXPECT_EQ(arrivals, 0);
    Run(0.2);
    EXPECT_EQ(arrivals, 1);
}

}  // namespace
