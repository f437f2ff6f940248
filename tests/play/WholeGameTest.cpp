// The real program on the real content, from the title screen on. Rebalancing must break none of these: they check
// relations, not values.
#include <gtest/gtest.h>

#include <sstream>

#include "FirstLaunch.h"
#include "Process.h"
#include "data/player/PlayerData.h"
#include "engine/Storage.h"

namespace {

struct Census {
    size_t nodes = 0, tweens = 0, bytes = 0;
};

class WholeGame : public testing::Test {
protected:
    WholeGame() { std::filesystem::create_directories(folder); }
    ~WholeGame() override { std::filesystem::remove_all(folder); }

    // On the phone of this name. It ends with status 0 only when no fault was logged.
    Process Launch(const std::string& phone, const std::string& script,
                   const std::string& now = "2026/01/05 12:00:00") {
        Files::Write(folder + "/script", script);
        return Process({Process::Built("emberwake"), "--headless", "--data", folder + "/" + phone, "--seed", "7",
                        "--now", now, "--script", folder + "/script"});
    }

    std::string Note(const std::string& name) const { return "\nrecord " + folder + "/" + name + ".json\n"; }
    std::string Text(const std::string& name) const { return Files::Read(folder + "/" + name + ".json").value(); }
    std::unique_ptr<KZ::PlayerData> Record(const std::string& name) const {
        auto record = std::make_unique<KZ::PlayerData>();
        FromJson(Text(name), *record);
        return record;
    }

    static Census NextCensus(Process& game) {
        Census census;
        std::string unit;
        std::istringstream(game.RestOfLineAfter("census")) >> census.nodes >> unit >> census.tweens >> unit >>
            census.bytes;
        return census;
    }

    const std::string folder = testing::TempDir() + "emberwake-run-" + std::to_string(getpid());
};

TEST_F(WholeGame, TheFirstTwentyStagesAlwaysEndWithTheSameRecord) {
    for (const std::string phone : {"one", "other"})
        ASSERT_EQ(Launch(phone, kFirstLaunch + "reach 21 3600\nrun 3" + Note(phone)).Wait(), 0);
    EXPECT_TRUE(Text("one") == Text("other"));

    const auto record = Record("one");
    EXPECT_EQ(record->_bestStageObscured, 21u);
    EXPECT_EQ(record->midBossKillCnt, 4u);
    EXPECT_GT(record->obscuredlevel, 2);
    EXPECT_GT(record->currency._goldObscuredULong, record->monsterKillCnt);
    EXPECT_GT(record->currency._skillStoneObscuredULong, 0u);
    EXPECT_FALSE(record->gamePlayData.rewardedWaveIds.empty());
}

TEST_F(WholeGame, AfterAKillTheGameGoesOnWhereItWas) {
    std::string untilKilled = kFirstLaunch + "reach 8 3600" + Note("before") + "run 9\ncensus\n";  // an autosave's turn
    for (int i = 0; i < 1000; i++) untilKilled += "nodes\n";  // it stops there, since nobody reads them
    Launch("phone", untilKilled).RestOfLineAfter("census");
    const std::string again = "reach 1 10" + Note("after") + "reach 12 3600";
    ASSERT_EQ(Launch("phone", again, "2026/01/05 13:00:00").Wait(), 0);

    const auto before = Record("before"), after = Record("after");
    EXPECT_GE(after->_stageObscured, before->_stageObscured);
    EXPECT_GE(after->monsterKillCnt, before->monsterKillCnt);
    EXPECT_GE(after->obscuredlevel, before->obscuredlevel);
    EXPECT_GE(after->currency._goldObscuredULong, before->currency._goldObscuredULong);
}

TEST_F(WholeGame, ANewPhoneGetsTheGameBackFromTheServer) {
    ASSERT_EQ(Launch("phone", kFirstLaunch + "reach 3 3600" + Note("before") + "run 610").Wait(), 0);
    std::filesystem::remove_all(folder + "/phone/client");
    const std::string again = "until guestButton 10\ntap guestButton\nreach 1 10" + Note("after");
    ASSERT_EQ(Launch("phone", again, "2026/01/06 12:00:00").Wait(), 0);
    EXPECT_GT(Record("after")->monsterKillCnt, Record("before")->monsterKillCnt);
}

TEST_F(WholeGame, AnHourAtTheWallLeavesNothingBehind) {
    Process game = Launch(
        "phone", kFirstLaunch + "reach 41 7200\nrun 900\ncensus" + Note("early") + "run 3600\ncensus" + Note("late"));
    const Census early = NextCensus(game), late = NextCensus(game);
    ASSERT_EQ(game.Wait(), 0);
    EXPECT_LT(late.nodes, early.nodes + early.nodes / 10) << "the pools may still meet a larger crowd";
    EXPECT_LT(late.tweens, 100u);
    EXPECT_LT(late.bytes, early.bytes + 300'000);

    EXPECT_EQ(Record("late")->_bestStageObscured, 41u);
    EXPECT_GT(Record("late")->gamePlayData.wavefailCount, Record("early")->gamePlayData.wavefailCount + 10);
    EXPECT_GT(Record("late")->midBossKillCnt, Record("early")->midBossKillCnt + 10) << "it falls back and tries again";
}

}  // namespace
