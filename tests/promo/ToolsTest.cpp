/*
 * Tests the programs built around the client: the promo program as a process of its own, the
 * sample scene played inside the test, and the developer tool. The first two play the same script;
 * the process is judged by its exit code, the scene by the reports it sends to the service.
 */
#include "Process.h"
#include "PromoTest.h"

using testing::HasSubstr;

using PromoTools = PromoTest;

TEST_F(PromoTools, TheProgramPlaysEveryTypeOfAdFromItsOwnServer) {
    // Gets a data folder inside the test's own, so the two don't share stored files.
    Process program({Process::Built("emberwake-promo"), "--headless", "--data", folder + "/program", "--script",
                     "tests/promo/sample.script"});
    EXPECT_EQ(program.Wait(), 0);
}

TEST_F(PromoTools, TheSampleReportsEveryStep) {
    Client::DefineTemplates();
    Show("scenes/PromoSample");
    Play(*Files::Read("tests/promo/sample.script"));
    Lines reports = TakeSteps();
    // Loading sends requests as well; what remains are the reports about shown ads.
    std::erase_if(reports,
                  [](const std::string& step) { return step != "impression" && step != "click" && step != "skip"; });
    EXPECT_EQ(reports, (Lines{"impression", "click", "impression", "click", "skip", "impression", "click", "skip"}));
    EXPECT_EQ(TextOf("log"), "Reward load");
}

TEST_F(PromoTools, TheDeveloperToolHasAClientOfItsOwnForEachService) {
    Start();
    Sdk::OpenDebugger("test-key-1111", "live-key-2222");
    Run(0.1);
    EXPECT_EQ(TextOf("initializeStateText"), "State: SDK Initialized");
    // The last four characters stay readable: "test-key-1111" has 13, so nine stars come first.
    EXPECT_EQ(TextOf("keyText"), "*********1111");
    Play("inspect\ntap openViewButtons 1\ntap loadButton\nrun 0.2\ntap showButton\ninspect");
    EXPECT_EQ(TextOf("placementValueText"), "Placement(%): 100");
    EXPECT_THAT(TextOf("logsText"), HasSubstr("Banner show finished:\n{\n  \"Id\": 1,\n"));
    EXPECT_TRUE(Visible("bannerImage"));
    EXPECT_EQ(events, Lines()) << "the public client hears nothing of it";

    // The clip needs a second, but the view is left after 0.1, so the answer finds its client gone
    // during the final run.
    answers["clip.mp4"] = Answer(Media("clip.mp4"), 200, 1);  // it arrives after its client has gone
    Play("tap backButton\ntap openViewButtons 3\ntap loadButton\nrun 0.1\ntap backButton\ntap liveButton\nrun 2");
    EXPECT_EQ(TextOf("urlText"), kRoot + "live/v1");
    EXPECT_THAT(requests.back().url, HasSubstr("key=live-key-2222"));
    EXPECT_FALSE(Visible("liveButton") || Visible("bannerImage"));
    // The late clip must not bring the cache folder back.
    EXPECT_FALSE(Files::Exists(Client::CrossPromotionResources::GetCacheFolderPath()));

    Tap("closeButton");
    Sdk::OpenDebugger("other", "other");
    // The keys of the first opening stay in use; "other" is ignored.
    EXPECT_EQ(TextOf("keyText"), "*********2222");
}
