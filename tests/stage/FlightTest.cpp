// Rebirth and rush, from the button to the pay.
#include "BonusTable.h"
#include "StageTest.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/SlowMotion.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/TextKeys.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "engine/world/Camera.h"
#include "engine/world/Visual.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/Rebirth.h"
#include "progression/model/TutorialProgress.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "rules/RushFormulas.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/RushButton.h"
#include "stage/loop/RushRun.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/Navigation.h"
#include "ui/stack/PopupManager.h"

namespace {

class Flight : public StageTest {
protected:
    static uint64_t Owned(CurrencyType type) { return Player::GetCurrency(type); }

    void BootBelowTheBest(uint64_t stage, uint64_t best, int tickets) {
        BootAt(stage, best);
        Disarm();
        Record().rushCnt = tickets;
        CvsInGame::ShowRushButton(true);
        Run(0.1);
    }

    void OpenRebirth() {
        PlayerPrefEx::setInt("rebirth_tutorial", 1);
        PopupManager::Open(PopupType::Rebirth);
        Run(0.6);
    }
};

TEST_F(Flight, ARebirthChangesTheRecordAtOnceAndOnlyOnce) {
    BootAt(Rebirth::MinimumStage() + 1);
    Disarm();
    Player::SetGold(500);
    Player::GetReinforceDataSet().hp.LevelUp();
    Player::GetReinforceDataSet().hp.RebirthLevelUp();
    const uint64_t best = Player::GetBestStage(), stones = Rebirth::Stones();
    ASSERT_GT(stones, 0);
    Hero().Speech("Ouch. I need to be stronger!", 30);
    CvsInGame::ShowRebirthButton(true);
    Run(0.3);
    EXPECT_EQ(TextOf("txtReturnCnt"), NumberText(stones));
    OpenRebirth();
    Game().EnterStage(eStageType::Wave, false);  // the flight has to wait for this; the record must not
    Tap("buttonRebirth");

    EXPECT_EQ(Owned(CurrencyType::REINFORCE_STONE), stones);
    EXPECT_EQ(Owned(CurrencyType::GOLD), 0);
    EXPECT_EQ(Player::GetReinforceDataSet().hp.Level(), 0);
    EXPECT_EQ(Player::GetReinforceDataSet().hp.RebirthLevel(), 1);
    EXPECT_EQ(Player::GetNowBestStage(), 1);
    EXPECT_TRUE(Rebirth::IsWaiting());
    EXPECT_TRUE(Player::CheckDialogueHistory(Dialogue::kRebirth)) << "the lesson on relics follows it";
    EXPECT_FALSE(Game().Rebirth());
    Run(0.3);
    EXPECT_EQ(TextOf("txtReturnCnt"), TextKey::kNotYet) << "he has not even taken off";

    Play("until PopupReward 20\nrun 1");
    EXPECT_EQ(Owned(CurrencyType::REINFORCE_STONE), stones);
    EXPECT_EQ(Player::GetReturningCount(), 1);
    EXPECT_EQ(Player::GetStage(), 1);
    EXPECT_EQ(Player::GetBestStage(), best);
    EXPECT_TRUE(Game()._isPlaying);
    EXPECT_FALSE(ZTGame::rushLock || Hero()._updateLock || Hero().IsSpeeching());
}

TEST_F(Flight, ARebirthRightAfterTheLaunchLeavesNoStageBehindThatIsFoughtOnTheWay) {
    Saved()._stageObscured = Saved()._bestStageObscured = Saved()._nowBestStageObscured = Rebirth::MinimumStage();
    Boot();
    RunUntil([] { return Game().Darkness() == 0; });
    ASSERT_FALSE(Game()._isPlaying);
    ASSERT_TRUE(Game().Rebirth());
    RunUntil([] { return Game()._isPlaying || !Game().IsFlying(); });
    EXPECT_FALSE(Game()._isPlaying);
    EXPECT_EQ(Player::GetStage(), 1);
}

TEST_F(Flight, ARebirthBetweenTwoStagesLeavesFromTheLandBelowTheHero) {
    BootAt(61);
    Disarm();
    ASSERT_EQ(Game()._targetBossIdx, 2);
    Game().EnterStage(eStageType::Wave, false);
    Run(0.3);
    ASSERT_TRUE(Game().Rebirth());
    Run(3);
    EXPECT_TRUE(Game().IsFlying());
    EXPECT_EQ(Game()._targetBossIdx, 2);
    RunUntil([] { return !Game().IsFlying(); });
    EXPECT_EQ(Game()._targetBossIdx, 1);
}

TEST_F(Flight, TheHandThatLeadsARushToTheRebirthLeadsOnToTheRush) {
    BootAt(Rebirth::MinimumStage());
    Disarm();
    Player::AddDialogueHistory(Dialogue::kRebirth);
    CvsInGame::ShowRebirthButton(true);
    RushButton::LeadThere();
    Run(0.1);
    Tap("rebirthButton");
    Run(0.6);
    PopupManager::CloseAll();
    ASSERT_TRUE(Game().Rebirth());
    Play("until PopupReward 20\nrun 3\ntap closePanel\nrun 1.5");
    ASSERT_TRUE(Navigator::IsPointing());
    EXPECT_EQ(Navigator::ins->Current->navigationKey, "main_rush");
}

TEST_F(Flight, ARebirthIsRefusedTooLowOrTooSoon) {
    BootAt(Rebirth::MinimumStage() - 1);
    Disarm();
    OpenRebirth();
    EXPECT_TRUE(Visible("alertRect"));
    Tap("buttonRebirth");

    Player::SetStage(Rebirth::MinimumStage());
    Record().SetReturnTime(3903);
    Run(0.1);
    EXPECT_FALSE(Visible("alertRect"));
    EXPECT_TRUE(TextOf("txtTime").starts_with("01:05:0"));
    Tap("buttonRebirth");
    EXPECT_EQ(Player::GetReturningCount(), 0);
}

TEST_F(Flight, NoneBeginsOnTheWayIntoADungeon) {
    BootBelowTheBest(45, 50, 1);
    Player::GetGamePlayData().returningCount = 1;
    CvsInGame::ShowRebirthButton(true);
    Run(0.1);
    ASSERT_TRUE(Visible("buttonRebirthRoot") && Visible("rushButton"));
    Game().EnterStage(eStageType::Gold, false);
    Run(0.1);
    EXPECT_FALSE(Visible("buttonRebirthRoot") || Visible("rushButton"));
    EXPECT_FALSE(Game().Rebirth());
    Game().Rush();
    EXPECT_FALSE(Game().IsFlying());
    EXPECT_EQ(Player::GetReturningCount(), 1);
}

TEST_F(Flight, TheBarsLeaveAtTheTapThoughARushWaitsForAStageChange) {
    BootBelowTheBest(45, 50, 1);
    Game().EnterStage(eStageType::Wave, false);
    Run(0.2);
    Game().Rush();
    Frame();
    EXPECT_TRUE(Game()._isChangeStage && !Visible("topBar"));
}

TEST_F(Flight, ARushEndsAtTheBestStageAndPaysTheStagesPassedOver) {
    BootBelowTheBest(9, 12, 2);
    ASSERT_TRUE(ZTGame::IsBossStage(10));
    const auto waveGold = [](uint64_t stage) { return Utils::GetWaveMonsterCnt(stage) * Utils::GetWaveGold(stage); };
    const uint64_t gold = Owned(CurrencyType::GOLD) + waveGold(9) + 10 * Utils::GetWaveGold(10) + waveGold(11);
    const uint64_t skillStones = Owned(CurrencyType::SKILL_STONE) + Utils::GetSkillPoint(10);
    const double view = Camera::Main()->size;

    Tap("rushButton");
    Play("until goBtn 3\ntap goBtn");  // there is nowhere further to go
    RunUntil([] { return Player::GetStage() == 12; });
    EXPECT_TRUE(Visible("txtWaveAndBest") && !Visible("txtAfterStage")) << "one number in that place";
    EXPECT_EQ(Record().rushCnt, 1);
    EXPECT_EQ(Owned(CurrencyType::GOLD), gold) << "in the same frame";
    EXPECT_EQ(Owned(CurrencyType::SKILL_STONE), skillStones);
    AwaitNextStage();
    EXPECT_EQ(Player::GetStage(), 12);
    EXPECT_EQ(Owned(CurrencyType::GOLD), gold);
    EXPECT_EQ(Camera::Main()->size, view);
    EXPECT_TRUE(Visible("autoButton") && Visible("heroRing"));
}

TEST_F(Flight, ARushOutOfABossesSlowFallKeepsPaceWithItsNumbersAndTheHudReturnsWithTheTicketsLeft) {
    BootBelowTheBest(9, 200, 2);
    SlowMotion(0.01, 0, 60, Ease::Linear);
    Tap("rushButton");
    Play("until goBtn 3");
    EXPECT_NE(TextOf("txtAfterStage"), "200");
    RunUntil([] { return Record().rushCnt == 1; });
    EXPECT_THAT(TextOf("rushButton"), testing::HasSubstr("1/"));
}

TEST_F(Flight, ARushGoesNoFurtherWhenTheTimeAwayIsPaidOnTheWay) {
    BootBelowTheBest(9, 12, 1);
    Player::SetCurrentMission(Mission(5));
    Tap("rushButton");
    Play("until goBtn 3");
    OfflineRewardSystem::OnLeave();
    Clock::Sleep(7200);
    OfflineRewardSystem::OnResume();
    ASSERT_TRUE(OfflineRewardSystem::Take(true));
    AwaitNextStage();
    EXPECT_EQ(Player::GetStage(), 12);
    EXPECT_EQ(Player::GetBestStage(), 12);
}

TEST_F(Flight, EachFurtherTicketLeadsFurtherAndABossOnTheFieldCountsForNothing) {
    BootBelowTheBest(10, 200, 2);
    AwaitMonster();
    Tap("rushButton");
    Play("until goBtn 3\nrun 1\ntap goBtn");
    EXPECT_NE(Utils::shake.x, 0);
    Play("run 0.5\ntap goBtn");
    EXPECT_EQ(TextOf("goBtn/txtRushCnt"), "0/" + std::to_string(Utils::GetRushMaxCnt()));
    Run(4);
    EXPECT_EQ(Player::GetStage(), 10);
    EXPECT_EQ(Record().rushCnt, 2) << "a kill on the way would cost tickets";
    EXPECT_EQ(Player::GetGamePlayData().rushCount, 0);
    AwaitNextStage();
    EXPECT_EQ(Player::GetStage(), 10 + 2 * Utils::GetRushStageCnt());
    EXPECT_EQ(Record().rushCnt, 0);
    EXPECT_EQ(Player::GetGamePlayData().rushCount, 2);
    EXPECT_EQ(Record().seasonPassInfo._obscuredCnt, 2 * 2) << "two points for each ticket";
}

TEST_F(Flight, TheSkyFillsTheViewWhereverTheRushBegins) {
    Screen::SetPixels({900, 900});
    BootBelowTheBest(1, 200, 1);
    Hero().node->position.y = Utils::MAP_SIZE.y;
    Tap("rushButton");
    const Picture& sky = *Find("heaven/sky").Get<Picture>();
    double highest = 0;
    RunUntil([&] {
        const Rect view = Camera::Main()->View();
        highest = std::max(highest, view.y + view.height);
        return !Game()._isRush;
    });
    EXPECT_GT(highest, 25);
    EXPECT_LT(highest, sky.node->WorldPosition().y + sky.size.y);
}

TEST_F(Flight, OnlyAFullStockStartsTheClockAndAFreeActivationCostsNothing) {
    BootBelowTheBest(1, 200, Utils::GetRushMaxCnt());
    Run(2);
    RushRun run = RushRun::Begin();
    const std::string started = Timer::TimeString();
    run.Activate(RushRun::Activation::Free);
    Run(2);
    run.TakeTickets();
    EXPECT_EQ(Record().rushCoolStartTime, started);
    EXPECT_EQ(Record().rushCnt, Utils::GetRushMaxCnt() - 1);
    EXPECT_EQ(run.freeStages, Utils::GetRushStageCnt());
    EXPECT_EQ(run.paidStages, Utils::GetRushStageCnt());
    Run(2);
    RushRun::Begin().TakeTickets();
    EXPECT_EQ(Record().rushCoolStartTime, started);
}

TEST_F(Flight, ARelicsFreeActivationAtTheBestStageIsNotRefusedAloud) {
    BootBelowTheBest(9, 12, 2);
    BonusTable bonuses({.relics = {{Relic::AutomaticRush, 100}}, .cached = Bonus::Cached()});
    Tap("rushButton");
    RunUntil([&] {
        EXPECT_FALSE(Visible("alert/alertText"));
        return !Game()._isRush;
    });
    EXPECT_EQ(Player::GetStage(), 12u);
}

TEST_F(Flight, WithoutATicketTheButtonOffersAnAdvertisement) {
    BootBelowTheBest(1, 20, 0);
    Tap("rushButton");
    EXPECT_FALSE(Game()._isRush);
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::RushAd));
}

}  // namespace
