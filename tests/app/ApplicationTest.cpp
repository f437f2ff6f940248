/*
 * Runs the whole program with various arguments and checks its exit code, its error output and
 * what it saved. Each start happens in a child process, which inherits the timers, listeners and
 * script commands that the test has set up. Nothing the child changes in memory comes back, so
 * results return through the preferences stored in the test's folder. The last test needs no child
 * and plays its script directly.
 */
#include <csignal>
#include <filesystem>
#include <iostream>
#include <thread>

#include "GameTest.h"
#include "app/Application.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "engine/io/Storage.h"
#include "engine/platform/Window.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Tween.h"
#include "engine/script/Script.h"
#include "engine/world/Camera.h"

using testing::ExitedWithCode;

// The program runs in a process of its own, since it ends the frame loop for good.
class ApplicationTest : public GameTest {
protected:
    ApplicationTest() { Blueprints::Define("scenes/Bare", "<node/>"); }

    [[noreturn]] void Start(std::vector<std::string_view> words) {
        // These words go in front because a later option replaces an earlier one: a test that adds
        // its own --scene gets that scene instead of the bare one. _Exit hands over the program's
        // result without running the test program's own cleanup in the child.
        words.insert(words.begin(), {"--headless", "--data", folder, "--scene", "Bare"});
        std::_Exit(Application::Run(words));
    }
    [[noreturn]] void StartScript(std::string_view text, std::vector<std::string_view> words = {}) {
        const std::string file = folder + "/script";
        Files::Write(file, text);
        words.insert(words.end(), {"--script", file});
        // The words only refer to the text of the local file name. That holds because Start never
        // returns, so the name outlives their use.
        Start(words);
    }
    int Stored(std::string_view key) {
        // Reads the file again, since the child and not this process wrote it.
        Preferences().Load();
        return Preferences().Int(key);
    }
};

TEST_F(ApplicationTest, RefusesBadArgumentsWithTheReason) {
    const std::pair<std::vector<std::string_view>, const char*> cases[] = {
        {{"--fast"}, "there is no option --fast"},        {{"--seed"}, "--seed needs N"},
        {{"--data", "--window"}, "--data needs DIR"},     {{"--seed", "-1"}, "--seed: '-1'"},
        {{"--now", "today"}, "--now: a date is written"}, {{"--size", "0x720"}, "--size: a side has"},
    };
    // Arguments that cannot be understood end with 2, whereas a script or scene that cannot be
    // found ends with 1.
    for (const auto& [words, why] : cases) EXPECT_EXIT(Start(words), ExitedWithCode(2), why);
    EXPECT_EXIT(Start({"--script", "absent"}), ExitedWithCode(1), "cannot read the script absent");
    EXPECT_EXIT(Start({"--scene", "Absent"}), ExitedWithCode(1), "no template 'scenes/Absent'");
}

TEST_F(ApplicationTest, TheShortWayToAskForHelpWorks) { EXPECT_EXIT(Start({"-h"}), ExitedWithCode(0), ""); }

TEST_F(ApplicationTest, WithoutADisplayOnlyAScriptCanPlay) {
    setenv("SDL_VIDEODRIVER", "none at all", true);
    EXPECT_EXIT(Start({"--window"}), ExitedWithCode(1), "there is no display");
    // With a script the missing display is no obstacle, even when a window is asked for.
    EXPECT_EXIT(StartScript("run 1", {"--window"}), ExitedWithCode(0), "");
}

TEST_F(ApplicationTest, RemembersThatItFilledTheScreen) {
    setenv("SDL_VIDEODRIVER", "dummy", true);
    for (const bool fills : {true, false}) {
        After(0.05, [fills] {
            // Notes whether the window already has the shape it is about to get. In the second
            // round that would mean the first round's full screen was forgotten, so as_before must
            // stay 0.
            if (Window::GetShape().fillsScreen == fills) Preferences().Set("as_before", 1);
            Window::FillScreen(fills);
            Loop::Quit();
        }).Id("switch");
        EXPECT_EXIT(Start({"--window"}), ExitedWithCode(0), "");
        // The timer ran only in the child. Here it is still waiting, and the next child would
        // inherit it along with the new one.
        Tweens::Kill("switch");
        EXPECT_EQ(Stored("fills_screen"), fills);
        EXPECT_EQ(Stored("as_before"), 0);
    }
}

