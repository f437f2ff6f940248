// The real program on the real content, from the title screen on. They check relations, not values: rebalancing
// breaks one only when it spoils the pace of the first hour.
#include <gtest/gtest.h>

#include <regex>
#include <set>
#include <sstream>

#include "FirstLaunch.h"
#include "Process.h"
#include "data/player/PlayerData.h"
#include "engine/io/Storage.h"

namespace {

// Plays the built game in processes of its own: a test joins a script of taps, waits and debug
// commands, launches the game on it, and judges it by its printed lines, its exit status and the
// JSON records that the script has it write. The printed lines are read in the order the script
// asks for them. Records are read once the game has ended with status 0, as their files are there
// only by then. A launch with the name of an earlier phone goes on with that phone's folder, so
// one test can follow a game over several starts.
struct Census {
    size_t nodes = 0, tweens = 0, routines = 0, listeners = 0, requests = 0, bytes = 0;
    double speed = 0;
};

// Each test gets a new fixture, so a changed seed or list of arguments does not reach the next
// one. The folder's name differs only by process id: tests that run in one process use the same
// path one after another, and the destructor has to empty it between them.
class WholeGame : public testing::Test {
protected:
    WholeGame() { std::filesystem::create_directories(folder); }
    ~WholeGame() override { std::filesystem::remove_all(folder); }

    // On the phone of this name. It ends with status 0 only when no fault was logged.
    Process Launch(const std::string& phone, const std::string& script,
                   const std::string& now = "2026/01/05 12:00:00") {
        Files::Write(folder + "/script", script);
        std::vector<std::string> words = {Process::Built("emberwake"),
                                          "--headless",
                                          "--data",
                                          folder + "/" + phone,
                                          "--seed",
                                          seed,
                                          "--now",
                                          now,
                                          "--script",
                                          folder + "/script"};
        // They are read at the time of the call, so a test has to set them before it launches the
        // game that needs them.
        words.insert(words.end(), arguments.begin(), arguments.end());
        return Process(words);
    }

    // The line breaks at both ends let it stand between commands that end without one. All phones
    // write to the same place, so each record of a test needs a name of its own.
    std::string Note(const std::string& name) const { return "\nrecord " + folder + "/" + name + ".json\n"; }
    std::string Text(const std::string& name) const { return Files::Read(folder + "/" + name + ".json").value(); }
    std::unique_ptr<KZ::PlayerData> Record(const std::string& name) const {
        auto record = std::make_unique<KZ::PlayerData>();
        FromJson(Text(name), *record);
        return record;
    }

    // Waits for the game's next census line and reads pairs of a number and a word, of which the
    // word is dropped, then the speed. The list of pointers has to keep the order in which the
    // game prints the counts. What a short line lacks stays 0.
    static Census NextCensus(Process& game) {
        Census census;
        std::string unit;
        std::istringstream line(game.RestOfLineAfter("census"));
        for (size_t* count :
             {&census.nodes, &census.tweens, &census.routines, &census.listeners, &census.requests, &census.bytes})
            line >> *count >> unit;
        line >> census.speed;
        return census;
    }

    // The games launched from now on have a copy of the content, with this one option changed.
    void ChangeOption(const std::string& key, int value) const {
        // The assets are only linked, but the content is copied, because a file in it is about to
        // change. Both lie side by side, as the path "../content" expects. The link cannot be made
        // twice, so a test can call this once.
        std::filesystem::create_directory_symlink(Files::Asset(""), folder + "/assets");
        std::filesystem::copy(Files::Asset("../content"), folder + "/content");
        const std::string file = folder + "/content/spec_option.csv";
        // With the value 1, "KEY,40" becomes "KEY,1" wherever it stands in the file. A key that is
        // not followed by a comma and digits changes nothing and raises no error.
        Files::Write(file, std::regex_replace(Files::Read(file).value(), std::regex(key + ",\\d+"),
                                              key + "," + std::to_string(value)));
        setenv("EMBERWAKE_ASSETS", (folder + "/assets").c_str(), true);
    }

    // The first guardian stops a hero whom nobody trains. This one is lent, until the game ends, about the strength
    // that the guide leads to.
    std::string FirstLaunchOfStrongHero() { return kFirstLaunch + LendStrength(); }
    // Also replaces the arguments, since the script's debug commands need the menu. That works
    // even inside the call of Launch, whose script is built before its body reads the arguments.
    // They stay for the later launches of the test.
    std::string LendStrength() {
        arguments = {"--debug-menu"};
        return "\nreach 1 10\ndebug CurChangeValue 4000\ndebug CurStat attack_damage\ndebug SetStat\n"
               "debug CurChangeValue 20000\ndebug CurStat hp\ndebug SetStat\ndebug StatCheatOff\ndebug Heal\n";
    }

