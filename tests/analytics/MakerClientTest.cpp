/*
 * Starts the analytics services against a collector that notes each request, then checks which
 * reports leave, when, and with what content. Most tests launch the services with chosen settings,
 * report events, let game time pass and read the bodies that arrived. The last two turn to the
 * game's own reporting client and to the question of consent to tracking.
 */
#include "GameTest.h"
#include "analytics/AnalyticsSettings.h"
#include "analytics/TestCollector.h"
#include "analytics/maker/GameSideWrenEvent.h"
#include "analytics/maker/UIDManager.h"
#include "analytics/screens/ManagerIDFA.h"
#include "analytics/tracking/Tracking.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "engine/script/Census.h"
#include "net/protocol/WrenAuth.h"

using testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;

namespace {

class MakerClient : public GameTest {
protected:
    void Launch(const std::string& settings = "{}") {
        // A client left from an earlier launch goes first, so that one test can start the services
        // several times and count only what the newest sends.
        if (WrenEvent::Instance) WrenEvent::Instance->node->Destroy();
        collector.received.clear();
        collector.settings = settings;
        Resources::Build("analytics/Services", root)->SetActive(true);
        Run(0.1);
    }
    void Report(int events) {
        while (events-- > 0) WrenEvent::ReportCustom("E", {});
        Run(0.1);
    }
    // Counts requests, not events: a batch of ten events is one body here.
    std::vector<std::string> Sent(const std::string& event) const {
        return collector.Bodies("/maker/index.php", R"("event_name":")" + event + '"');
    }

    TestCollector collector;
};

TEST_F(MakerClient, ACustomEventTravelsInAnArrayWithTextsForValues) {
    Launch();
    // The event's own n replaces the fixed one. Of half and HALF, which differ only in case, the
    // later stays; Platform is left out of the parameters, and an absent value becomes an empty
    // text.
    WrenEvent::Instance->DictCustomFixedValue = {{"fixed", 1}, {"n", 0}};
    WrenEvent::ReportCustom(
        "E", {{"n", 7}, {"Platform", "x"}, {"half", 1}, {"HALF", 1.5f}, {"none", Analytics::Parameter::Absent()}});
    // A single event does not fill a batch, so it leaves only after the delay.
    Run(1.1);
    EXPECT_THAT(Sent("E"),
                ElementsAre(R"([{"event_name":"E","token":"development","device_id":")" + Files::DeviceId() +
                            R"(","custom_user_id":0,"bundle_id":"example.emberwake","app_version":"1.0.0",)"
                            R"("platform":"android","event_params":{"fixed":"1","n":"7","HALF":"1.5","none":""}}])"));
}

TEST_F(MakerClient, TheSettingsSayWhenABatchLeavesAndHowOftenItIsTried) {
    struct Case {
        std::string settings;
        size_t atOnce, inTheEnd;  // requests for eleven events that always fail
    };
    // By default ten of the eleven events leave at once and the last waits for the delay; four
    // requests in the end fit two batches sent twice each. With a buffer of 1 every event is a
    // request of its own, and with a delay of 0 the eleventh does not wait, which makes two.
    for (const Case& one : {Case{"{}", 1, 4},
                            {"no JSON", 1, 4},
                            {R"({"buffer":1,"try":1})", 11, 11},
                            {R"({"try":0})", 0, 0},
                            {R"({"delay":0,"try":1})", 2, 2},
                            {R"({"enabled":false})", 0, 0}}) {
        // The settings must arrive before the collector begins to fail, or the case would not test
        // them.
        collector.status = 200;
        Launch(one.settings);
        collector.status = 500;
        Report(11);
        EXPECT_THAT(Sent("E"), SizeIs(one.atOnce)) << one.settings;
        Run(5);
        EXPECT_THAT(Sent("E"), SizeIs(one.inTheEnd)) << one.settings;
    }
}

