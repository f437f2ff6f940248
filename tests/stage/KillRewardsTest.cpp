#include "battle/BattleTest.h"
#include "core/GameEventManager.h"
#include "engine/world/Camera.h"
#include "progression/model/QuestSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/DropGold.h"
#include "stage/loop/ZTGame.h"

// The stage controller stays hidden: it pays, but runs no stages.
class KillRewards : public BattleTest {
protected:
    KillRewards() {
        TestTables::SetOption("MONSTER_EXP", 0);
        TestTables::SetOption("BOSS_EXP", 0);
        Make<Camera>();
        ZTGame::ins = root.AddChild("game")->Add<ZTGame>();
        QuestSystem::OnNormalMonsterKillCountAdded.Add(hero, [this](int count) { questKills += count; });
        QuestSystem::OnBossMonsterKillCountAdded.Add(hero, [this](int count) { questBosses += count; });
    }
    void Kill(std::string_view name) { EXPECT_TRUE(Dummy({8, -4}, 1, name)->BeHit(*Hit(10))); }
    static int MiddleBosses() { return Player::GetGamePlayData().middleBossKillCount; }

    int questKills = 0, questBosses = 0;
};

TEST_F(KillRewards, AMonsterPaysAfterItsListenersAndDropsACoinOnlyInAWave) {
    Entity *last = Dummy({8, -4}), *removed = Dummy();
    last->CallBackDeath.Add(hero, [&](Entity&) {
        EXPECT_EQ(Player::GetMonsterKillCnt(), 0u);
        ZTEntity::ins->EnemyAllKill();
    });
    last->BeHit(*Hit(5000));
    Frame();
    EXPECT_TRUE(removed->IsDeath());
    EXPECT_EQ(Player::GetMonsterKillCnt(), 1u);
    EXPECT_EQ(questKills, 1);
    EXPECT_EQ(Live("DropGold"), 1);

    ZTGame::ins->_stageType = eStageType::Gold;
    for (int kill = 0; kill < 6; kill++) Kill("Enemy1");
    EXPECT_EQ(Player::GetMonsterKillCnt(), 7u);
    EXPECT_EQ(questKills, 1);
    EXPECT_LE(Live("DropGold"), 1);
    EXPECT_LE(Live("FX_EnemyDeath") + Live("FX_EnemyDeath2"), 5);
}

TEST_F(KillRewards, ABossStopsTimeDropsSixCoinsAndIsToldOfOnceTimeRunsAgain) {
    Player::SetStage(5);
    Kill("Boss1");
    EXPECT_EQ(Clock::scale, 0);
    EXPECT_EQ(std::pair(questKills, questBosses), std::pair(1, 1));
    EXPECT_EQ(MiddleBosses(), 1);
    int told = 0;
    GameEventManager::RegisterEventHandler(GameEventManager::TriggerEvent::MiddleBossKillCount, hero,
                                           [&](auto&) { told++; });
    Run(2.5);
    EXPECT_NEAR(Clock::scale, 0.5, 0.01);
    EXPECT_EQ(Live("DropGold"), 6);
    Run(2.8);
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_EQ(told, 0);
    Run(0.1);
    EXPECT_EQ(told, 1);
}

TEST_F(KillRewards, ABossIsCountedAtOnceWhileTimeStandsStillAndNeverInTheScrollDungeon) {
    Player::SetStage(5);
    ZTGame::ins->_stageType = eStageType::Relics;
    Kill("Boss1");
    EXPECT_EQ(Clock::scale, 1);
    Run(6);
    EXPECT_EQ(MiddleBosses(), 0);

    ZTGame::ins->_stageType = eStageType::Eq;
    Entity* boss = Dummy({8, 0}, 1, "BossEq1");
    TimeScale::Hold(hero);
    boss->BeHit(*Hit(10));
    EXPECT_EQ(MiddleBosses(), 1);
    TimeScale::Release(hero);
    EXPECT_EQ(Clock::scale, 1);
}

TEST_F(KillRewards, ABossBringsTheCloversAsMuchAsManyMonsters) {
    TestTables::SetOption("BOSS_EXP", 50);
    Clover& clovers = Record().clover;
    clovers.SetBuffEndTime(0, 60);
    Kill("Enemy1");
    EXPECT_EQ(clovers.GetExp(0), 1);
    Kill("Boss1");
    EXPECT_EQ(clovers.GetExp(0), 1 + 50);
}

TEST_F(KillRewards, ACoinFliesIntoTheGoldCounterOfAMovedCamera) {
    Camera* camera = Camera::Main();
    camera->node->position = {20, 0};
    CvsInGame::tsGoldDropPos =
        ShowXml("<canvas><node name='gold' size='40' anchor='top-left'/></canvas>")->Find("gold");
    auto* coin = ZTObjectPool::Take<DropGold>("DropGold");
    coin->Init({22, -2});
    Vec3 last;
    RunUntil([&] { return coin->Active() ? last = coin->node->position, false : true; });
    EXPECT_LT(Distance(last, {camera->View().x, 5}), 0.6);
    EXPECT_EQ(Live("Ui_GoldGoal"), 1);

    Run(1);
    CvsInGame::tsGoldDropPos->SetActive(false);
    ZTObjectPool::Take<DropGold>("DropGold")->Init({22, -2});
    Run(4);
    EXPECT_EQ(Live("DropGold") + Live("Ui_GoldGoal"), 0);
}
