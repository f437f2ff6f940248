#include "BonusTable.h"
#include "StageTest.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTMonsterPool.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "data/GameHost.h"
#include "data/GameSession.h"
#include "data/NotificationSystem.h"
#include "data/spec/GameSpec.h"
#include "engine/scene/Resources.h"
#include "net/protocol/NetworkManager.h"
#include "progression/model/Rebirth.h"
#include "progression/model/WorldMap.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/BgChangeUiFx.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/WaveDungeon.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/PopupNetWorkError.h"

namespace {

class StageLoop : public StageTest {
protected:
    static int BossesHandedOut() {
        int live = 0;
        for (int kind = 1; kind <= 10; kind++) live += ZTMonsterPool::Live("Boss" + std::to_string(kind));
        return live;
    }
};

TEST_F(StageLoop, TheStagesNumberMakesWayForADungeonsTitleFromTheWayInToTheWayOut) {
    BootAt(12);
    for (const auto& [type, title] : {std::pair(eStageType::Gold, true), {eStageType::Wave, false}}) {
        Game().EnterStage(type, true);
        for (int tenths = 0; tenths < 40; tenths++) {
            Wait(0.1);
            EXPECT_EQ(std::pair(Visible("goStageRoot"), Visible("waveProgress")), std::pair(title, !title));
        }
    }
}

TEST_F(StageLoop, ADungeonsTitleStandsAboveNoBarOfTheStageBefore) {
    BootAt(12);
    RunUntil([this] { return Visible("waveBar"); });
    Game().EnterStage(eStageType::Gold, false);
    EXPECT_TRUE(Visible("goStageRoot"));
    EXPECT_FALSE(Visible("waveBar"));
}

TEST_F(StageLoop, AWaveEndsWithItsLastMonsterAndTheNextStageFollows) {
    BootAt(12);
    int cleared = 0;
    ZTGame::OnEventClearStage.Add(&Game(), [&] { cleared++; });
    const uint64_t gold = Player::GetCurrency(CurrencyType::GOLD);
    WinStage();
    EXPECT_EQ(Player::GetMonsterKillCnt(), 11u);
    EXPECT_EQ(Player::GetStage(), 13u);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD) - gold, 10 * Utils::GetWaveGold(12) + Utils::GetWaveGold(13))
        << "the last one dies on the next stage";

    EXPECT_NEAR(RunUntil([] { return Game()._isPlaying; }), 0.5 + 1 + 1.5 + 2, 0.1);
    EXPECT_EQ(cleared, 1);
    EXPECT_NEAR(Hero().GetPosition().x, 5.2, 1e-6);
    EXPECT_EQ(Player::GetGamePlayData().maxReachedStage, 13);
    EXPECT_TRUE(Monsters().empty());
}

// The rush, the time away and the skipped stages pay by the formula.
TEST_F(StageLoop, NoBonusRaisesOnlyTheGoldOfAStageThatIsFought) {
    BootAt(12);
    BonusTable bonuses({.cached = Bonus::Cached()});
    for (const auto& [name, value] : NamesOf(Relic{}).entries) bonuses.relics[Relic(value)] = 10;
    for (const auto& [name, value] : NamesOf(Mastery{}).entries) bonuses.mastery[Mastery(value)] = 10;
    const uint64_t gold = Player::GetCurrency(CurrencyType::GOLD);
    WinStage();
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD) - gold, Utils::GetStageGold(Utils::GetWaveMonsterCnt(12), 12));
}

TEST_F(StageLoop, TheDarkBetweenTwoStagesShowsTheHeroOnHisWayToTheNext) {
    BootAt(1233);
    const auto expectWayTo = [this](const char* number, const char* clip) {
        RunUntil([] { return Game().IsFadedOut(); });
        Frame();
        EXPECT_EQ(TextOf("StageSign/number"), number);
        EXPECT_EQ(Hero().spine->Clip(), clip);
    };
    WinStage();
    expectWayTo("1,234", "Move");
    EXPECT_NE(TextOf("txtWaveAndBest").find("1,234"), std::string::npos);
    RunUntil([] { return Game()._isPlaying; });
    EXPECT_FALSE(Visible("StageSign/number"));

    EXPECT_FALSE(Visible("StageSign/lost"));
    Game().OnFailStage(eStageType::Wave, "time_out", -1, -1);  // it changes the stage when the fade has begun
    expectWayTo("1,231", "Idle");
    EXPECT_NE(TextOf("txtWaveAndBest").find("1,231"), std::string::npos);
    EXPECT_EQ(TextOf("StageSign/lost"), "1,234");
    EXPECT_FALSE(Visible("StageSign/sparks"));
    Game().EnterStage(eStageType::Gold, true);
    expectWayTo("1", "Move");
    EXPECT_TRUE(Visible("StageSign/sparks"));
}

