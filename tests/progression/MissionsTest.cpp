#include "PlayerTest.h"
#include "StageTest.h"
#include "analytics/NewAppEvent.h"
#include "core/PlayerPrefEx.h"
#include "data/GameHost.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/Sale.h"
#include "equipment/model/Wearing.h"
#include "progression/model/MissionObjective.h"
#include "progression/model/MissionSystem.h"
#include "progression/model/TutorialProgress.h"
#include "rules/Rewards.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/Navigator.h"

namespace {

Mission& Current() { return PlayerDataManager::GetCurrentMission(); }

constexpr int kGreatsword = 1, kBow = 4;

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
    for (const int series : {kGreatsword, kBow}) Utils::GiveEquipment(series, 1, "", "");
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

TEST_F(Missions, WhatWasSoldIsAskedForNoMoreButThePieceThatTheLastMissionPaysIs) {
    for (const MissionSpecData& row : {Row("equip_equipment", "4"), Row("skill_proficiency", "4", "2"),
                                       Row("use_skill", "1", "5"), Row("skill_level", "4", "7")}) {
        SCOPED_TRACE(row.object_key);
        SetRow(4, row);
        Begin(3);  // it pays a bow
        ClaimAnyway();
        MissionSystem::PassWhatIsOutOfReach();
        EXPECT_FALSE(Current().IsCompleted);
        ASSERT_TRUE(Equipment::Sell(Equipment::Owned({eEquipType::Weapon, eWeaponClass::Bow})));
        MissionSystem::PassWhatIsOutOfReach();
        EXPECT_TRUE(Current().IsCompleted);
    }
}

TEST_F(Missions, TheHandLeadsToWhatHelpsNow) {
    using Way = std::vector<std::string>;
    const auto endOf = [](const MissionSpecData& row) {
        const Way way = GetNavigateionKeyList(row);
        return way.empty() ? "" : way.back();
    };
    const MissionSpecData rush = Row("rush", "1"), relics = Row("gather_relics", "1"), swap = Row("swap_count", "3"),
                          bow = Row("skill_proficiency", "4", "2"), shot = Row("use_skill", "2", "6");
    EXPECT_EQ(endOf(relics), "") << "the rebirth is not known yet";
    Player::AddDialogueHistory(Dialogue::kRebirth);
    EXPECT_EQ(endOf(relics), "main_rebirth");
    Record().gamePlayData.returningCount = 1;
    EXPECT_EQ(endOf(relics), "main_rebirth") << "he has spent his stones";
    Player::AddReinforceStone(1000, "", "");
    EXPECT_EQ(endOf(relics), "relics_draw");

    Player::SetStage(60);
    EXPECT_EQ(endOf(rush), "main_rebirth") << "nothing is left to rush through";
    Player::SetStage(57);
    EXPECT_EQ(endOf(rush), "main_rush");

    for (const int series : {kGreatsword, kBow}) Utils::GiveEquipment(series, 1, "", "");
    Equipment::Wear(Equipment::Owned({eEquipType::Weapon, eWeaponClass::Greatsword}).front(), 0);
    for (const MissionSpecData& row : {swap, bow, shot}) EXPECT_EQ(endOf(row), "eq_detail_equip") << row.object_key;
    Equipment::Wear(Equipment::Owned({eEquipType::Weapon, eWeaponClass::Bow}).front(), 1);
    for (const MissionSpecData& row : {swap, bow, shot}) EXPECT_EQ(endOf(row), "main_swap") << row.object_key;
}

TEST_F(Missions, ARowThatCannotBeReadIsPassedOver) {
    SetRow(1, Row("reinforce", "5", "luck"));
    Begin(1);
    EXPECT_THAT(TakeFault(), testing::HasSubstr("undefined access"));
    EXPECT_EQ(Current().step, 2);

    SetRow(1, Row("use_skill", "2", "99"));
    Begin(1);
    EXPECT_NE(TakeFault(), "");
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

TEST_F(MissionBar, LeadsToTheOtherWeaponUntilAnybodyHasSwapped) {
    TestTables::Change([](GameSpec& spec) { spec.spec_mission[1] = Row("skill_proficiency", "4", "2"); });
    BootAt(1);
    Disarm();
    Utils::GiveEquipment(kBow, 1, "", "");
    Equipment::Wear(Equipment::Owned({eEquipType::Weapon, eWeaponClass::Bow}).front(), 1);
    Current().IsCompleted = true;
    MissionSystem::Claim();
    Tap("navigateButton");
    EXPECT_EQ(Navigator::ins->Current->navigationKey, "main_swap");
    CvsInGame::OnClickChangeWeapon(true);  // automatic play
    EXPECT_FALSE(Navigator::ins->Current);
    EXPECT_FALSE(Visible("navigateButton"));
}

TEST_F(MissionBar, PassesFromTheNextStageOnWhatNobodyCanDoAnyMore) {
    TestTables::Change([](GameSpec& spec) { spec.spec_mission[1] = Row("equip_equipment", "4"); });
    BootAt(1);
    Disarm();
    Current().IsCompleted = true;
    MissionSystem::Claim();
    EXPECT_FALSE(Current().IsCompleted);
    Game().EnterStage(eStageType::Wave, false);
    AwaitNextStage();
    EXPECT_TRUE(Current().IsCompleted);
}

}  // namespace
