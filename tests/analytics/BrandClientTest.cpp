/*
 * Tests the brand's analytics client against a collector in the process, then the service registry
 * and the fan-out to several back ends. The client tests log events, let game time pass and
 * compare the names that arrived, in order. Collector status and delay simulate failures, and
 * starting a client again on the same data folder simulates a kill. What survives does so through
 * the client's backup file.
 */
#include <filesystem>

#include "GameTest.h"
#include "analytics/TestCollector.h"
#include "analytics/brand/AnalyticsManager.h"
#include "analytics/brand/Manager.h"
#include "analytics/brand/QuarixAnalyticsManager.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Storage.h"

using namespace Quarix;
using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;

namespace {

class BrandClient : public GameTest {
protected:
    // A client that is there already ends as a kill ends it.
    void Start(QuarixAnalyticsConfig config) {
        if (client) client->node->Destroy();
        // The two texts come back in the requests as user_id and p_user_id.
        client = root.AddChild("client")->Add<QuarixAnalyticsManager>(UserInformation{"7", "phone"});
        client->node->SetActive(true);
        client->SetUpConfig(config);
        client->Initialize();
    }
    void Start(bool batches) { Start({.URL = "brand", .APIKey = "key", .IsBatchMode = batches}); }
    void Log(std::string_view name) { client->LogEvent(name, std::nullopt); }

    // For each request since the last call, the names of its events in one word.
    std::vector<std::string> TakeNames() {
        std::vector<std::string> names;
        for (const auto& request : std::exchange(collector.received, {})) {
            // A body is read both as a single event and as a batch. The shape that does not fit
            // adds nothing, so a lone a gives "a" and a batch of a and b gives "ab".
            names.push_back(TryFromJson<AppEventData>(request.body)->ev_name);
            const auto batch = TryFromJson<AppEventMultiSend>(request.body);
            for (const auto& event : batch->data) names.back() += event.ev_name;
        }
        return names;
    }
    static std::string File() { return Files::DataFolder() + "/AppEventRestore.json"; }

    TestCollector collector;
    Ref<QuarixAnalyticsManager> client;
};

TEST_F(BrandClient, ItsOwnEventsTellNullFromEmptyAndItRegistersOnce) {
    const QuarixAnalyticsConfig config{
        .URL = "brand", .APIKey = "key", .SendSessionStartEvent = true, .SendRegisteredEvent = true};
    Start(config);
    Run(0.2);
    EXPECT_EQ(collector.received.at(0).method, "PUT");
    EXPECT_EQ(HeaderOf(collector.received.at(0).headers, "x-api-key"), "key");
    const std::string device =
        R"("app_version":"1.0.0","device_model":"","os_version":"Linux","vendor_identifier":null)";
    // The registered event carries no user id and the device's own id, while session_start carries
    // the two ids given to the client. An unknown vendor is null, but an empty device model stays
    // an empty text.
    EXPECT_THAT(collector.Bodies("/brand"),
                ElementsAre(R"({"ev_name":"registered","user_id":null,"p_user_id":")" + Files::DeviceId() + "\"," +
                                device + R"(,"params":[]})",
                            R"({"ev_name":"session_start","user_id":"7","p_user_id":"phone",)" + device +
                                R"(,"params":null})"));
    // A byte order mark and an empty list: both events have been answered, so none is kept for
    // later.
    EXPECT_EQ(Files::Read(File()), "\xEF\xBB\xBF[]");
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(File()).permissions(), perms::owner_read | perms::owner_write);

    // Forgets the first launch, so that the second, on the same data folder, shows only its
    // session start.
    TakeNames();
    Start(config);
    Run(0.2);
    EXPECT_THAT(TakeNames(), ElementsAre("session_start"));
}

TEST(BrandParameters, AreNumbersOfSixPlacesOrTexts) {
    // Rounding to six places also hides the error of a float: 0.1f widened to a double is about
    // 0.100000001, yet is written as 0.1. Whole numbers keep a decimal, and truth values and
    // absent ones travel as texts.
    const std::pair<Analytics::Parameter, std::string> cases[] = {
        {{"k", 0.1f}, R"(null,"numeric_value":0.1)"},
        {{"k", 1.23456789}, R"(null,"numeric_value":1.234568)"},
        {{"k", uint64_t(5)}, R"(null,"numeric_value":5.0)"},
        {{"k", true}, R"("True","numeric_value":null)"},
        {{"k", Analytics::Parameter::Absent()}, R"("Null","numeric_value":null)"}};
    for (const auto& [parameter, json] : cases)
        EXPECT_EQ(ToJson(EventParam(parameter)), R"({"key":"k","string_value":)" + json + "}");
    // JSON has no infinity, so the number is left out.
    EXPECT_FALSE(EventParam({"k", HUGE_VAL}).numeric_value);
}

TEST_F(BrandClient, AFailingEventWaitsEverLongerAndIsDroppedAfterFiveTriesWhateverComesMeanwhile) {
    collector.status = 500;
    Start(false);
    Log("a");
    Run(0.5);
    // Logged while the first event waits for its second try; it must not shorten that wait or
    // overtake.
    Log("b");
    RunUntil([&] { return collector.received.size() == 6; });
    // Each wait is one and a half times the one before: 1, 1.5, 2.25, 3.375. That makes five tries
    // of the first event, and the sixth request is the second event.
    const double waits[] = {1, 1.5, 2.25, 3.375};
    for (size_t i = 0; i < 4; i++)
        EXPECT_NEAR(collector.received[i + 1].gameTime - collector.received[i].gameTime, waits[i], 0.1);
    EXPECT_THAT(TakeNames(), ElementsAre("a", "a", "a", "a", "a", "b"));
}