TEST_F(StageLoop, AStageThatWasLeaptOverIsEnteredAllTheSame) {
    BootAt(12);
    std::vector<int> entered;
    GameEventManager::RegisterEventHandler(GameEventManager::TriggerEvent::FirstEnterStage, &root,
                                           [&](const GameEvent& event) { entered.push_back(event.Get<int>()); });
    Player::AddStage(2);
    WinStage();
    RunUntil([] { return Game()._isPlaying; });
    EXPECT_EQ(entered, (std::vector{13, 14, 15}));
}

TEST_F(StageLoop, AHeroWhoKillsNothingMeetsTheWholeWaveAndNoMore) {
    BootAt(401);
    Run(1.1);
    EXPECT_NEAR(double(Monsters().size()), 10.5, 0.5);
    Wait(25);
    EXPECT_EQ(Monsters().size(), 30u);
}

TEST_F(StageLoop, ABossStageCountsOnlyItsBoss) {
    BootAt(15);
    Entity& boss = AwaitMonster();
    EXPECT_TRUE(boss.IsBoss());
    WaveDungeon::ins->SummonMonster("", 2);
    Run(1.2);
    Kill(*Monsters().back());
    EXPECT_TRUE(Game()._isPlaying);

    const uint64_t gold = Player::GetCurrency(CurrencyType::GOLD);
    Kill(boss);
    EXPECT_EQ(Player::GetStage(), 16u);
    EXPECT_TRUE(Monsters().empty());
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD) - gold, 10 * Utils::GetWaveGold(16));
    EXPECT_EQ(Player::GetCurrency(CurrencyType::SKILL_STONE), Utils::GetSkillPoint(16));
    AwaitNextStage();
}

TEST_F(StageLoop, ABossThatOutlastsItsTimeSendsTheHeroBack) {
    BootAt(45);
    AwaitMonster();
    Run(5);
    EXPECT_EQ(TextOf("txtBossTime"), "25.0");
    WaveDungeon::ins->AddBossTimer(10);
    EXPECT_NEAR(RunUntil([] { return !Game()._isPlaying; }, 40), 35, 0.1);
    EXPECT_EQ(Player::GetStage(), 42u);
    EXPECT_FALSE(Visible("txtBossTime"));

    AwaitNextStage();
    EXPECT_EQ(Player::GetStage(), 42u) << "the boss that is taken off the field is no victory";
    EXPECT_EQ(Player::GetGamePlayData().wavefailCount, 1);
    EXPECT_EQ(Player::GetMidBossKillCnt(), 0u);
    EXPECT_EQ(BossesHandedOut(), 0);
}

TEST_F(StageLoop, ADeadHeroFallsBackOnceAndRisesAgain) {
    BootAt(46);
    Kill(Hero());
    RunUntil([] { return !Game()._isPlaying; });
    Game().OnFailStage(eStageType::Wave, "time_out", -1, -1);
    AwaitNextStage();
    EXPECT_EQ(Player::GetStage(), 43u);
    EXPECT_EQ(Player::GetBestStage(), 46u);
    EXPECT_EQ(Hero().GetHp(), Hero().GetMaxHp());
    WinStage();
    EXPECT_EQ(Player::GetStage(), 44u);
    AwaitNextStage();
    Kill(Hero());
    AwaitNextStage();
    EXPECT_EQ(Player::GetStage(), 41u) << "from where he fell";
}

TEST_F(StageLoop, TheSecondDefeatAtTheWallOffersTheRebirth) {
    BootAt(Rebirth::kWall);
    for (const bool offered : {false, true}) {
        Kill(Hero());
        AwaitNextStage();
        Run(0.1);
        EXPECT_EQ(CvsInGame::IsRebirthButtonShown(), offered);
    }
}

TEST_F(StageLoop, WhoLostTwiceBeforeTheWallIsOfferedTheRebirthAsHeReachesIt) {
    Saved().gamePlayData.wavefailCount = 2;
    BootAt(Rebirth::kWall);
    Run(0.1);
    EXPECT_TRUE(CvsInGame::IsRebirthButtonShown());
}

