/*
 * Shows reward windows one after another and steps time to check reveals, grade effects, closing
 * and the queue. Give and LevelUp pass a showing to GameUIManager, which returns the window; the
 * tests then look for visible nodes by name and number. A level-up appears as a band that is no
 * window: it yields to windows, rewards and toasts and returns later. The first cell is due half a
 * second after a showing begins, so many of the waits below fall just before or after that moment.
 */
#include "engine/canvas/Layout.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Template.h"
#include "engine/script/Probe.h"
#include "growth/model/RelicRecords.h"
#include "ui/FrameTest.h"
#include "ui/frame/Navigator.h"
#include "ui/rewards/CellReward.h"
#include "ui/rewards/PopupReward.h"
#include "ui/rewards/RewardPanel.h"

// Shows the text that it is given.
class TestRewardPanel : public RewardPanelOf<std::string> {
    void Show(const std::string& subject) override { node->GetBelow<Text>().at(0)->text = subject; }
};
COMPONENT(TestRewardPanel)

namespace {

using Rewards = std::vector<RewardData>;

const RewardData kGems(eItemType::Jewel, 1500);
RewardData Gear(int grade, float delay = 0) {
    RewardData gear(eItemType::Eq, -1, 1, grade);
    // With a delay of 1 the same grade can hold the window far longer: grade 5 takes 6 seconds
    // instead of 0.6 in the table of cases below.
    gear.etcData = delay;
    return gear;
}

class PopupRewardTest : public FrameTest {
protected:
    PopupReward* Give(std::string title, Rewards rewards = {kGems}, std::function<void()> onClosed = {},
                      eRewardPopupType type = eRewardPopupType::Shop) {
        return GameUIManager::ShowReward(type, std::move(title), "", std::move(rewards), std::move(onClosed));
    }
    PopupReward* LevelUp(std::function<void()> onClosed = {}) {
        return Give("Up", {kGems, {eItemType::MasteryPoint, 1}}, std::move(onClosed), eRewardPopupType::LevelUp);
    }
    static RewardExtra Extra(std::string text) {
        // Defines the blueprint anew at each call, always alike; the text travels separately and
        // reaches the panel through Show.
        Blueprints::Define("test/Extra", R"(<row is="TestRewardPanel"><text name="extraText"/></row>)");
        return {"test/Extra", std::move(text)};
    }
    static bool IsOpen() { return PopupManager::IsOpened(PopupType::PopupReward); }
    void TapScreen() { Tap("closePanel"); }
    // Really presses the key: if the window allows it, it is closed afterwards, and a queued
    // showing may open at once.
    bool ClosesByBackKey() {
        PopupManager::TopPopupClose();
        return !IsOpen();
    }
    // Counts visible cells from number 1 up to the first gap.
    int Cells() {
        int count = 0;
        while (Visible("rewardCell", count + 1)) count++;
        return count;
    }
};

TEST_F(PopupRewardTest, RevealsOneAfterTheOtherAndOnlyThenCloses) {
    int closings = 0;
    Give("Loot", Rewards(4, kGems), [&] { closings++; });
    Run(0.45);
    EXPECT_EQ(Cells(), 0);
    // Two cells at 0.57 seconds and four at 0.67 fit a first reveal at 0.5 and steps of about
    // 0.05.
    Run(0.12);
    EXPECT_EQ(Cells(), 2);
    // Neither the blocker nor the back key may end the showing while cells are still to come.
    TapBehindWindows();
    EXPECT_FALSE(ClosesByBackKey());

    Run(0.1);
    EXPECT_EQ(Cells(), 4);
    EXPECT_EQ(TextOf("txtTitle"), "Loot");
    EXPECT_EQ(TextOf("rewardCell/txtCnt"), "1,500");
    TapScreen();
    EXPECT_FALSE(IsOpen());
    // Closing a window that is already closed still sends out its notice, so the callback has to
    // be dropped after its first run, or closings would be 2.
    PopupManager::Close(PopupType::PopupReward);
    EXPECT_EQ(closings, 1);
}

TEST_F(PopupRewardTest, TheQueueKeepsItsOrderWhenACallbackOpensAnotherReward) {
    std::string closed;
    // The letter is copied into the callback, while closed is shared by reference and outlives the
    // showings.
    const auto note = [&](char letter) { return [&closed, letter] { closed += letter; }; };
    // Another screen listens to the window before the frame does.
    PopupManager::GetPopup(PopupType::PopupReward)->OnPopupClosed.Add(game, [] {});
    // V is asked for while A's callback runs, when B and C already wait, and still comes before
    // them.
    Give("A", {kGems}, [&] {
        closed += 'A';
        Give("V", {kGems}, note('V'));
    });
    Give("B", {kGems}, note('B'));
    Give("C", {kGems}, note('C'));

    std::string shown;
    // The limit of nine letters ends the loop if the queue should never run dry.
    while (IsOpen() && shown.size() < 9) {
        Run(0.6);
        shown += TextOf("txtTitle");
        TapScreen();
    }
    EXPECT_EQ(shown, "AVBC");
    EXPECT_EQ(closed, "AVBC");
}

TEST_F(PopupRewardTest, AFailingCallbackDoesNotStopTheQueue) {
    Give("A", {kGems}, [] { throw std::runtime_error("broken"); });
    Give("B");
    Run(0.6);
    TapScreen();
    // Collects the error thrown by A's callback, so that the test can go on to see B.
    TakeFault();
    Run(0.6);
    EXPECT_EQ(TextOf("txtTitle"), "B");
}

TEST_F(PopupRewardTest, ClosesWhileTheGameIsPausedAndLeavesNothingToTheNextShowing) {
    // Reveals and effects must run on although game time stands still.
    TimeScale::Set(0);
    Frame();
    Give("A", {Gear(6), Gear(1), Gear(1), Gear(1)});
    PopupReward* popup = Give("B");
    Run(0.56);
    ASSERT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 1);
    ASSERT_FALSE(popup->IsFxEnd());
    // During the pause the back key closes the window even in the middle of an effect. The effect
    // has to go with it, as B follows in the same window.
    PopupManager::TopPopupClose();

    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 0);
    // B begins its own half second from zero: no cell at 0.4, one at 0.6.
    Run(0.4);
    EXPECT_EQ(Cells(), 0);
    EXPECT_FALSE(Visible("closePanel"));
    Run(0.2);
    EXPECT_EQ(Cells(), 1);
    // A's first cell had its icon hidden by the large effect; the cell must not carry that over to
    // B.
    EXPECT_TRUE(Find("rewardCell/imgIcon").Get<Image>()->enabled);
    TapScreen();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupRewardTest, StaysForAsLongAsTheGradeEffectTakes) {
    const struct {
        RewardData reward;
        double seconds;  // from the reveal
    } cases[] = {{Gear(3), 0.6}, {Gear(5), 0.6}, {Gear(4, 1), 1}, {Gear(5, 1), 6}};
    for (const auto& [reward, seconds] : cases) {
        SCOPED_TRACE(seconds);
        Give("A", {reward});
        // Looks a tenth of a second before and after the due time. For Gear(5, 1) that is at 6.4
        // and 6.6 seconds, 0.5 of which pass before the reveal.
        Run(0.5 + seconds - 0.1);
        EXPECT_FALSE(Visible("tapHint"));
        EXPECT_FALSE(ClosesByBackKey());
        Run(0.2);
        EXPECT_TRUE(Visible("tapHint"));
        // Stops the test on failure, since a window left open would make the next case wait in the
        // queue.
        ASSERT_TRUE(ClosesByBackKey());
    }
}