TEST_F(BrandClient, AFailedBatchIsNeitherLostNorSentTwiceBesideLaterEvents) {
    collector.status = 500;
    Start(true);
    Log("a");
    Log("b");
    Run(1.2);
    // The offset tells how many seconds the event had waited when its batch went out.
    EXPECT_THAT(collector.received.at(0).body, HasSubstr(R"("data":[{"ev_name":"a","time_offset":1,)"));
    // Comes while the batch is waiting to be tried again, and must go out on its own later instead
    // of joining it.
    Log("c");
    Run(1.5);
    // The batch fails at about 1 and 2 seconds and is next due at about 3.5. The collector
    // recovers at 2.7, so the third try gets through and the later event follows.
    collector.status = 200;
    Run(5);
    EXPECT_THAT(TakeNames(), ElementsAre("ab", "ab", "ab", "c"));
}

TEST_F(BrandClient, AKillLosesNothingThatWasBackedUp) {
    // The first request is still unanswered when the client is killed, so its event counts as
    // unsent and goes out again with the second one.
    collector.delay = 10;
    Start(true);
    Log("a");
    Run(1.2);
    Log("b");
    Run(1);
    collector.delay = 0;
    Start(true);
    Run(1.2);
    // A third client finds nothing left to send, since the answered events have left the backup.
    Start(true);
    Run(1.2);
    EXPECT_THAT(TakeNames(), ElementsAre("a", "ab"));
}

TEST_F(BrandClient, ItOutlivesADamagedFileStandsStillWithTheGameAndBoundsItsQueue) {
    // Breaks off in the middle of an entry, as an interrupted write would.
    Files::Write(File(), "[{\"EventData\":");
    Start(true);
    // Five more than the queue holds; the surplus is dropped. Each name is one letter, so the
    // length of the joined names below counts the events.
    for (size_t i = 0; i < QuarixAnalyticsManager::kLongestQueue + 5; i++) Log("a");
    TimeScale::Set(0);
    Run(2);
    EXPECT_THAT(collector.received, IsEmpty());
    TimeScale::Set(1);
    Run(1.2);
    EXPECT_THAT(TakeNames(), ElementsAre(SizeIs(QuarixAnalyticsManager::kLongestQueue)));
}

TEST_F(BrandClient, WithoutAnAddressItIsSilentAlsoAboutWhatItRestored) {
    Start(false);
    collector.status = 500;
    // Fails, and so stays in the backup for the next client to restore.
    Log("a");
    Run(0.1);
    TakeNames();
    Start({.URL = "", .APIKey = "key", .SendSessionStartEvent = true, .SendRegisteredEvent = true});
    Log("b");
    Run(2);
    EXPECT_THAT(collector.received, IsEmpty());
}

// Collected by the registry test and by the fan-out test, which clears it before use.
std::string heard;
struct Eager : Service {
    explicit Eager(std::string given) : name(std::move(given)) {}
    void PreInitialize() override { heard += name + " made,"; }
    void Initialize() override { heard += "begun,"; }
    void Dispose() override { heard += "disposed"; }
    std::string name;
};
struct Late {};
struct Declaring : ManagerSystemComponent {
    void DeclareManagers() override {
        Register<Eager>(std::string("first"));
        // A second declaration of a type changes nothing: its object is not made, and its laziness
        // does not hold back the first.
        Register<Eager>(std::string("second"))->SetLazy(true);
        Register<Late>()->SetLazy(true);
    }
};

TEST_F(BrandClient, TheRegistryKeepsTheFirstDeclarationWhileItsComponentLives) {
    Node* owner = Make<Declaring>()->node;
    Frame();
    EXPECT_FALSE(Manager::Has<Late>());
    // A lazy service is made by the first Get; later calls return the same object.
    const Late* late = Manager::Get<Late>();
    EXPECT_TRUE(late && late == Manager::Get<Late>() && Manager::Has<Late>());
    owner->Destroy();
    EXPECT_EQ(heard, "first made,begun,disposed");
    EXPECT_FALSE(Manager::Get<Eager>());
}

// The letter makes each instance a type of its own, so two with the same letter count as one back
// end.
template <char kName>
struct BackEnd : IAnalyticsService {
    void Initialize() override {}
    void LogEvent(Analytics::Text, const Analytics::Parameters&) override { heard += kName; }
    void LogIAPEvent(Analytics::Text, const Analytics::Parameters&, const StoreProduct&, bool) override {}
};

TEST(BrandFanOut, ReachesEachTypeOnce) {
    heard.clear();
    AnalyticsManager manager;
    manager.RegisterService(std::make_unique<BackEnd<'a'>>());
    manager.RegisterService(std::make_unique<BackEnd<'b'>>());
    manager.RegisterService(std::make_unique<BackEnd<'a'>>());
    manager.LogEvent("all", {});
    manager.LogEvent<BackEnd<'b'>>("one", {});
    // The general event reaches a and b once each, and the typed one adds the last b.
    EXPECT_EQ(heard, "abb");
}

}  // namespace