struct DamageRelic : StageLoop, testing::WithParamInterface<Relic> {};
INSTANTIATE_TEST_SUITE_P(OfANewWaveOrADefeat, DamageRelic,
                         testing::Values(Relic::DamageAtWaveStart, Relic::DamageAfterDefeat));

TEST_P(DamageRelic, StrengthensTheRisenHeroForAWhile) {
    BootAt(12);
    BonusTable bonuses({.relics = {{GetParam(), 101}}, .cached = Bonus::Cached()});
    Kill(Hero());
    AwaitNextStage();
    EXPECT_FLOAT_EQ(Hero()._ccEntity->_damagePerBuff, GetParam() == Relic::DamageAtWaveStart ? 0.2f : 1.01f);
    WaveDungeon::ins->Stop();
    Run(10.1);
    EXPECT_EQ(Hero()._ccEntity->_damagePerBuff, 0);
}

TEST_F(StageLoop, ABossThatHadNoTimeToEnterGoesBackToItsPool) {
    BootAt(15);
    Run(0.5);
    EXPECT_EQ(BossesHandedOut(), 1);
    Game().EnterStage(eStageType::Wave, false);
    EXPECT_EQ(BossesHandedOut(), 0);
    Run(2);
    EXPECT_TRUE(Monsters().empty());
}

TEST_F(StageLoop, ABossLeavesThePlayersWindowOpen) {
    BootAt(15);
    PopupManager::Open(PopupType::Exit);
    AwaitMonster();
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::Exit));
}

TEST_F(StageLoop, TheCostumeSlowsEachBossOnlyOnce) {
    BootAt(15);
    BonusTable bonuses({.skinSkills = {{SkinSkill::BossesSlower, 50}}, .cached = Bonus::Cached()});
    for (int fight = 0; fight < 3; fight++) {
        WaveDungeon::ins->Stop();
        WaveDungeon::ins->SummonBoss("Boss1");
        Entity& boss = AwaitMonster();
        EXPECT_EQ(boss._stats.move_speed, boss.moveSpeed / 2);
        boss.ForceDeath();
        Run(3);
    }
}

TEST_F(StageLoop, ABonusAgainstBossesCountsTwiceForAStagesBossAndOnceForADungeonsGuardian) {
    BootAt(15);
    BonusTable bonuses({.relics = {{Relic::BossesWeaker, 50}}, .cached = Bonus::Cached()});
    for (const auto& [type, level, share] : {std::tuple(eStageType::Wave, 15, 0.25), {eStageType::Eq, 1, 0.5}}) {
        Game().EnterStage(type, false);
        AwaitNextStage();
        const Entity& boss = AwaitMonster();
        Run(0.3);
        const bool counted = type == eStageType::Wave;  // the formula's own factor for bosses
        const auto attack = double(Utils::GetMonsterAtkDamage(type, uint64_t(level), counted));
        EXPECT_NEAR(double(boss._stats.attack_damage), attack * share, 2) << NameOf(type);
    }
}

struct FastKill : StageLoop, testing::WithParamInterface<std::pair<double, uint64_t>> {};
INSTANTIATE_TEST_SUITE_P(SecondsAndStage, FastKill, testing::Values(std::pair(2.5, 20u), std::pair(3.5, 16u)));

TEST_P(FastKill, JumpsFiveStagesHoweverMuchTimeWasGranted) {
    BootAt(15);
    AddToHero({.boss_fast_kill_jump = 3});
    Entity& boss = AwaitMonster();
    WaveDungeon::ins->AddBossTimer(10);
    Run(GetParam().first);
    Kill(boss);
    EXPECT_EQ(Player::GetStage(), GetParam().second);
}

TEST_F(StageLoop, EveryFastBossIsJumpedAndNoOrdinaryWaveIs) {
    BootAt(14);
    AddToHero({.boss_fast_kill_jump = 3});
    WinStage();
    EXPECT_EQ(Player::GetStage(), 15u);
    for (const uint64_t next : {20u, 25u}) {
        AwaitNextStage();
        Entity& boss = AwaitMonster();
        Run(2);
        Kill(boss);
        EXPECT_EQ(Player::GetStage(), next);
    }
}

TEST_F(StageLoop, NobodyLeapsOverTheWallBeforeHisFirstRebirth) {
    BootAt(40, 60);
    for (const auto& [rebirths, secondsForAJump, next] :
         {std::tuple(0u, 60.f, 41u), {0u, 0.f, 41u}, {1u, 60.f, 45u}, {1u, 0.f, 42u}}) {
        Record().returnCnt = rebirths;
        Player::SetStage(40);
        Game().EnterStage(eStageType::Wave, false);
        AwaitNextStage();
        BonusTable bonuses({.relics = {{Relic::StageSkip, 101}}, .cached = Bonus::Cached()});
        bonuses.cached.boss_fast_kill_jump = secondsForAJump;
        WinStage();
        EXPECT_EQ(Player::GetStage(), next) << rebirths << " rebirths";
    }
}