    // Between the records "early" and "late". Pools may still meet a larger crowd, and a fight has its own tweens.
    void ExpectAnHourToLeaveNothingBehind() {
        // The first census comes half an hour after the stage is reached, so that what fills up
        // once does not count as growth. The second comes an hour later. A failed ASSERT leaves
        // only this function, which is why the callers wrap it in ASSERT_NO_FATAL_FAILURE.
        Process game = Launch("phone", FirstLaunchOfStrongHero() + "reach 41 7200\nrun 1800\ncensus" + Note("early") +
                                           "run 3600\ncensus" + Note("late"));
        // The two are read from left to right, in the order the script prints them.
        const Census early = NextCensus(game), late = NextCensus(game);
        ASSERT_EQ(game.Wait(), 0);
        // Up to a tenth more is allowed: 2000 nodes may become 2199. Tweens and requests have
        // fixed limits instead, as they should be few at any moment, however long the game has
        // run.
        EXPECT_LT(late.nodes, early.nodes + early.nodes / 10);
        EXPECT_LT(late.tweens, 100u);
        EXPECT_LT(late.routines, early.routines + 20);
        EXPECT_LT(late.listeners, early.listeners + 100);  // each unit of a pool has some
        EXPECT_LE(late.requests, 2u);
        EXPECT_LT(late.bytes, early.bytes + 300'000);
    }

    std::string seed = "7";
    std::vector<std::string> arguments;  // further ones for every game
    const std::string folder = testing::TempDir() + "emberwake-run-" + std::to_string(getpid());
};

// The debug menu's jump posts no score: each hero clears a stage of its own after it.
TEST_F(WholeGame, TheRankingShowsTheAccountsOfOneServerInOrder) {
    // Port 0 lets the system choose a free one. The next line waits until the server prints its
    // address, so no game starts before that.
    Process server({Process::Built("emberwake-server"), "--port", "0", "--data", folder + "/server"});
    arguments = {"--debug-menu", "--server", "http://" + server.RestOfLineAfter("http://")};
    const auto play = [](int thousands) {
        // The game's time runs far ahead of a real server's, so the waits are long.
        std::string script =
            std::regex_replace(kFirstLaunch, std::regex(" 10\n"), " 3000\n") + "until menuButton 3000\nrun 3\n";
        for (int i = 0; i < thousands; i++) script += "debug StageUp1000\n";
        // One value serves both stats. For 2 thousands the script jumps twice and then waits for
        // stage 2002, one beyond the 2001 that the jumps reach from stage 1.
        return script + "debug CurChangeValue 1e15\ndebug CurStat hp\ndebug SetStat\ndebug CurStat attack_damage\n" +
               "debug SetStat\ndebug Heal\nreach " + std::to_string(thousands * 1000 + 2) + " 120\n" +
               "until newbieRankingButton 600\nrun 70\nopen PopupRanking\nuntil myRow 600\nrun 1\n" +
               "print myRow/rank\nprint myRow/nickName\nprint nickName 1\nprint nickName 2\nprint nickName 3";
    };
    std::vector<std::string> names, first;
    // The place is the one held at that moment: the first hero is alone, the second passes it, and
    // the third comes in between them.
    for (const auto& [thousands, place] : {std::pair(1, "1"), {3, "1"}, {2, "2"}}) {
        Process game = Launch("phone" + std::to_string(thousands), play(thousands));
        // An empty prefix takes the next whole line, so these reads follow the script's prints:
        // rank, own name, then the top three. Each round overwrites the top three, and only the
        // last list is compared.
        EXPECT_EQ(game.RestOfLineAfter(""), place);
        names.push_back(game.RestOfLineAfter(""));
        first = {game.RestOfLineAfter(""), game.RestOfLineAfter(""), game.RestOfLineAfter("")};
        ASSERT_EQ(game.Wait(), 0);
    }
    // The names are in order of launch, with 1, 3 and 2 thousand stages, so the ranking from the
    // top is the second, the third and the first.
    EXPECT_EQ(first, (std::vector{names[1], names[2], names[0]}));
}

TEST_F(WholeGame, ASyncKeyCarriesAGameToAnotherPhoneAndADeletedAccountStaysGone) {
    std::filesystem::create_directories(folder + "/old/server");
    std::filesystem::create_directories(folder + "/new");
    // Both phones see one server's data through this link, while the rest of their folders stays
    // apart. Only the key can bring the old game to the new phone.
    std::filesystem::create_directory_symlink(folder + "/old/server", folder + "/new/server");
    const std::string settings = "\ntap menuButton\nrun 1\ntap buttonSettings\nrun 1\n";
    const std::string signIn = "until guestButton 10\ntap guestButton\n";

    Process old =
        Launch("old", kFirstLaunch + "reach 4 600" + settings + "tap buttonGetSyncKey\nrun 1\nprint syncText");
    const std::string key = old.RestOfLineAfter("");
    ASSERT_EQ(old.Wait(), 0);
    ASSERT_EQ(Launch("new", kFirstLaunch + "until menuButton 10\nrun 2" + settings + "tap buttonSync\nrun 1\n" +
                                "type inputField " + key + "\ntap buttonConfirmSync\nuntil buttonRestart 5\nrun 30")
                  .Wait(),
              0);

    const std::string askToDelete = "tap buttonDeleteAccount\nrun 1\ntap buttonOpenInputRect\nrun 1\n";
    Process synced = Launch(
        "new", signIn + "until PopupReward 10" + Note("synced") + "run 8\nback\nrun 1" + settings + "print uidText");
    // The window that deletes the account wants this id typed in, so it is read here and put into
    // the script of the next launch.
    const std::string uid = synced.RestOfLineAfter("UID:");
    ASSERT_EQ(synced.Wait(), 0);
    EXPECT_GE(Record("synced")->_stageObscured, 4u);

    ASSERT_EQ(Launch("new", "until menuButton 10\nrun 2" + settings + askToDelete + "type uidInputField " + uid +
                                "\ntap buttonDeleteAccount\nuntil buttonConfirmResult 5\nrun 30")
                  .Wait(),
              0);
    ASSERT_EQ(Launch("new", kFirstLaunch + "until menuButton 10" + Note("anew")).Wait(), 0);
    // The same phone and server start again at stage 1, where the synced game had reached at least
    // stage 4.
    EXPECT_EQ(Record("anew")->_stageObscured, 1u);
}

TEST_F(WholeGame, TheFirstTwentyStagesAlwaysEndWithTheSameRecord) {
    for (const std::string phone : {"one", "other"})
        ASSERT_EQ(Launch(phone, FirstLaunchOfStrongHero() + "reach 21 3600\nrun 3" + Note(phone)).Wait(), 0);
    // Seed, clock and script are the same and only the phone's folder differs, so the whole text
    // has to match. Compared this way, a failure does not print two full records.
    EXPECT_TRUE(Text("one") == Text("other"));

    const auto record = Record("one");
    // Reaching stage 21 means that twenty are cleared, and these hold four of the lesser bosses
    // counted below.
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
    // The process is a temporary: it goes at the end of this statement, once the census line has
    // come, and the script is never played to its end. The next launch needs the folder free, or
    // it would be refused.
    Launch("phone", untilKilled).RestOfLineAfter("census");
    // The record is taken before strength is lent, so it shows what was loaded and not what the
    // stronger hero wins. Reaching stage 12 then proves that the game can still be played.
    const std::string again = "reach 1 10" + Note("after") + LendStrength() + "reach 12 3600";
    ASSERT_EQ(Launch("phone", again, "2026/01/05 13:00:00").Wait(), 0);

    const auto before = Record("before"), after = Record("after");
    EXPECT_GE(after->_stageObscured, before->_stageObscured);
    EXPECT_GE(after->monsterKillCnt, before->monsterKillCnt);
    EXPECT_GE(after->obscuredlevel, before->obscuredlevel);
    EXPECT_GE(after->currency._goldObscuredULong, before->currency._goldObscuredULong);
}

TEST_F(WholeGame, ASecondGameOnTheSameFolderIsRefused) {
    std::string script = "census\n";
    for (int i = 0; i < 1000; i++) script += "nodes\n";  // it stops there, since nobody reads them
    Process first = Launch("phone", script);
    // The numbers do not matter. Reading them makes sure that the first game is up and holds the
    // folder before the second one tries.
    NextCensus(first);
    EXPECT_EQ(Launch("phone", "run 1").Wait(), 1);
}

TEST_F(WholeGame, APlayerWithoutAPlanBringsNothingToAStandstill) {
    std::string script = "tutorial off\n";  // its lessons wait for a touch, and no one is left to make it
    int round = 0;
    for (const std::string seconds : {"0.1", "0.5", "1", "2", "40", "60", "90", "120"}) {  // the first are the title's
        script += "monkey " + seconds + " " + std::to_string(++round) +
                  " buttonExitGame buttonSafeMode buttonDeleteAccount buttonConfirmSync buttonLogOut\naway 30000\n";
        // Odd rounds switch to Korean and even ones to German, so each round after the first
        // begins in another language than the one before.
        script += round % 2 ? "language ko\n" : "language de\n";
    }
    script += "run 1\nback\n";  // takes the reward for the time away, which holds the game
    script += Note("before") + "run 90" + Note("after") + "census\nrun 3\ncensus\n";
    Process game = Launch("phone", script);
    const double speed = NextCensus(game).speed;
    // One census may fall into a slow motion, so the faster of two that lie three seconds apart
    // counts.
    EXPECT_GE(std::max(speed, NextCensus(game).speed), 1) << "no slow motion lasts that long";
    ASSERT_EQ(game.Wait(), 0);
    EXPECT_GT(Record("after")->monsterKillCnt, Record("before")->monsterKillCnt);
}

TEST_F(WholeGame, ANewPhoneGetsTheGameBackFromTheServer) {
    ASSERT_EQ(Launch("phone", kFirstLaunch + "reach 3 3600" + Note("before") + "run 610").Wait(), 0);
    // Only the phone's own data goes; the server's part of the folder stays.
    std::filesystem::remove_all(folder + "/phone/client");
    const std::string again = "until guestButton 10\ntap guestButton\nreach 1 10" + Note("after");
    ASSERT_EQ(Launch("phone", again, "2026/01/06 12:00:00").Wait(), 0);
    // It has to be more, not just as much: the server must also have got kills from the 610
    // seconds after the first record.
    EXPECT_GT(Record("after")->monsterKillCnt, Record("before")->monsterKillCnt);
}

TEST_F(WholeGame, LeftAloneANewHeroComesToTheFirstGuardianAndNeedsTraining) {
    for (const char* each : {"1", "2", "3"}) {
        // The assignment sets the seed that Launch passes on, and its value is also what a failure
        // in this round prints.
        SCOPED_TRACE(seed = each);
        // The times add up: the first record is taken at 10 seconds, the second at 180. The third
        // comes 20 seconds after the hero reaches stage 10, and the last 300 seconds later.
        const std::string script = kFirstLaunch + "run 10" + Note("seconds") + "run 170" + Note("minutes") +
                                   "reach 10 900\nrun 20" + Note("guardian") + "run 300" + Note("later");
        ASSERT_EQ(Launch("phone" + seed, script).Wait(), 0);
        const auto minutes = Record("minutes"), guardian = Record("guardian"), later = Record("later");

        EXPECT_GT(Record("seconds")->monsterKillCnt, 0u);
        EXPECT_GT(minutes->midBossKillCnt, 0u);
        EXPECT_GT(minutes->obscuredlevel, 3);
        EXPECT_EQ(guardian->gamePlayData.wavefailCount, 0) << "nothing stops it before";
        EXPECT_EQ(later->_bestStageObscured, 10u);
        EXPECT_GT(later->gamePlayData.wavefailCount, 1) << "it tries again and again";
    }
}

TEST_F(WholeGame, EachGuardianIsFoughtInViewAndThenShowsItsOwnReward) {
    const std::string stages[] = {"10", "20", "30"};
    std::string script = FirstLaunchOfStrongHero();
    // The order is the test: the boss bar has to come first, with no reward or review window over
    // the field two seconds later, and only then may the reward open.
    for (const std::string& stage : stages)
        script += "reach " + stage + " 1800\nrun 1\nuntil bossBar 30\nrun 2\ngone PopupReward/dimmer 0.1\n" +
                  "gone PopupReview 0.1\nuntil PopupReward/dimmer 600\nrun 1\nprint txtSubTitle\nprint ownPictures\n";
    Process game = Launch("phone", script);
    std::set<std::string> pictures;
    for (const std::string& stage : stages) {
        EXPECT_EQ(game.RestOfLineAfter("Stage "), stage);
        pictures.insert(game.RestOfLineAfter("boss_picture_"));
    }
    ASSERT_EQ(game.Wait(), 0);
    // A set drops repeats, so a picture shown twice would leave it one short. Which guardian gives
    // which picture is not checked.
    EXPECT_EQ(pictures, (std::set<std::string>{"1", "2", "3"}));
}

TEST_F(WholeGame, AnHourAtTheWallLeavesNothingBehind) {
    ASSERT_NO_FATAL_FAILURE(ExpectAnHourToLeaveNothingBehind());
    EXPECT_EQ(Record("late")->_bestStageObscured, 41u);
    EXPECT_GT(Record("late")->gamePlayData.wavefailCount, Record("early")->gamePlayData.wavefailCount + 10);
    EXPECT_GT(Record("late")->midBossKillCnt, Record("early")->midBossKillCnt + 10) << "it falls back and tries again";
}

// At the wall the hero meets only bosses, unless it may fall back further.
TEST_F(WholeGame, AnHourOfWavesLeavesNothingBehind) {
    ChangeOption("NOT_STAGE_DOWN_LIMIT", 1);
    ASSERT_NO_FATAL_FAILURE(ExpectAnHourToLeaveNothingBehind());
    EXPECT_GT(Record("late")->monsterKillCnt, Record("early")->monsterKillCnt + 100);
}

}  // namespace
