// The bot plays the first day of a light player. The bounds are wide: they catch a table that spoils the pace, and a
// guide that leads nowhere. scripts/pace shows the figures.
#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <set>
#include <span>
#include <sstream>

#include "FirstLaunch.h"
#include "Process.h"
#include "engine/io/Storage.h"

namespace {

using Figures = std::map<std::string, int64_t>;

// Both ends belong to the range.
auto Between(int64_t least, int64_t most) { return testing::AllOf(testing::Ge(least), testing::Le(most)); }

class Pace : public testing::Test {
protected:
    // The process number in the folder's name keeps runs at the same time apart.
    Pace() { std::filesystem::create_directories(folder); }
    ~Pace() override { std::filesystem::remove_all(folder); }

    // Reads the diary up to its next state, and notes the time of each piece of news on the way.
    Figures NextState(Process& bot) {
        // A diary line holds a kind, a time in seconds and then either free text or pairs such as
        // stage=20. News, fights and errands are stored on the way, and only a state ends the
        // search.
        for (std::string kind, rest;;) {
            int64_t seconds = 0;
            std::istringstream line(bot.RestOfLineAfter(""));
            line >> kind >> seconds >> std::ws;
            if (kind == "news" && std::getline(line, rest)) news[rest] = seconds;
            if (kind != "state" && kind != "fight" && kind != "sent") continue;
            Figures figures;
            while (std::getline(line >> std::ws, rest, '=')) line >> figures[rest];
            if (kind == "state") return figures;
            (kind == "fight" ? fights : sent).push_back(figures);
        }
    }

    // The start and the end count as news too, and later news is moved to the end. With news at
    // 300, 900 and 4000 and an end of 3600, the waits are 300, 600 and 2700, so the answer is
    // 2700.
    int64_t LongestWaitForNews(int64_t until) const {
        std::set<int64_t> times{0, until};
        for (const auto& [what, seconds] : news) times.insert(std::min(seconds, until));
        int64_t longest = 0;
        for (int64_t before = 0; const int64_t time : times)
            longest = std::max(longest, time - std::exchange(before, time));
        return longest;
    }

    // Filled across all states; news that comes twice keeps its later time.
    Figures news;
    std::vector<Figures> fights;  // with guardians
    std::vector<Figures> sent;    // into a dungeon, by the guide
    const std::string folder = testing::TempDir() + "emberwake-pace-" + std::to_string(getpid());
};

TEST_F(Pace, ALightPlayersFirstDayLeadsThroughTheGuideAndOpensTheFeaturesOneByOne) {
    // The first two stretches make an hour, so the states fall after ten minutes, after the hour
    // and at the end. With the hour away and three rounds of 1200 + 20400 seconds, the script
    // covers 20 hours.
    std::string script = "frames 30" + kFirstSignIn + "play 600\nstate\nplay 3000\nstate\naway 3600\n";
    for (int session = 0; session < 3; session++) script += "play 1200\npack 20400\naway 20400\n";
    Files::Write(folder + "/script", script + "state");
    Process bot({Process::Built("emberwake-bot"), "--headless", "--data", folder + "/phone", "--seed", "1", "--now",
                 "2026/01/05 07:00:00", "--script", folder + "/script"});
    // The order matters, as each call reads on from where the last one stopped. News and fights
    // are complete only after the third.
    Figures minutes = NextState(bot), hour = NextState(bot), day = NextState(bot);
    ASSERT_EQ(bot.Wait(), 0);

    // Taking the first four of fewer fights would be undefined, hence an assertion that ends the
    // test.
    ASSERT_GE(fights.size(), 4u);
    for (const Figures& fight : std::span(fights).first(4))
        EXPECT_GT(fight.at("tenths"), 30) << "the guardian of stage " << fight.at("stage") << " is no match";
    EXPECT_FALSE(sent.empty());
    // With 1000 needed, a power of 601 passes and 599 does not.
    for (const Figures& errand : sent)
        EXPECT_GT(double(errand.at("power")), 0.6 * double(errand.at("needed"))) << "too weak for it";
    // A figure missing from the diary reads as 0 here and falls below the lower bound, so it fails
    // as well.
    EXPECT_THAT(minutes["stage"], Between(20, 41));
    EXPECT_THAT(news["first rebirth"], Between(10 * 60, 25 * 60));
    EXPECT_THAT(hour["stage"], Between(85, 180));
    EXPECT_GE(hour["relics"], 5);
    EXPECT_LT(LongestWaitForNews(3600), 15 * 60);

    EXPECT_THAT(day["stage"], Between(200, 350));
    EXPECT_THAT(day["relics"], Between(10, 25));
    EXPECT_TRUE(news.contains("quests")) << "they follow the last step of the guide";
    EXPECT_GT(news["expeditions"], 3600) << "something is left to open after the first hour";
    EXPECT_FALSE(news.contains("biweekly event")) << "and after the first day";
    EXPECT_LT(day["sweep"], day["night"]) << "one key of the Gold Vault's last level pays more than a night";
}

}  // namespace
