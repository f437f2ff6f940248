/*
 * Checks the bottom bar with its five tabs, the top bar with profile and counters, and the side
 * menu, all inside the frame that FrameTest builds. Tests set the player's state through Player
 * and the stage type through game, press buttons by name or through BottomBar, and read back
 * toasts, open windows and lock images. Opening and closing take time, so a press is normally
 * followed by Settle before its result is read. Where that is left out, the moment in between is
 * what is tested.
 */
#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "data/NotificationSystem.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Resources.h"
#include "rules/HeroStatSystem.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "ui/FrameTest.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/TopBar.h"

namespace {

class BarsTest : public FrameTest {
protected:
    // Raises both kinds of condition: the option flags for shop, cards and pets, and the level for
    // the tabs that refuse with alert_unlock_level. Nothing here takes it back within a test.
    void UnlockAll() {
        Option& option = Player::GetOption();
        option.shopOpened = option.monsterCardOpened = option.petOpened = true;
        Player::SetLevel(50);
    }
    // The empty string stands for no open window, so the result can be compared or joined with a
    // toast directly.
    static std::string Top() { return PopupManager::LastOpened() ? PopupManager::LastOpened()->PopupKey() : ""; }
    // One character for each tab from left to right, x where the lock image shows. "....x" means
    // that only the last tab is locked.
    static std::string Locks() {
        std::string locks;
        for (const Button* tab : BottomBar::ins->buttons)
            locks += tab->node->Find("bottomLockerImages")->Active() ? 'x' : '.';
        return locks;
    }
};

TEST_F(BarsTest, LockedTabsSayWhyAndOnlyCardsAndPetsOpenAnyway) {
    const struct {
        bool unlocked;
        eStageType stage;
        const char* locks;
        std::array<const char*, 5> answers;  // a toast, or the window that opens
    } cases[] = {
        {false,
         eStageType::Wave,
         "xxxxx",
         {"alert_unlock_stage", "MonsterCard", "alert_unlock_level", "Pet", "alert_unlock_level"}},
        {true, eStageType::Wave, ".....", {"Shop", "MonsterCard", "Hero", "Pet", "Dungeon"}},
        {true, eStageType::Gold, "....x", {"Shop", "MonsterCard", "Hero", "Pet", "local_4"}},
        {true, eStageType::Master, "xxxxx", {"local_4", "local_4", "local_4", "local_4", "local_4"}},
    };
    // The locked case has to come first, since UnlockAll lasts for the rest of the loop.
    for (const auto& [unlocked, stage, locks, answers] : cases) {
        if (unlocked) UnlockAll();
        game->_stageType = stage;
        BottomBar::UpdateTabs();
        EXPECT_EQ(Locks(), locks);
        for (size_t tab = 0; tab < answers.size(); tab++) {
            // Tap counts from 1 among nodes of the same path, while the answers count from 0.
            Tap("bottomBar/buttons", int(tab) + 1);
            Settle();
            // Joining both catches a tab that gives a toast and also opens a window: the text
            // would then match neither answer.
            EXPECT_EQ(Toast() + Top(), answers[tab]) << locks << tab;
            // Both kinds of answer are cleared, or the next tab would be judged by what this one
            // left behind.
            GameUIManager::HideAlert();
            PopupManager::CloseAll();
            Settle();
        }
    }
}

TEST_F(BarsTest, ATabLosesItsLockInTheMomentItOpens) {
    BottomBar::UpdateTabs();
    Player::SetStageCheat(1000);
    const std::pair<void (*)(), const char*> openings[] = {
        {Player::ShopOpenCheck, ".xxxx"}, {Player::MonsterCardOpenCheck, "..xxx"}, {Player::PetOpenCheck, "..x.x"}};
    // The expected locks add up, as each check opens one more tab. The third and fifth stay locked
    // to the end because the level has not been raised.
    for (const auto& [open, locks] : openings) {
        open();
        EXPECT_EQ(Locks(), locks);
    }
}

TEST_F(BarsTest, OneTabIsOpenAtATimeAndItsMarkerClosesIt) {
    UnlockAll();
    BottomBar::OnClickBtn(BottomBar::kHero);
    BottomBar::OnClickBtn(BottomBar::kPet);
    // No Settle stands between the two presses, so the pet tab is pressed while the hero window is
    // still on its way.
    EXPECT_EQ(Top(), "Hero") << "the second press came while the first window was opening";
    Settle();
    BottomBar::OnClickBtn(BottomBar::kPet);
    Settle();
    EXPECT_EQ(Top(), "Pet");
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::Hero));
    // The marker has to stand over the middle of the tab whose window is open.
    EXPECT_NEAR(Find("goBg2").Bounds().Center().x, BottomBar::ins->buttons[BottomBar::kPet]->node->Bounds().Center().x,
                0.01);

    Tap("goBg2/closeButton");
    EXPECT_EQ(Top(), "");
    EXPECT_FALSE(PopupManager::buttonLock);

    Open(PopupType::Shop);
    Tap("goBg2/closeButton");
    EXPECT_EQ(Top(), "") << "the marker follows a window that another screen opened";
}