TEST_F(PopupRewardTest, OnlyTheFirstOfTheBestRaisesTheLargeEffect) {
    // Grade 6 is the best and cell 2 the first to have it. The second 6 and both 5s get no large
    // effect.
    Give("A", {Gear(5), Gear(6), Gear(5), Gear(6)});
    Run(1);
    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSS"), 0);
    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 1);
    // The icon stays hidden behind the effect at 1 second, is back by 2.7, and the effect itself
    // has gone by 4.7.
    const Image* hidden = Find("rewardCell/imgIcon", 2).Get<Image>();
    EXPECT_FALSE(hidden->enabled);
    Run(1.7);
    EXPECT_TRUE(hidden->enabled);
    Run(2);
    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 0);
}

TEST_F(PopupRewardTest, OnlyGradesFromSOnAreLitInTheirOwnColour) {
    Give("A", {Gear(1), Gear(3), Gear(4)});
    Run(1.5);
    EXPECT_TRUE(Visible("goGradeFx/rays", 1));
    // Rays are numbered among the visible ones, so a missing second means that one of the three
    // cells is lit.
    EXPECT_FALSE(Visible("goGradeFx/rays", 2));
}

TEST_F(PopupRewardTest, EveryGridFitsTheScreen) {
    // 60 rewards are cut to 50 cells, ten columns by five lines; 13 in five columns take three
    // lines, the last with three cells.
    const struct {
        size_t count;
        eRewardPopupType type;
        int columns, cells;
    } cases[] = {{8, eRewardPopupType::Shop, 4, 8},   {60, eRewardPopupType::Shop, 10, 50},
                 {13, eRewardPopupType::Shop, 5, 13}, {18, eRewardPopupType::Shop, 6, 18},
                 {19, eRewardPopupType::Pet, 7, 19},  {21, eRewardPopupType::MonsterCard, 7, 21}};
    for (const auto& [count, type, columns, cells] : cases) {
        SCOPED_TRACE(count);
        Give("A", Rewards(count, kGems), {}, type);
        // Fifty cells at steps of about 0.05 seconds after the first 0.5 need some 3 seconds.
        Run(3.4);
        EXPECT_EQ(Cells(), cells);
        EXPECT_EQ(Find("gridCells").Get<Grid>()->columns, columns);
        EXPECT_FALSE(Find("goCellRoot").box->clips) << "nothing needs scrolling";
        // The top edge of the cells must lie below the bottom edge of the title.
        EXPECT_LT(Find("goCellRoot").Bounds().y + Find("goCellRoot").Size().y, Find("txtTitle").Bounds().y);
        EXPECT_GT(Find("rewardCell", cells).Bounds().y, 0);
        EXPECT_LE(Find("rtMainRoot").Size().y, Screen::CanvasSize().y);
        TapScreen();
    }
}