TEST_F(StageLoop, WhoHasComePastTheWallIsOfferedTheRebirthWithoutADefeat) {
    BootAt(Rebirth::kWall + 1);
    Run(0.1);
    EXPECT_TRUE(CvsInGame::IsRebirthButtonShown());
}

TEST_F(StageLoop, GuardiansWhomAFastBossLetsPassLeaveTheirChestsOnTheMapAndADotLeadsThere) {
    const auto dot = [] { return GameHost::GetNotification("main/world_map")->Value(); };
    TestTables::SetOption("BOSS_EXP", 0);
    TestTables::Change([](GameSpec& spec) {
        spec.spec_wave_reward[0].wave = 47;
        spec.spec_wave_reward[1].wave = 48;
    });
    BootAt(45);
    AddToHero({.boss_fast_kill_jump = 3});
    const uint64_t gems = Player::GetCurrency(CurrencyType::GEM);
    Kill(AwaitMonster());
    EXPECT_EQ(Player::GetStage(), 50u);
    EXPECT_FALSE(Player::IsRewardedWave(1));
    EXPECT_TRUE(dot());

    Play("run 1\nopen WorldMap\nrun 1\ntap buttonReward\nrun 1");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupReward));
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM) - gems, 100u);
    EXPECT_TRUE(dot()) << "the other still waits";
    Play("tap closePanel\nrun 1\ntap buttonReward");
    EXPECT_FALSE(Visible("buttonReward"));
    EXPECT_FALSE(dot());
}

struct Wall : StageLoop, testing::WithParamInterface<std::pair<uint64_t, double>> {};
INSTANTIATE_TEST_SUITE_P(RebirthsAndStrength, Wall,
                         testing::Values(std::pair(0u, 3.0), std::pair(1u, 1.5), std::pair(2u, 0.0)));

TEST_P(Wall, HasABossUntilTheSecondRebirth) {
    const auto [rebirths, strength] = GetParam();
    Saved().returnCnt = rebirths;
    BootAt(41);
    const Entity& monster = AwaitMonster();
    ASSERT_EQ(monster.IsBoss(), strength > 0);
    if (monster.IsBoss())
        EXPECT_NEAR(double(monster.GetMaxHp()), strength * double(Utils::GetMonsterHp(eStageType::Wave, 41, true)), 1);
}

TEST_F(StageLoop, NoToastLiesOverAFallingBoss) {
    BootAt(15);
    Kill(AwaitMonster());
    GameUIManager::ShowRewardAlert("Keys", {});
    Run(1);
    EXPECT_FALSE(Visible("rewardAlert"));
}

TEST_F(StageLoop, ARegionsBossPaysOnceAndOpensTheNextRegion) {
    TestTables::SetOption("BOSS_EXP", 0);
    BootAt(50);
    const uint64_t gems = Player::GetCurrency(CurrencyType::GEM);
    Entity& boss = AwaitMonster();
    EXPECT_EQ(boss.node->name, "BossEq1");
    EXPECT_EQ(boss.GetMaxHp(), 100'000);
    EXPECT_EQ(WorldMap().areas[0].GetState(), WorldArea::State::InProgress) << "his chest stays shut";
    EXPECT_FALSE(Player::IsFirstEncounter("BossEq1"));
    RunUntil([this] { return !Visible("rewardAlert"); });  // the keys for this stage
    PopupManager::Open(PopupType::Exit);
    GameUIManager::ShowRewardAlert("Keys", {});
    PopupManager::CloseAll();
    Kill(boss);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM) - gems, 100u);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupReward));
    RunUntil(
        [this] {
            EXPECT_FALSE(Visible("rewardAlert")) << "over the boss's end";
            return PopupManager::IsOpened(PopupType::PopupReward);
        },
        4);
    EXPECT_EQ(Player::GetAllPetBoxes().back()->id, 1001);
    PopupManager::CloseAll();
    RunUntil([this] { return Visible("rewardAlert"); }, 4);
    AwaitNextStage();
    EXPECT_EQ(Game()._targetBossIdx, 2);

    Player::SetStageCheat(50);
    Game().EnterStage(eStageType::Wave, false);
    AwaitNextStage();
    WinStage();
    Run(2);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM) - gems, 100u);
}