TEST_F(BarsTest, OnlyTheShopItselfPutsItsDotOut) {
    UnlockAll();
    Open(PopupType::Shop);
    Tap("goBg2/closeButton");
    Settle();
    ActionArcadeSystem::SetNotification("shop", true);
    // The hero tab goes first, while the dot is still lit. After the shop's turn it is out, and
    // the hero tab could no longer show that it leaves the dot alone.
    for (const auto& [tab, lit] : {std::pair(BottomBar::kHero, true), {BottomBar::kShop, false}}) {
        BottomBar::OnClickBtn(tab);
        Settle();
        // The second press on the same tab closes its window again.
        BottomBar::OnClickBtn(tab);
        Settle();
        EXPECT_EQ(ActionArcadeSystem::GetNotification("shop")->Value(), lit) << tab;
    }
}

TEST_F(BarsTest, TheBarLeavesAWindowAloneThatMustBeSeenOut) {
    UnlockAll();
    Open(PopupType::MonsterCard);
    // An empty timer with this id stands in for a running summon. While it is pending, neither the
    // window's own tab nor another one may close the window; the run of 1.1 seconds below outlasts
    // it.
    After(1, [] {}).Id("card_summon").Real();
    for (const int tab : {BottomBar::kMonsterCard, BottomBar::kHero}) {
        BottomBar::OnClickBtn(tab);
        EXPECT_EQ(Top(), "MonsterCard");
    }
    Run(1.1);
    BottomBar::OnClickBtn(BottomBar::kMonsterCard);
    EXPECT_EQ(Top(), "");
}

TEST_F(BarsTest, ATabsWindowCoversTheHudButNotTheBars) {
    Blueprints::Define("Control", "<button size='fill'/>");
    Node* control = Resources::Build("Control", Find("hud"));
    // The button fills the HUD, so a tap that gets past the windows is certain to be counted.
    control->SetActive(true);
    int presses = 0;
    control->Get<Button>()->onClick += [&] { presses++; };
    Open(PopupType::Pet);
    TapBehindWindows();
    EXPECT_EQ(presses, 0);
    // This tap, made while the window is open, shows that the bar is still within reach.
    Tap("menuButton");
    Tap("goBg2/closeButton");
    Run(0.5);
    TapBehindWindows();
    EXPECT_EQ(presses, 1);
}

TEST_F(BarsTest, TheBarsWaitForTheRecord) {
    // The fixture has already built a frame for an initialized game. It is removed so that a new
    // one can be built while the flag is off.
    GameUIManager::Instance->node->Destroy();
    ActionArcadeSystem::Initialized = false;
    Add("ui/GameFrame");
    Frame();
    EXPECT_FALSE(Visible("topBar") || Visible("bottomBar"));
    // The flag is set before the event is sent, and no frame passes before the check: the bars
    // have to appear in answer to the event itself.
    ActionArcadeSystem::Initialized = true;
    ActionArcadeSystem::OnGameInitialized();
    EXPECT_TRUE(Visible("topBar") && Visible("bottomBar"));
}

TEST_F(BarsTest, AutomaticPlayUnlocksAtItsStageAndIsRemembered) {
    int clicks = 0;
    GameUIManager::OnAutoButtonClicked.Add(game, [&] { clicks++; });
    BottomBar::OnClickAuto();
    Run(0.1);
    EXPECT_EQ(Toast(), "alert_unlock_stage");
    EXPECT_FALSE(CvsInGame::_auto);
    EXPECT_EQ(PlayerPrefEx::getInt("AUTO_BUTTON"), 0);

    Player::SetStageCheat(uint64_t(SpecDataManager::GetOptionValue("AUTO_SKILL_UNLOCK_STAGE")));
    BottomBar::OnClickAuto();
    EXPECT_TRUE(CvsInGame::_auto);
    // Two presses but one click: the refused press must not be announced.
    EXPECT_EQ(clicks, 1);

    // Only the setting in memory is cleared. A newly built bar has to bring it back from what the
    // accepted press stored.
    CvsInGame::_auto = false;
    Show("ui/BottomBar");
    Frame();
    EXPECT_TRUE(CvsInGame::_auto);
}

