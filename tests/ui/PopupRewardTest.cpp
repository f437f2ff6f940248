#include "engine/canvas/Layout.h"
#include "engine/script/Probe.h"
#include "growth/model/RelicRecords.h"
#include "ui/FrameTest.h"
#include "ui/rewards/CellReward.h"
#include "ui/rewards/PopupReward.h"
#include "ui/widgets/CurrencyButton.h"

namespace {

using Rewards = std::vector<RewardData>;

const RewardData kGems(eItemType::Jewel, 1500);
RewardData Gear(int grade, float delay = 0) {
    RewardData gear(eItemType::Eq, -1, 1, grade);
    gear.etcData = delay;
    return gear;
}

class PopupRewardTest : public FrameTest {
protected:
    PopupReward* Give(std::string title, Rewards rewards = {kGems}, std::function<void()> onClosed = {},
                      eRewardPopupType type = eRewardPopupType::Shop) {
        return GameUIManager::ShowReward(type, std::move(title), "", std::move(rewards), std::move(onClosed));
    }
    static bool IsOpen() { return PopupManager::IsOpened(PopupType::PopupReward); }
    void TapScreen() { Tap("closePanel"); }
    bool ClosesByBackKey() {
        PopupManager::TopPopupClose();
        return !IsOpen();
    }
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
    Run(0.12);
    EXPECT_EQ(Cells(), 2);
    TapBehindWindows();
    EXPECT_FALSE(ClosesByBackKey());

    Run(0.1);
    EXPECT_EQ(Cells(), 4);
    EXPECT_EQ(TextOf("txtTitle"), "Loot");
    EXPECT_EQ(TextOf("rewardCell/txtCnt"), "1,500");
    TapScreen();
    EXPECT_FALSE(IsOpen());
    PopupManager::Close(PopupType::PopupReward);
    EXPECT_EQ(closings, 1);
}

TEST_F(PopupRewardTest, TheQueueKeepsItsOrderWhenACallbackOpensAnotherReward) {
    std::string closed;
    const auto note = [&](char letter) { return [&closed, letter] { closed += letter; }; };
    // Another screen listens to the window before the frame does.
    PopupManager::GetPopup(PopupType::PopupReward)->OnPopupClosed.Add(game, [] {});
    Give("A", {kGems}, [&] {
        closed += 'A';
        Give("V", {kGems}, note('V'));
    });
    Give("B", {kGems}, note('B'));
    Give("C", {kGems}, note('C'));

    std::string shown;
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
    TakeFault();
    Run(0.6);
    EXPECT_EQ(TextOf("txtTitle"), "B");
}

TEST_F(PopupRewardTest, ClosesWhileTheGameIsPausedAndLeavesNothingToTheNextShowing) {
    TimeScale::Set(0);
    Frame();
    Give("A", {Gear(6), Gear(1), Gear(1), Gear(1)});
    PopupReward* popup = Give("B");
    Run(0.56);
    ASSERT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 1);
    ASSERT_FALSE(popup->IsFxEnd());
    PopupManager::TopPopupClose();

    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 0);
    Run(0.4);
    EXPECT_EQ(Cells(), 0);
    EXPECT_FALSE(Visible("closePanel"));
    Run(0.2);
    EXPECT_EQ(Cells(), 1);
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
        Run(0.5 + seconds - 0.1);
        EXPECT_FALSE(ClosesByBackKey());
        Run(0.2);
        ASSERT_TRUE(ClosesByBackKey());
    }
}

TEST_F(PopupRewardTest, OnlyTheFirstOfTheBestRaisesTheLargeEffect) {
    Give("A", {Gear(5), Gear(6), Gear(5), Gear(6)});
    Run(1);
    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSS"), 0);
    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 1);
    const Image* hidden = Find("rewardCell/imgIcon", 2).Get<Image>();
    EXPECT_FALSE(hidden->enabled);
    Run(1.7);
    EXPECT_TRUE(hidden->enabled);
    Run(2);
    EXPECT_EQ(ZTObjectPool::Live("FX_RewardSSS"), 0);
}

TEST_F(PopupRewardTest, EveryGridFitsTheScreen) {
    const struct {
        size_t count;
        eRewardPopupType type;
        int columns, cells;
    } cases[] = {{60, eRewardPopupType::Shop, 7, 50},
                 {13, eRewardPopupType::Shop, 4, 13},
                 {20, eRewardPopupType::Pet, 5, 20},
                 {21, eRewardPopupType::MonsterCard, 5, 21}};
    for (const auto& [count, type, columns, cells] : cases) {
        SCOPED_TRACE(count);
        Give("A", Rewards(count, kGems), {}, type);
        Run(3.4);
        EXPECT_EQ(Cells(), cells);
        EXPECT_EQ(Find("gridCells").Get<Grid>()->columns, columns);
        EXPECT_LT(Find("rewardCell").Bounds().Center().y, Find("txtTitle").Bounds().y);
        EXPECT_GT(Find("rewardCell", cells).Bounds().y, 0);
        EXPECT_LE(Find("rtMainRoot").Size().y, Screen::CanvasSize().y);
        TapScreen();
    }
}

