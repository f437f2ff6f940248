/*
 * Plays a stage with the analytics services running against the local server, and reads what the
 * server collected. One test looks for the expected events and for the player's token among them;
 * the other makes the collectors fail and checks that play goes on.
 */
#include "StageTest.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "engine/scene/Resources.h"
#include "net/protocol/Routes.h"

using testing::HasSubstr;

namespace {

class PlayedReports : public StageTest {
protected:
    PlayedReports() {
        // The services have to run before a test boots the game, because booting already reports
        // events.
        Resources::Build("analytics/Services", root)->SetActive(true);
        QuarixAnalyticsManagerWrapper::Init();
    }

    // Joins the bodies of all matching reports into one text, so a search finds an event in
    // whichever report it came.
    std::string Collected(std::string_view path) const {
        std::string all;
        for (const CollectedReport& report : server.switches.analytics.latest)
            if (report.path.starts_with(path)) all += report.body.text;
        return all;
    }
};

TEST_F(PlayedReports, AClearedStageReachesAllCollectorsWithoutThePlayersToken) {
    BootAt(5);
    const std::string bearer = HeaderOf(server.lastRequest.headers, Routes::kTokenHeader);
    // Makes sure that a token follows the fixed start of the header; an empty one would be found
    // in any text.
    ASSERT_GT(bearer.size(), Routes::kTokenStart.size());
    WinStage();
    AwaitNextStage();
    // Events that do not fill a batch leave only after a delay.
    Run(1.2);
    for (const char* event : {"session", "user_info", "STATE_INFO", "progress", "BEST_STAGE_UPDATED"})
        EXPECT_THAT(Collected("/maker/"), HasSubstr(std::string(R"("event_name":")") + event + '"'));
    for (const char* event : {"registered", "game_ready", "level_start", "level_clear", "BEST_STAGE_UPDATED"})
        EXPECT_THAT(Collected("/brand"), HasSubstr(std::string(R"("ev_name":")") + event + '"'));
    EXPECT_THAT(Collected("/game/"), HasSubstr(R"({"step":2,)"));
    EXPECT_EQ(Collected("/").find(bearer.substr(Routes::kTokenStart.size())), std::string::npos);
}

TEST_F(PlayedReports, TheGameGoesOnWhileTheCollectorsFail) {
    // Each collector fails in a different way, among them an answer that is no JSON and one that
    // comes a minute late.
    server.Fail("brand", {.drop = true});
    server.Fail("maker/index.php", {.raw = "<html>"});
    server.Fail("maker/spec.php", {.delay_ms = 60'000});
    server.Fail("game/index.php", {.lose = true});
    BootAt(5);
    WinStage();
    AwaitNextStage();
    EXPECT_EQ(Player::GetStage(), 6u);
    EXPECT_FALSE(Visible("goLoading"));
}

}  // namespace