TEST_F(PopupRewardTest, WithNothingToRevealItStaysForAMomentTooSinceATouchWasMeantForTheFight) {
    Give("A", {}, {}, eRewardPopupType::UserTitle);
    Run(0.4);
    EXPECT_FALSE(Visible("closePanel"));
    EXPECT_FALSE(ClosesByBackKey());
    // At 0.6 seconds in all, the window accepts the tap that it still refused at 0.4.
    Run(0.2);
    TapScreen();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupRewardTest, TheLevelUpLayoutAddsUpFurtherLevels) {
    // The layout reads these totals from the game, so they have to be set before it is shown or
    // refreshed. The list from LevelUp says 1,500 gems, yet 600 appear.
    const auto reach = [&](int level, int gems) {
        Player::SetLevel(level);
        game->_levelUpStartLv = 4;
        game->_levelUpJewel = gems;
        game->_levelUpPoint = level - 4;
    };
    reach(5, 600);
    PopupReward* popup = LevelUp();
    Run(1);
    EXPECT_EQ(TextOf("rewardCell/txtCnt"), "600");
    reach(6, 1200);
    popup->RefreshLevelUpUI();
    // Level 4 before, 6 after and a rise of +2, joined into one string.
    EXPECT_EQ(TextOf("txtLvUpBefore") + TextOf("txtLvUpAfter") + TextOf("txtLvUpRise"), "46+2");
    EXPECT_EQ(TextOf("rewardCell/txtCnt"), "1,200");
    EXPECT_EQ(TextOf("rewardCell/txtCnt", 2), "2");
}

TEST_F(PopupRewardTest, TheBandIsNoWindowAndLeavesThreeSecondsAfterItsLastLevel) {
    int closings = 0;
    PopupReward* popup = LevelUp([&] { closings++; });
    Run(2);
    EXPECT_FALSE(PopupManager::IsAnyOpened() || Visible("PopupReward/dimmer") || Visible("rtMainRoot"));
    EXPECT_TRUE(Probe::FindControl("menuButton")) << "the controls stay in reach";
    Navigator::ins->StartNavigate({"tab_hero"});
    Run(0.1);
    EXPECT_TRUE(Visible("navigator/image")) << "and a hand may lead to them";
    // Starts the three seconds again, 2.1 seconds in. The band is still there 2.9 seconds later
    // and gone after 3.1.
    popup->RefreshLevelUpUI();
    Run(2.9);
    EXPECT_TRUE(Visible("levelUpBand"));
    Run(0.2);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(closings, 1);
}

TEST_F(PopupRewardTest, TheBandGivesWayAtOnceAndComesBack) {
    // Three ways for something else to arrive: a plain window, a queued reward, and the reward
    // window filled and opened without the queue.
    const std::function<void()> newcomers[] = {
        [] { PopupManager::Open(PopupType::Exit); }, [&] { Give("Loot"); },
        [] {
            PopupManager::GetPopup<PopupReward>(PopupType::PopupReward)->Init({.title = "Filled directly"});
            PopupManager::Open(PopupType::PopupReward);
        }};
    for (const auto& come : newcomers) {
        int closings = 0;
        LevelUp([&] { closings++; });
        Frame();
        come();
        // Longer than the band's three seconds, so its time must not run out while it is
        // displaced.
        Run(4);
        EXPECT_FALSE(Visible("levelUpBand"));
        EXPECT_TRUE(PopupManager::TopPopupClose());
        EXPECT_FALSE(PopupManager::IsAnyOpened());
        EXPECT_EQ(closings, 0) << "its levels go on adding up";
        Run(2);
        EXPECT_TRUE(Visible("levelUpBand"));
        // Four seconds after the newcomer closed, the band has had its full time and reports its
        // closing once.
        Run(2);
        EXPECT_EQ(closings, 1);
    }
}