TEST_F(BarsTest, TheTopBarShowsTheProfileAndRunsItsBarThroughALevelUp) {
    Player::SetNickname("Fli\nck");
    HeroStatSystem stats;
    Run(0.5);
    // A line break in the nickname is shown as a space, which keeps the name on one line.
    EXPECT_EQ(TextOf("userNicknameText"), "Fli ck");
    EXPECT_EQ(TextOf("txtHeroForce"), Utils::GetThousandCommaText(stats.GetHeroForce()));

    const Node* bar = TopBar::ins->node->Find("tsExp");
    const auto gain = [](int64_t exp) {
        Player::AddExp(int32_t(exp));
        TopBar::RefreshExp();
    };
    const auto ratio = [] { return double(Player::GetExp()) / double(Player::GetNeedExp()); };
    // One point short of the next level, so the bar comes to rest just below full.
    gain(Player::GetNeedExp() - 1);
    Run(0.4);
    EXPECT_NEAR(bar->scale.x, ratio(), 1e-6);

    // Two points pass the level with one left over. The next point arrives while the bar is still
    // moving, and after 0.2 seconds in all the bar stands at zero, before it grows to the new
    // share.
    gain(2);
    Run(0.1);
    gain(1);
    Run(0.1);
    EXPECT_EQ(bar->scale.x, 0);
    Run(0.5);
    EXPECT_EQ(TextOf("txtLevel"), "2");
    EXPECT_GT(ratio(), 0);
    EXPECT_NEAR(bar->scale.x, ratio(), 1e-6);

    // At the highest level the bar is full, whatever the points are.
    Player::SetLevel(SpecDataManager::GetOptionValue("MAX_HERO_LEVEL"));
    TopBar::RefreshExp();
    EXPECT_EQ(bar->scale.x, 1);
}

TEST_F(BarsTest, AnAmountThatWouldRunOutOfItsCounterIsShownInBillions) {
    // Eleven digits are still written out. 1,234,567,890,123,456 is cut to 1,234,567 billion, and
    // the remaining 890,123,456 is dropped and not rounded up.
    for (const auto& [gold, text] :
         {std::pair{99'999'999'999ul, "99,999,999,999"}, {1'234'567'890'123'456ul, "1,234,567 B"}}) {
        Player::SetGold(gold);
        Run(0.5);
        EXPECT_EQ(TextOf("currencyButtons/amount"), text);
    }
}

TEST_F(BarsTest, ACounterLeadsToTheShopOnlyOnTheLadder) {
    UnlockAll();
    // Away from the ladder the same tap opens nothing, although the shop is unlocked.
    game->_stageType = eStageType::Gold;
    Tap("currencyButtons");
    EXPECT_EQ(Top(), "");
    game->_stageType = eStageType::Wave;
    for (const int counter : {1, 2}) {
        Tap("currencyButtons", counter);
        Settle();
        EXPECT_EQ(Top(), "Shop");
    }
}

TEST_F(BarsTest, TheSideMenuCountsTheMissionsUntilQuestsOpen) {
    EXPECT_FALSE(Visible("buttonQuest"));
    Tap("menuButton");
    Settle();
    // The steps done are padded to two digits, and the total is taken from the tables so that
    // added missions do not break the test.
    EXPECT_EQ(TextOf("questProgressText"), Format("00/{0:D2}", SpecDataManager::LastMissionStep()));
    Tap("buttonQuest");
    Frame();
    EXPECT_EQ(Toast(), "quest_locked");
    EXPECT_FALSE(Visible("buttonQuest")) << "the menu would cover the nudge";
    Tap("menuButton");
    Settle();

    Player::GetOption().questOpened = true;
    GameUIManager::UpdateQuestButtonState();
    EXPECT_FALSE(Visible("questProgressText"));
    // Opening a window folds the side menu away.
    Open(PopupType::Pet);
    EXPECT_FALSE(Visible("buttonQuest"));
}

}  // namespace