TEST_F(PopupRewardTest, WithNothingToRevealATapClosesAtOnce) {
    auto* popup = PopupManager::GetPopup<PopupReward>(PopupType::PopupReward);
    popup->Init(eRewardPopupType::UserTitle, "A", "", {});
    Open(PopupType::PopupReward);
    TapScreen();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupRewardTest, TheLevelUpLayoutAddsUpFurtherLevels) {
    const auto reach = [&](int level, int gems) {
        Player::SetLevel(level);
        game->_levelUpStartLv = 4;
        game->_levelUpJewel = gems;
        game->_levelUpPoint = level - 4;
    };
    reach(5, 600);
    PopupReward* popup = Give("Up", {kGems, {eItemType::MasteryPoint, 1}}, {}, eRewardPopupType::LevelUp);
    Run(1);
    EXPECT_EQ(TextOf("rewardCell/txtCnt"), "600");
    reach(6, 1200);
    popup->RefreshLevelUpUI();
    EXPECT_EQ(TextOf("txtLvUpBefore") + TextOf("txtLvUpAfter") + TextOf("txtLvUpRise"), "46+2");
    EXPECT_EQ(TextOf("rewardCell/txtCnt"), "1,200");
    EXPECT_EQ(TextOf("rewardCell/txtCnt", 2), "2");
}

TEST_F(PopupRewardTest, ALevelUpLeavesTheFightInViewAndTheNextRewardHasTheWholeWindowAgain) {
    Give("Up", {kGems, {eItemType::MasteryPoint, 1}}, {}, eRewardPopupType::LevelUp);
    Give("Loot");
    Run(1);
    EXPECT_FALSE(Visible("PopupReward/dimmer") || Visible("backBlocker") || Visible("rtMainRoot"));
    EXPECT_TRUE(Probe::FindControl("menuButton")) << "the controls stay in reach";
    TapBehindWindows();
    Run(1);
    EXPECT_TRUE(Visible("PopupReward/dimmer"));
    EXPECT_FALSE(Visible("levelUpBand"));
    EXPECT_EQ(Cells(), 1);
    TapBehindWindows();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupRewardTest, ARelicShowsItsCardInPlaceOfTheGrid) {
    Player::GetRelicsDataSet().relicDatas.push_back(std::make_shared<RelicData>(RelicData{.id = 1, .level = 1}));
    Give("A", {{eItemType::Gold, 0, 1}}, {}, eRewardPopupType::Relics);
    Run(1);
    EXPECT_EQ(Cells(), 0);
    EXPECT_EQ(TextOf("cellRelic/txtName"), "relics_name_1");
    TapScreen();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupRewardTest, AnotherDrawIsOfferedAfterTheEffectsAndOnlyInThatShowing) {
    auto* popup = PopupManager::GetPopup<PopupReward>(PopupType::PopupReward);
    int draws = 0;
    popup->showCurrencyButtons = true;
    Give("A", {Gear(1)});
    popup->currencyButtons.at(1)->node->SetActive(true);
    popup->currencyButtons.at(1)->OnEventSubCurrency += [&](CurrencyButton&) { draws++; };
    Run(1);
    EXPECT_FALSE(Visible("PopupReward/currencyButtons"));
    Run(0.5);
    Tap("PopupReward/currencyButtons");
    EXPECT_EQ(draws, 1);
    ASSERT_TRUE(ClosesByBackKey());

    popup->showCurrencyButtons = true;
    Give("B");
    Run(1.5);
    EXPECT_FALSE(Visible("PopupReward/currencyButtons"));
}

TEST_F(PopupRewardTest, TheSummonButtonsWaitForTheCards) {
    auto* popup = PopupManager::GetPopup<PopupReward>(PopupType::PopupReward);
    const Node* buttons = popup->monsterCardSummonButtonCanvasGroup->node;
    popup->showMonsterCardButtons = true;
    popup->Init(eRewardPopupType::MonsterCard, "A", "", {{eItemType::MonsterCard, -1, 1, 2}});
    PopupManager::Open(PopupType::PopupReward);
    Run(1);
    EXPECT_FALSE(buttons->Active());
    Run(0.2);
    EXPECT_TRUE(buttons->Active());
    EXPECT_FALSE(popup->showMonsterCardButtons);
}

}  // namespace
