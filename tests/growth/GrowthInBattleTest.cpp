/*
 * Plays a short fight in which two stages separate the player from the clovers, then checks that
 * running buffs change clock speed and bonuses.
 */
#include <gtest/gtest.h>

#include "StageTest.h"
#include "engine/base/Clock.h"
#include "growth/model/Clovers.h"
#include "rules/Bonus.h"

using GrowthInBattleTest = StageTest;

TEST_F(GrowthInBattleTest, TheHudLeadsToTheCloversWhoseTimeRunsAndFourOfThemSpeedTheFightUp) {
    TestTables::SetOption("CLOVER_UNLOCK_STAGE", 2);
    BootAt(2);
    Run(1);
    EXPECT_FALSE(Visible("cloverButton"));
    WinStage();
    AwaitNextStage();
    Disarm();
    for (int slot = 0; slot < Clovers::kSpeedSlot; slot++) Clovers::ActivateBuff(slot);
    const int32_t left = Clovers::SecondsLeft(0);

    Play("tap cloverButton\nrun 1\ntap faster\nback\nrun 2");
    EXPECT_EQ(Clock::scale, 1.5);
    // The script runs 1 + 2 seconds, so the buff loses about three.
    EXPECT_NEAR(Clovers::SecondsLeft(0), left - 3, 1);
    EXPECT_GE(Bonus::Cached().boss_monster_damage_per, 20);
}