TEST_F(MakerClient, SwitchedOffItStaysOffUntilAnAnswerTurnsItOn) {
    Launch(R"({"enabled":false})");
    // An answer that is no object leaves the client as the launch before left it, switched off.
    Launch("[]");
    Run(61);
    EXPECT_THAT(collector.Bodies("/index.php"), IsEmpty());
    Launch("{}");
    Run(61);
    EXPECT_THAT(Sent("session"), ElementsAre(EndsWith(R"("event_params":{"at":""}})")));
    // Launches count even while the client is off.
    EXPECT_EQ(WrenEvent::Instance->AppStartCount, 3);
}

TEST_F(MakerClient, TheDeviceIsDescribedUntilThatHasArrivedOnce) {
    // The failed first attempt is made again at the next launch; after the success of the second,
    // the third stays silent.
    for (const auto& [status, told] : {std::pair(500, 1u), {200, 1u}, {200, 0u}}) {
        collector.status = status;
        Launch();
        EXPECT_THAT(Sent("device_spec_info"), SizeIs(told));
    }
}

TEST_F(MakerClient, EachAccountButZeroIsReportedAndRemembered) {
    Launch();
    // Three calls lead to two reports.
    for (const int uid : {5, 0, 5}) WrenAuth::SetUID(uid);
    Run(0.1);
    EXPECT_THAT(Sent("user_info"), ElementsAre(HasSubstr(R"("custom_user_id":5)"), HasSubstr(R"("network_code":0)")));
    EXPECT_TRUE(UIDManager::IsUIDFirstLogin);
    EXPECT_FALSE(UIDManager::IsDeviceFirstLogin);
    EXPECT_THAT(Preferences().Text("Analytics_FirstInfo"), HasSubstr(R"("device_first_login":[5,0])"));
}

TEST_F(MakerClient, NothingPilesUpBeforeASlowCollectorAndNothingLeavesWithoutAnAddress) {
    Launch();
    collector.delay = 10;
    // Enough events for twenty batches more than may be under way at once. No answer comes within
    // the run, so the requests still open show the limit.
    Report(10 * (WrenEvent::kMostPosts + 20));
    EXPECT_EQ(Census::OfRequests(), size_t(WrenEvent::kMostPosts));

    AnalyticsSettings::Get().makerCollector = "";
    Launch();
    Report(10);
    // Not even the settings are asked for.
    EXPECT_THAT(collector.received, IsEmpty());
}

TEST_F(MakerClient, TheGamesOwnClientTellsWhyAReportFailed) {
    std::vector<std::string> outcomes;
    const auto report = [&] {
        GameSide::WrenEvent::ReportProgress(1, 0.5, "{}", [&](bool success, const std::string& text) {
            outcomes.push_back(Format("{0} {1}", success, text));
        });
        Run(0.1);
    };
    // Before the client is initialized a report sends nothing and calls nobody back, so four
    // reports give three outcomes.
    report();
    // Initializing sends a user_engagement event by itself, ahead of the first progress report.
    GameSide::WrenEvent::Initialize("key", "7");
    report();
    EXPECT_THAT(collector.Bodies("/game/index.php"),
                ElementsAre(EndsWith(R"("custom_user_id":"7","event_name":"user_engagement","event_params":""})"),
                            EndsWith(R"("progress","event_params":{"step":1,"play_time":0.5,"history":"{}"}})")));
    collector.status = 500;
    report();
    Web::SetReachable(Reachability::None);
    report();
    EXPECT_THAT(outcomes, ElementsAre("True {}", "False 500", "False NetworkReachability is not reachable"));
}

TEST_F(MakerClient, NobodyIsAskedForConsentToTrackingUnlessTheServiceSaysSo) {
    std::vector<bool> answers;
    const auto note = [&](bool answer) { answers.push_back(answer); };
    ManagerIDFA::ShowIDFA(note);
    // Without a service the answer is yes at once. With one, the collector's empty object does not
    // grant consent, and the answer is no.
    AnalyticsSettings::Get().trackingConfigService = "config";
    Quarix::AppTrackingTransparencyServerRequest::Send("3", "1", note);
    Run(0.1);
    EXPECT_THAT(answers, ElementsAre(true, false));
    EXPECT_THAT(collector.Bodies("/CommonConfig.php", "packet_param=%7b%22game_index%22%3a%223%22"), SizeIs(1));
}

}  // namespace
