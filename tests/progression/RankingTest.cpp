// How often the game asks for the ranking.
#include "PlayerTest.h"
#include "TestServer.h"
#include "data/spec/FixedTables.h"
#include "net/protocol/NetworkManager.h"
#include "progression/model/RankingDataManager.h"

// The HUD's button and the window ask each second, but before the first answer the button asks only once.
TEST_F(PlayerTest, TheRankingIsFetchedOnceWhileItIsFreshAndTriedEveryTenSecondsWhileThatFails) {
    TestServer server;
    server.SignIn();
    Component *const button = Make<NetworkManager>(), *const window = Make<RankingDataManager>();
    Utils::BEGINNER_RANK_VIEW = 1;
    int buttonAnswers = 0, windowAnswers = 0;
    RankingDataManager::GetRankingData(button, [&](const auto&) { buttonAnswers++; });

    const struct {
        const char* name;
        Mishap mishap;
        size_t requests;
        int windowAnswers;
    } halfMinutes[] = {{"refused", {.code = 50001}, 3, 0}, {"lost", {.drop = true}, 3, 0}, {"well", {}, 1, 20}};
    for (const auto& [name, mishap, requests, answers] : halfMinutes) {
        SCOPED_TRACE(name);
        server.Fail("rank/getGlobalList", mishap);
        server.TakePaths();
        for (int second = 0; second < 30; second++) {
            RankingDataManager::GetRankingData(window, [&](const auto&) { windowAnswers++; });
            Run(1);
        }
        EXPECT_EQ(server.TakePaths().size(), requests);
        EXPECT_GE(windowAnswers, answers);
        EXPECT_EQ(buttonAnswers, answers > 0);
    }
}
