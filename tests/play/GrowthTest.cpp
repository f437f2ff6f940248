// The hero's growth in the real program, on the shipped content.
#include <gtest/gtest.h>

#include "AdvancedRecord.h"
#include "FirstLaunch.h"
#include "Process.h"

namespace {

class Growth : public testing::Test {
protected:
    ~Growth() override { std::filesystem::remove_all(folder); }

    std::string PowerAfter(const std::string& script) {
        Files::Write(folder + "/script", script + "\nrun 3\ncensus\nprint txtHeroForce\naway 1\nrun 1");
        Process game({Process::Built("emberwake"), "--debug-menu", "--data", folder + "/phone", "--seed", "7", "--now",
                      "2026/01/05 12:" + std::to_string(++launches) + "0:00", "--script", folder + "/script"});
        game.RestOfLineAfter("census");
        const std::string power = game.RestOfLineAfter("");
        EXPECT_EQ(game.Wait(), 0);
        return power;
    }

    int launches = 0;
    const std::string folder = testing::TempDir() + "emberwake-growth-" + std::to_string(getpid());
};

// The relics multiply what training and costumes give, so the order of computing them at the start could show.
TEST_F(Growth, ARestartKeepsThePowerThatWasGainedInPlay) {
    PowerAfter(kFirstLaunch + "reach 1 10\nrun 1" + AdvancedRecord() + "\ndebug ResetSkin");
    const std::string before = PowerAfter("reach 1 10");
    const std::string grown = PowerAfter(R"(reach 1 10
run 3
open Reinforce
run 1
tap goldButton 2
tap tabRelic
tap relicButton 3
back
run 1
open Hero
run 1
tap tabMastery
tap _goLevelUpBtn
tap tabSkin
run 1
tap btnBuy
run 1
tap buySale
debug TitleTestDaggerNextStep)");
    EXPECT_NE(grown, before);
    EXPECT_EQ(PowerAfter("reach 1 10"), grown);
}

}  // namespace