TEST_F(StageLoop, TheReviewIsAskedForInPlayAndOverNoOtherWindow) {
    TestTables::SetOption("BOSS_EXP", 0);
    BootAt(50);
    Kill(AwaitMonster());
    RunUntil([] { return PopupManager::IsOpened(PopupType::PopupReward); }, 4);
    PopupManager::CloseAll();
    Frame();
    ASSERT_FALSE(Game()._isPlaying);
    PopupManager::Open(PopupType::Exit);
    AwaitNextStage();
    Frame();
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupReview));

    PopupManager::CloseAll();
    Run(2);
    EXPECT_TRUE(BgChangeUiFx::IsShown());
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupReview));
    Run(2);
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupReview));
}

TEST_F(StageLoop, ALandsNameGivesWayToAWindowAndComesAgainUnlessItWasRead) {
    BootAt(16);
    for (const bool wasRead : {false, true}) {
        Game().InGameFade(0, 0, true);
        RunUntil(BgChangeUiFx::IsShown);
        Run(wasRead ? 1.2 : 0.3);
        PopupManager::Open(PopupType::Exit);
        Frame();
        EXPECT_FALSE(BgChangeUiFx::IsShown());
        PopupManager::CloseAll();
        Run(0.5);
        EXPECT_EQ(BgChangeUiFx::IsShown(), !wasRead);
        RunUntil([] { return !BgChangeUiFx::IsShown(); });
        Run(0.2);
    }
}

TEST_F(StageLoop, ToAVeteranALandIsNamedBesideHisWindow) {
    BootAt(1601, 1601);
    PopupManager::Open(PopupType::Exit);
    Run(0.5);
    Game().InGameFade(0, 0, true);
    RunUntil(BgChangeUiFx::IsShown);
    Run(0.35);
    const Rect name = Find("txtBgName").Bounds(), window = Find("Exit/popupRect").Bounds();
    EXPECT_GE(name.y, 0);
    EXPECT_LT(name.y + name.height, std::min(window.y, 44.0));
}

TEST_F(StageLoop, SeveralGuardiansAskForOneReviewAndNotDuringTheirFight) {
    TestTables::SetOption("BOSS_EXP", 0);
    BootAt(50);
    Kill(AwaitMonster());
    AwaitNextStage();
    Player::SetStageCheat(100);
    Game().EnterStage(eStageType::Wave, false);
    AwaitNextStage();
    Entity& second = AwaitMonster();
    Frame();
    EXPECT_FALSE(PopupManager::IsAnyOpened());
    Kill(second);
    AwaitNextStage();

    for (const auto window : {PopupType::SpecialPackage, PopupType::PopupReview}) {
        PopupManager::CloseAll();
        Touch();
        RunUntil([=] { return PopupManager::IsOpened(window); }, 8);
    }
    PopupManager::TopPopupClose();
    Run(1);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupReview));
}

TEST_F(StageLoop, TheFestivalIsAnnouncedAfterABossItsRewardAndADialogue) {
    const auto announced = [this] {
        Run(1.2);
        return PopupManager::IsOpened(PopupType::SeasonEventAlert);
    };
    TestTables::SetOption("BOSS_EXP", 0);
    BootAt(50, 51);
    Entity& boss = AwaitMonster();
    Record().DynamicSeasonEvent.IsShowAlert = false;
    Record().DynamicSeasonEvent.CheckAlert();
    EXPECT_FALSE(announced());
    Kill(boss);
    EXPECT_FALSE(announced());

    PopupManager::Open(PopupType::PopupReward);
    AwaitNextStage();
    EXPECT_FALSE(announced());
    PopupManager::CloseAll();
    TutorialManager::canStartDialogue = false;
    EXPECT_FALSE(announced());
    TutorialManager::canStartDialogue = true;
    RunUntil([] { return PopupManager::IsOpened(PopupType::SeasonEventAlert); }, 5);
}

TEST_F(StageLoop, ARegionsStageThatWasPassedHasAnOrdinaryBoss) {
    BootAt(50, 51);
    EXPECT_FALSE(AwaitMonster().node->name.starts_with("BossEq"));
}

