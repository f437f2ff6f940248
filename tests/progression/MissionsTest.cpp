#include "PlayerTest.h"
#include "StageTest.h"
#include "analytics/NewAppEvent.h"
#include "core/PlayerPrefEx.h"
#include "data/GameHost.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "progression/model/MissionObjective.h"
#include "progression/model/MissionSystem.h"
#include "ui/frame/Navigator.h"

namespace {

Mission& Current() { return PlayerDataManager::GetCurrentMission(); }

MissionSpecData Row(const std::string& objective, const std::string& first, const std::string& second = "") {
    MissionSpecData row;
    row.object_key = "mission_" + objective;
    row.object_param_1 = first;
    row.object_param_2 = second;
    return row;
}

class Missions : public PlayerTest {
protected:
    Missions() { GameHost::Initialized = true; }

    void Begin(int32_t step) {
        Player::SetCurrentMission(Mission(step));
        MissionSystem::InitializeSystem();
    }
    void Kill(int count) {
        while (count-- > 0) Player::AddKillCount(0);
    }
    bool ClaimAnyway() {
        Current().IsCompleted = true;
        return MissionSystem::Claim();
    }
    void SetRow(size_t step, const MissionSpecData& row) {
        TestTables::Change([&](GameSpec& spec) { spec.spec_mission[step - 1] = row; });
    }
};

TEST_F(Missions, AMissionIsAnnouncedAndPaidOnce) {
    int announced = 0;
    Mission::OnReached.Add(&root, [&] { announced++; });
    Begin(0);
    const uint64_t gold = Player::GetCurrency(CurrencyType::GOLD);
    Kill(4);
    EXPECT_FALSE(MissionSystem::Claim());
    MissionSystem::RefreshProcessReward();
    Kill(3);
    EXPECT_TRUE(MissionSystem::Claim());
    EXPECT_FALSE(MissionSystem::Claim());
    Kill(9);
    EXPECT_EQ(std::tuple(announced, Current().step, Player::GetCurrency(CurrencyType::GOLD)),
              std::tuple(1, 2, gold + 100));
}

TEST_F(Missions, CountersOfAStepBeginAtZeroAndOutliveARestart) {
    for (const MissionSpecData& row :
         {Row("enemy_kill", "9"), Row("swap_count", "9"), Row("returning_count", "9"), Row("use_skill", "9", "1")}) {
        SCOPED_TRACE(row.object_key);
        SetRow(2, row);
        Player::ResetKillCount();
        Kill(3);
        Record().gamePlayData.weaponSwapCount = Record().gamePlayData.repeatableReturningCount = 3;
        PlayerPrefEx::setInt("skill_use_count_temp_1", 3);
        Begin(2);
        EXPECT_EQ(Current().GetCurrentValue(), 3);
        Begin(1);
        ClaimAnyway();
        EXPECT_EQ(Current().GetCurrentValue(), 0);
    }
}

TEST_F(Missions, EachObjectiveFollowsItsOwnCounter) {
    const std::pair<MissionSpecData, std::function<void()>> cases[] = {
        {Row("enemy_kill", "1", "7"), [] { Player::AddKillCount(7); }},
        {Row("reach_stage", "3"), [] { Player::AddStage(2); }},
        {Row("acheive_gold", "900000"), [] { Player::AddGold(1ull << 32); }},
        {Row("reinforce", "1", "hp"), [] { Player::TryLevelUpReinforceData("hp", CurrencyType::GOLD); }},
    };
    for (const auto& [row, act] : cases) {
        SetRow(1, row);
        Begin(1);
        EXPECT_FALSE(Current().IsCompleted) << row.object_key;
        act();
        EXPECT_TRUE(Current().IsCompleted) << row.object_key;
    }
}

TEST_F(Missions, TheChainOpensTrainingAndAtItsEndTheQuests) {
    Begin(1);
    for (int step = 1; step <= 5; step++) {
        EXPECT_EQ(Record().option.reinforceOpened, step > 2);
        EXPECT_FALSE(Record().option.questOpened);
        ASSERT_TRUE(ClaimAnyway());
    }
    EXPECT_EQ(std::tuple(Current().step, Record().option.questOpened, MissionSystem::update),
              std::tuple(6, true, false));
    EXPECT_EQ(TakeReports("GUIDE_MISSION_CLEAR").size(), 5u);
    EXPECT_FALSE(NewAppEvent::funnelLocked);
    MissionSystem::InitializeSystem();
    EXPECT_TRUE(std::exchange(NewAppEvent::funnelLocked, false));
}

TEST_F(Missions, ARowThatCannotBeReadIsPassedOver) {
    SetRow(1, Row("reinforce", "5", "luck"));
    Begin(1);
    EXPECT_THAT(TakeFault(), testing::HasSubstr("undefined access"));
    EXPECT_EQ(Current().step, 2);
}

class MissionBar : public StageTest {};

TEST_F(MissionBar, IsClaimedByTouchAndLeadsToTheNextThing) {
    BootAt(1);
    Disarm();
    EXPECT_EQ(TextOf("missionUI/val"), "0/5");
    Tap("missionUI/touchArea");
    Run(0.3);
    EXPECT_FALSE(Visible("missionUI/val"));

    for (int kills = 0; kills < 5; kills++) Player::AddKillCount(0);
    Run(12);
    EXPECT_FALSE(Visible("_goHandRoot"));
    Run(2.5);
    EXPECT_TRUE(Visible("_goHandRoot"));
    EXPECT_TRUE(Visible("_goTextComplete"));
    EXPECT_FALSE(Visible("missionUI/msg"));  // the one stands in for the other
    Tap("missionUI/buttonReward");
    EXPECT_FALSE(Visible("_goHandRoot"));

    Tap("navigateButton");
    EXPECT_EQ(Navigator::ins->Current->navigationKey, "joystick_1");
    Tap("skill1");
    RunUntil([] { return Current().IsCompleted; });
    Tap("missionUI/buttonReward");
    EXPECT_TRUE(Visible("reinforceButton"));
}

}  // namespace