TEST_F(PopupRewardTest, TheBandWaitsBehindAWindowAndHoldsUpNoReward) {
    Open(PopupType::Exit);
    LevelUp();
    Run(1);
    EXPECT_FALSE(Visible("levelUpBand"));
    // The reward overtakes the band, which has waited longer but cannot show before the Exit
    // window is closed.
    Give("Loot");
    Run(1);
    TapScreen();
    PopupManager::TopPopupClose();
    Run(1);
    EXPECT_TRUE(Visible("levelUpBand"));
}

TEST_F(PopupRewardTest, TheBandAndTheToastOfRewardsTakeTurns) {
    for (const bool toastFirst : {true, false}) {
        const auto tell = [] { GameUIManager::ShowRewardAlert("Keys", {{eItemType::CardPoint1, 3}}); };
        if (toastFirst) tell();
        LevelUp();
        if (!toastFirst) tell();
        int toast = 0, band = 0;
        // Seventy steps of 0.1 seconds leave room for both. Each has to be seen in at least 16
        // steps, so neither may swallow the other.
        for (int i = 0; i < 70; i++) {
            Run(0.1);
            const bool told = Visible("rewardAlert/alertText"), risen = Visible("levelUpBand");
            EXPECT_FALSE(told && risen);
            toast += told;
            band += risen;
        }
        EXPECT_GT(std::min(toast, band), 15);
    }
}

TEST_F(PopupRewardTest, ARelicShowsItsCardInPlaceOfTheGrid) {
    // The card needs the player's own record of relic 1, so it is added before the showing.
    Player::GetRelicsDataSet().relicDatas.push_back(std::make_shared<RelicData>(RelicData{.id = 1, .level = 1}));
    Give("A", {{eItemType::Gold, 0, 1}}, {}, eRewardPopupType::Relics);
    Run(1);
    EXPECT_EQ(Cells(), 0);
    EXPECT_EQ(TextOf("cellRelic/txtName"), "relics_name_1");
    TapScreen();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupRewardTest, PictureAndPanelTravelWithTheirShowing) {
    constexpr auto kBoss = eRewardPopupType::WaveBossClear;
    GameUIManager::ShowReward({.type = kBoss, .picture = Sprite("menu_quest"), .panel = Extra("first")});
    GameUIManager::ShowReward({.type = kBoss, .picture = Sprite("emblem_star"), .panel = Extra("second")});
    // Has neither picture nor panel, so the window must return to its own emblem and drop the text
    // left by the second showing.
    GameUIManager::ShowReward({.type = kBoss});
    for (const auto& [picture, text] : {std::pair("menu_quest", "first"), {"emblem_star", "second"}}) {
        Run(0.6);
        EXPECT_EQ(Find("ownPictures").Get<Image>()->sprite.Name(), picture);
        EXPECT_EQ(TextOf("extraText"), text);
        TapScreen();
    }
    Run(0.2);
    EXPECT_EQ(Find("ownPictures").Get<Image>()->sprite.Name(), "reward_emblem_trophy");
    EXPECT_FALSE(Visible("extraText"));
}

TEST_F(PopupRewardTest, AnotherDrawIsOfferedAfterTheEffectsAndRefillsTheWindow) {
    std::string closed;
    const auto draw = [&](std::string title) {
        // The title is copied into the callback, which runs long after draw has returned.
        GameUIManager::ShowReward({.title = title,
                                   .rewards = {Gear(1)},
                                   .onClosed = [&, title] { closed += title; },
                                   .buttons = Extra("again")});
    };
    draw("A");
    Give("Loot");
    Run(1);
    EXPECT_FALSE(Visible("extraText"));
    // Remembered before the buttons appear, to compare once they are there.
    const Rect place = Find("rewardCell").Bounds();
    RunUntil([this] { return Visible("extraText"); }, 1);
    Run(0.12);
    EXPECT_TRUE(Find("extraText").GetAbove<Group>()->takesTouches) << "nobody who has seen it taps in vain";
    EXPECT_TRUE(Find("rewardCell").Bounds() == place) << "what is shown stays where it is";

    // A new draw while the old one offers its buttons closes A at once and goes ahead of Loot,
    // which has been waiting since the start.
    draw("B");
    Run(0.2);
    EXPECT_EQ(TextOf("txtTitle") + closed, "BA");
    EXPECT_FALSE(Visible("extraText"));
    Run(1.5);
    PopupManager::TopPopupClose();
    Run(1.5);
    // Loot takes its turn after B and must not inherit the buttons of the draws.
    EXPECT_EQ(TextOf("txtTitle") + closed, "LootAB");
    EXPECT_FALSE(Visible("extraText"));
}

}  // namespace
