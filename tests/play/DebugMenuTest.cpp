// Presses every entry of the debug menu in the real program, on the shipped content.
#include <gtest/gtest.h>

#include "AdvancedRecord.h"
#include "FirstLaunch.h"
#include "Process.h"
#include "data/player/PlayerData.h"
#include "debug/DebugOptions.h"

namespace {

const std::string kStart = kFirstLaunch + "reach 1 10\nrun 1\n";

class DebugMenu : public testing::Test {
protected:
    // Tests of one process share the folder's name, so without this the next test would find the
    // phone of the last one instead of a first launch.
    ~DebugMenu() override { std::filesystem::remove_all(folder); }

    // The exit status, which is 0 only when no fault was logged.
    int Play(const std::string& script, const std::string& flag = "--debug-menu") {
        Files::Write(folder + "/script", script);
        // Each launch begins an hour after the one before, at 10:00, 11:00 and so on. The single
        // digit allows ten launches in a test: an eleventh would give "110:00:00".
        const std::string now = "2026/01/05 1" + std::to_string(launches++) + ":00:00";
        return Process({Process::Built("emberwake"), flag, "--data", folder + "/phone", "--seed", "7", "--now", now,
                        "--script", folder + "/script"})
            .Wait();
    }

    std::string Note(const std::string& name) const { return "record " + folder + "/" + name + "\n"; }
    // Reads what a script's Note has written. A missing file throws at value(), so the test fails
    // instead of comparing empty records.
    std::unique_ptr<KZ::PlayerData> Record(const std::string& name) const {
        auto record = std::make_unique<KZ::PlayerData>();
        FromJson(Files::Read(folder + "/" + name).value(), *record);
        return record;
    }

    void PressAllAndRestart(std::string script) {
        // Reset and ReloadGame would end the game before the record is noted, so they have a test
        // of their own. ShowRewardAd comes after the loop because it gets 40 s instead of 0.1.
        for (const auto* table : {&DebugOptions::Tools(), &DebugOptions::Entries()})
            for (const DebugEntry& entry : *table)
                if (entry.name != "Reset" && entry.name != "ReloadGame" && entry.name != "ShowRewardAd")
                    script += "debug " + entry.name + "\nrun 0.1\n";
        script += "debug ShowRewardAd\nrun 40\ndebug AddPet\ndebug AllItem\n";
        ASSERT_EQ(Play(script + Note("before")), 0);
        // Noted before the run, so that 20 s of play can't change what is compared. The run then
        // shows that the game plays on with the loaded record without a logged fault.
        ASSERT_EQ(Play("reach 1 10\n" + Note("after") + "run 20"), 0);

        const auto before = Record("before"), after = Record("after");
        // Shows that the entries took effect, as two untouched records would be equal too.
        EXPECT_GT(before->_bestStageObscured, 600u);
        EXPECT_EQ(after->_bestStageObscured, before->_bestStageObscured);
        EXPECT_TRUE(after->equipmentInventory == before->equipmentInventory);
        EXPECT_TRUE(after->skillDataSet.activeSkillList == before->skillDataSet.activeSkillList);
        EXPECT_TRUE(after->monsterCardDataSet == before->monsterCardDataSet);
    }

    int launches = 0;
    const std::string folder = testing::TempDir() + "emberwake-debug-" + std::to_string(getpid());
};

TEST_F(DebugMenu, EveryEntryLeavesANewRecordThatLoads) { PressAllAndRestart(kStart); }

TEST_F(DebugMenu, EveryEntryLeavesAnAdvancedRecordThatLoads) { PressAllAndRestart(kStart + AdvancedRecord()); }

TEST_F(DebugMenu, ReloadAndResetEndTheGame) {
    // Both rounds use the same phone, so only the first goes through the first launch.
    for (const auto& [entry, start] :
         {std::pair<std::string, std::string>("ReloadGame", kStart), {"Reset", "reach 1 10\n"}}) {
        // The exit status is left aside: the missing second note shows that the game ended within
        // the 5 s.
        Play(start + Note("before" + entry) + "debug " + entry + "\nrun 5\n" + Note("after" + entry));
        EXPECT_TRUE(Files::Exists(folder + "/before" + entry));
        EXPECT_FALSE(Files::Exists(folder + "/after" + entry));
    }
}

TEST_F(DebugMenu, IsNotThereUnlessAskedFor) {
    ASSERT_EQ(Play(kStart + "gone debugButton 0.1", "--headless"), 0);
    EXPECT_EQ(Play("reach 1 10\ndebug CurrencyCheat", "--headless"), 1);
    // The same command works with the menu, so the 1 above comes from its absence and not from the
    // script.
    EXPECT_EQ(Play("reach 1 10\nuntil debugButton 5\ndebug CurrencyCheat"), 0);
}

}  // namespace
