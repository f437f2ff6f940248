/*
 * Checks how clovers run out, are activated and level up, partly on the rules alone and partly
 * through their window. The running time is static state in Clovers, and CloverStatSystem turns it
 * into a bonus when UpdateValue is called. The fixture shortens the duration to 10 seconds, so
 * that a test can count it down.
 */
#include <gtest/gtest.h>

#include "BonusTable.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/CloverStatSystem.h"
#include "growth/model/Clovers.h"
#include "rules/CloverFormulas.h"
#include "ui/FrameTest.h"

class CloversTest : public FrameTest {
protected:
    CloversTest() { TestTables::SetOption("CLOVER_BUFF_DURATION", 10); }
};

TEST_F(CloversTest, ACloverCountsUntilItsTimeIsOverUnlessThereAreNoAdvertisements) {
    BonusTable bonuses;
    CloverStatSystem source;
    const auto attackAfterASecond = [&] {
        Clovers::CountOffSecond();
        source.UpdateValue();
        return source.value.attack_damage_per;
    };
    Clovers::ActivateBuff(0);
    EXPECT_EQ(Clovers::SecondsLeft(0), 9);  // the first second counts at once
    // Eight seconds lead from 9 to 1. With ad_remove set the next second is not taken off, so 1
    // stays. Once it is cleared, that last second ends the bonus.
    for (int seconds = 8; seconds > 0; seconds--) EXPECT_EQ(attackAfterASecond(), Clovers::Row(0)->stat_value);
    bonuses.cached.ad_remove = 1;
    EXPECT_GT(attackAfterASecond(), 0);
    EXPECT_EQ(Clovers::SecondsLeft(0), 1);
    bonuses.cached.ad_remove = 0;
    EXPECT_EQ(attackAfterASecond(), 0);
}

TEST_F(CloversTest, OnlyTheFirstActivationIsFreeAndTheNextTakesAnAdvertisement) {
    Add("ads/AdNetwork");
    Clovers::free = true;
    Open(PopupType::PopupClover);
    Play("run 0.5\ntap cells/button 5");
    Settle();
    EXPECT_EQ(Toast(), "clover_ad_toast_message");
    Play("tap cells/button 1\ntap cells/button 2");
    EXPECT_GT(Clovers::SecondsLeft(0), 0);
    EXPECT_EQ(Clovers::SecondsLeft(1), 0);
    Play("until closeAd 10\ntap closeAd\nrun 0.5");
    EXPECT_GT(Clovers::SecondsLeft(1), 0);
}

TEST_F(CloversTest, EachLevelOfTheSpeedCloverStepsTheSpeedWhichNeedsTheOtherFour) {
    Record().clover.AddExp(Clovers::kSpeedSlot, 1000);
    Clovers::LevelUp(Clovers::kSpeedSlot);
    EXPECT_EQ(Record().clover.GetLevel(Clovers::kSpeedSlot), 2);
    EXPECT_EQ(Record().gameSpeedIdx, 1);
    // Asks for far more steps than there are, so the choice stops at the last speed. It takes
    // effect only once the other four clovers run.
    Clovers::StepSpeed(100);
    EXPECT_FALSE(Clovers::CanStepSpeed(1));
    EXPECT_EQ(Utils::GetTimeScaleGameSpeed(), 1);
    for (int slot = 0; slot < Clovers::kSpeedSlot; slot++) Clovers::ActivateBuff(slot);
    EXPECT_EQ(Utils::GetTimeScaleGameSpeed(), SpecDataManager::gameSpeedList.back());
}