TEST_F(ApplicationTest, ItsWindowOpensAsItWasLeftUnlessASizeIsGiven) {
    setenv("SDL_VIDEODRIVER", "dummy", true);
    After(0.05, [] {
        // Packs both sides into one number: 1000 x 600 becomes 10000600.
        Preferences().Set("seen", int32_t(Screen::Pixels().x * 10'000 + Screen::Pixels().y));
        Loop::Quit();
    });
    // The stand-in for a display has 1024 x 768 points.
    const std::pair<std::vector<std::string_view>, int> cases[] = {
        {{"--window"}, 1024'0720}, {{"--window", "--size", "1000x600"}, 1000'0600}, {{"--window"}, 1000'0600}};
    for (const auto& [words, seen] : cases) {
        EXPECT_EXIT(Start(words), ExitedWithCode(0), "");
        EXPECT_EQ(Stored("seen"), seen);
    }
}

TEST_F(ApplicationTest, RefusesAFullDisk) {
    std::filesystem::create_directories(folder);
    // Every write to /dev/full fails for lack of space, so the link makes the lock file behave as
    // on a full disk.
    std::filesystem::create_symlink("/dev/full", folder + "/lock");
    EXPECT_EXIT(StartScript("run 1"), ExitedWithCode(1), "cannot save in .*No space left");
}

TEST_F(ApplicationTest, AScriptRunsWithItsSeedAndDate) {
    Script::Add("tell", [](std::string_view) {
        // The date is rounded because it is a sum of many frames.
        std::cerr << Random::Below(0, 1'000'000) << " at " << std::llround(Clock::Date()) << '.';
    });
    Random::Seed(77);
    // The same seed gives this process the same first draw as the child. The second of January
    // 1970 begins at 86400 seconds, and the script plays 10 more.
    const std::string expected = std::to_string(Random::Below(0, 1'000'000)) + " at 86410.";
    EXPECT_EXIT(StartScript("run 10\ntell", {"--seed", "77", "--now", "1970/01/02 00:00:00"}), ExitedWithCode(0),
                expected);
}

TEST_F(ApplicationTest, AFailedCommandOrAFaultEndsWithOneAndStillSaves) {
    Script::Add("earn", [](std::string_view) { Preferences().Set("gold", 5); });
    // The first line has taken effect before the second fails, and its gold is saved although the
    // program ends with 1.
    EXPECT_EXIT(StartScript("earn\ntap nothing"), ExitedWithCode(1), "line 2: tap nothing");
    EXPECT_EQ(Stored("gold"), 5);

    // The fault comes halfway through a script that otherwise succeeds, so it alone causes the
    // exit code.
    After(1, [] { throw std::runtime_error("oops"); }).Id("fault");
    EXPECT_EXIT(StartScript("run 2"), ExitedWithCode(1), "logged faults.*oops");
    Tweens::Kill("fault");
}

TEST_F(ApplicationTest, ASignalEndsItInGoodOrder) {
    // The listener's mark is found later only if the signal leads to an orderly quit that also
    // saves.
    Loop::onQuit.Add(Make<Component>(), [] { Preferences().Set("goodbye", 1); });
    After(0.05, [] { std::raise(SIGTERM); }).Id("signal");
    EXPECT_EXIT(Start({}), ExitedWithCode(0), "");
    Tweens::Kill("signal");
    EXPECT_EQ(Stored("goodbye"), 1);
}

TEST_F(ApplicationTest, InTheBackgroundItPlaysOnlyTheFrameThatEndsIt) {
    int64_t leftAt = 0;
    Loop::onQuit.Add(Make<Component>(), [&] { Preferences().Set("frames", int(Clock::frame - leftAt)); });
    After(0.05, [&] {
        leftAt = Clock::frame;
        Loop::Pause();
        // Quitting has to come from another thread, as no frame runs in the background to fire a
        // timer. If frames went on during these 100 milliseconds, the count would be more than 1.
        std::thread([] { std::this_thread::sleep_for(std::chrono::milliseconds(100)), Loop::Quit(); }).detach();
    }).Id("leave");
    EXPECT_EXIT(Start({}), ExitedWithCode(0), "");
    Tweens::Kill("leave");
    EXPECT_EQ(Stored("frames"), 1);
}

TEST_F(ApplicationTest, AScriptWritesThePlayersRecord) {
    PlayerDataManager::playerData = std::make_shared<KZ::PlayerData>();
    Play("record " + folder + "/record.json");
    EXPECT_EQ(Files::Read(folder + "/record.json"), ToJson(*PlayerDataManager::playerData) + "\n");
    // A folder cannot be written as a file, and the command must report that.
    EXPECT_THROW(Play("record " + folder), std::runtime_error);
    // The record is shared by the whole process, so it is taken away again.
    PlayerDataManager::playerData = nullptr;
}