TEST_F(StageLoop, ADungeonThatIsEnteredDuringAChangeWaitsForItAndLeavesTheLadderAlone) {
    BootAt(46);
    WinStage();
    RunUntil([] { return Game().IsFadedOut(); });
    Game().EnterStage(eStageType::Gold, false);
    EXPECT_TRUE(Visible("inputLock"));
    RunUntil([] { return !Game().IsFaded(); });
    EXPECT_EQ(Game()._stageType, eStageType::Wave);
    RunUntil([] { return Game()._stageType == eStageType::Gold; });
    EXPECT_TRUE(Visible("goStageRoot")) << "the next stage has shown its own title";
    RunUntil([] { return Game()._isPlaying; });
    EXPECT_FALSE(Visible("inputLock"));
    EXPECT_FALSE(WaveDungeon::ins->play);

    Game().OnFailStage(eStageType::Gold, "time_out", -1, -1);
    AwaitNextStage();
    EXPECT_EQ(Game()._stageType, eStageType::Wave);
    EXPECT_EQ(Player::GetStage(), 47u);
}

TEST_F(StageLoop, ANovicesDefeatsAreForgottenAfterAWhile) {
    TestTables::SetOption("NOVICE_STAGE_FAIL_COUNT_TIMEOUT", 9);
    Saved().gamePlayData.returningCount = 1;
    BootAt(12);
    const auto fail = [this](std::string_view reason) {
        Game().OnFailStage(eStageType::Wave, reason, -1, -1);
        AwaitNextStage();
        return GameSession::StageFailCount;
    };
    EXPECT_EQ(fail("player_dead"), 1);
    EXPECT_EQ(fail("exit"), 1);
    EXPECT_EQ(fail("time_out"), 1) << "the first one has run out";
    EXPECT_EQ(fail("time_out"), 2);
    Game().OnFailStage(eStageType::Wave, "time_out", -1, -1);
    Game().lostLastFight = false;  // as when he wins before the guide finds its moment
    AwaitNextStage();
    Run(1.1);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::NoviceGuide));
    EXPECT_GT(GameSession::StageFailCount, 0);
    EXPECT_EQ(fail("time_out"), 0) << "the guide was shown";
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::NoviceGuide));
}

TEST_F(StageLoop, TheBackKeyClosesAWindowOrAsksToLeave) {
    BootAt(1);
    const auto asksAfterBack = [this] {
        Play("back\nrun 0.5");
        return PopupManager::IsOpened(PopupType::Exit);
    };
    EXPECT_TRUE(asksAfterBack());
    CommonLoading::SetActive(true);
    EXPECT_TRUE(asksAfterBack()) << "the game waits for the server";
    CommonLoading::SetActive(false);
    GameUIManager::OpenServerClosedPopup();
    GameUIManager::ShowReconnect();
    GameUIManager::CloseReconnect();
    EXPECT_TRUE(asksAfterBack()) << "the server's last word covers that question";
    Resources::Build("ui/NetWorkError", root)->SetActive(true);
    PopupNetWorkError::Show(PopupNetWorkError::kOffline, "", nullptr);
    EXPECT_TRUE(asksAfterBack()) << "the notice lies above both";
    EXPECT_FALSE(PopupNetWorkError::IsActive());
    Find("popupServerClosedRoot").SetActive(false);
    EXPECT_FALSE(asksAfterBack());
    Tap("menuButton");
    EXPECT_FALSE(asksAfterBack() || Visible("sideMenu/bgRect"));
    ActionArcadeSystem::SetInputLock(true);
    EXPECT_FALSE(asksAfterBack()) << "a flight takes no touches";
    ActionArcadeSystem::SetInputLock(false);
    Game()._isRush = true;
    EXPECT_FALSE(asksAfterBack()) << "the lesson on the first rush lifts that lock";
    Game()._isRush = false;
    TutorialManager::canStartDialogue = false;
    EXPECT_FALSE(asksAfterBack());
    PopupManager::Open(PopupType::PopupRebirthTutorial);
    EXPECT_FALSE(asksAfterBack());
    EXPECT_FALSE(PopupManager::IsAnyOpened()) << "the lesson waits for it to be read";
}

TEST_F(StageLoop, TheTutorialsStageHasNoMonstersAndLeadsToTheFirstWave) {
    BootAt(1);
    Game().StartTutorialLevel();
    Run(6);
    EXPECT_EQ(Hero().GetPosition(), Vec3(10, 2));
    EXPECT_TRUE(Monsters().empty());
    Game().AddExp(1'000'000);
    EXPECT_EQ(Player::GetLevel(), 1);
    Game().ExitTutorial();
    AwaitMonster();
    EXPECT_EQ(Game()._stageType, eStageType::Wave);
}

}  // namespace
