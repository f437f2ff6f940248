// Whole runs of the game, from the title screen on, each in a process of its own on one data folder. A record is told
// from another by a mark that the run leaves in it.
#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "GameTest.h"
#include "TestServer.h"
#include "data/GameHost.h"
#include "data/LastSignIn.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/io/Storage.h"
#include "engine/script/Probe.h"
#include "engine/script/Script.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"

namespace {

namespace fs = std::filesystem;
using Player = PlayerDataManager;
using testing::HasSubstr;

constexpr auto kSave = "data/setUserData";

void Run(double seconds) {  // in long frames
    for (const double end = Clock::real + seconds; Clock::real < end;) Loop::Frame(1 / 20.0);
}

std::string& Mark() { return Player::GetPlayerData().profile.nickname; }
std::string PathOf(std::string_view file) { return Files::Root() + "/" + std::string(file); }

struct Session {
    std::string finds;                        // the mark of the record that the start chooses
    std::map<std::string, Mishap> mishaps{};  // from the start on
    std::string fault{};                      // that the start logs
    std::function<void(TestServer&)> play{};
};

void EnterGame() {
    for (int turn = 0; turn < 20 && !GameHost::Initialized; turn++) {
        Run(0.5);
        if (Probe::FindControl("guestButton", 1)) Script::Run("tap guestButton");
        if (Probe::FindVisible("agreement")) Player::GetPlayerData().profile.SetPrivacyAgreement();
    }
    ASSERT_TRUE(GameHost::Initialized);
}

void Live(const Session& session) {
    Files::ClaimDataFolder(Files::Root());
    TestServer server;
    server.switches.mishaps = session.mishaps;
    Scenes::Load("Title");
    ASSERT_NO_FATAL_FAILURE(EnterGame());
    EXPECT_EQ(Mark(), session.finds);
    if (session.play) session.play(server);
    Loop::Quit();
    Loop::Frame(0);
    if (session.fault.empty()) EXPECT_THAT(Faults::logged, testing::IsEmpty());
    else EXPECT_THAT(Faults::logged, testing::ElementsAre(HasSubstr(session.fault)));
}

// What fails there reaches this process only as its output.
void InOwnProcess(const std::function<void()>& work) {
    const auto run = [&] {
        const testing::TestResult& result = *testing::UnitTest::GetInstance()->current_test_info()->result();
        const int earlier = result.total_part_count();
        work();
        for (int i = earlier; i < result.total_part_count(); i++) std::cerr << result.GetTestPartResult(i);
        _exit(result.total_part_count() > earlier);
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
}

void Start(const Session& session) {
    InOwnProcess([&] { Live(session); });
}

void ExpectRefusedStart(const std::string& reason) {
    InOwnProcess([&] { EXPECT_THAT([] { Live({}); }, testing::ThrowsMessage<std::exception>(HasSubstr(reason))); });
}

void PlayOn(const std::string& mark) {
    Run(3);
    Mark() = mark;
}

void Upload(const std::string& mark) {
    PlayOn(mark);
    GameHost::ForceSaveUserData();
    Run(0.5);
}

// ---- What can happen to a device on which "local" was played after "uploaded" had reached the server

void LoseAnAnswerAndTheNetwork() {
    Start({.finds = "local", .play = [](TestServer& server) {
               server.Fail(kSave, {.lose = true});
               Upload("unanswered");
               server.Fail("version", {.drop = true});
               PlayOn("offline");
           }});
}

void LoseTheLaterOfTwoAnswers() {
    Start({.finds = "local", .play = [](TestServer& server) {
               server.Fail(kSave, {.delay_ms = 1000});
               Upload("answered late");
               server.Fail(kSave, {.lose = true});
               GameHost::ForceSaveUserData();
               Run(0.2);
               server.Fail("version", {.drop = true});
               PlayOn("offline");
           }});
}

void QuitBeforeTheAnswer() {
    Start({.finds = "local", .play = [](TestServer& server) {
               server.Fail(kSave, {.delay_ms = 10'000});
               Upload("unanswered");
               PlayOn("waiting");
           }});
}

// The account plays on while this device's store is out of the way.
void PlayOnAnotherDevice() {
    fs::rename(PathOf("client"), PathOf("first"));
    Start({.finds = "uploaded", .play = [](TestServer&) { Upload("elsewhere"); }});
    fs::remove_all(PathOf("client"));
    fs::rename(PathOf("first"), PathOf("client"));
}

void AdoptAndFailToUpload() {
    PlayOnAnotherDevice();
    Start({.finds = "elsewhere", .mishaps = {{kSave, {.drop = true}}}, .play = [](TestServer&) {
               PlayOn("on top");
               Player::Save();
               const std::string aside = "kza_player_data_aside" + std::to_string(Player::UID);
               EXPECT_THAT(KeyStore("records", true).Text(aside), HasSubstr(R"(\"nickname\":\"local\")"));
           }});
}

void AdoptAndQuitWhileNetworkingIsStopped() {
    PlayOnAnotherDevice();
    struct : Mortal {
    } listener;  // no node, which the change of scene would destroy
    GameHost::OnGameInitialized.Add(&listener, [] { Loop::Post([] { NetworkManager::IsStopNetwork = true; }); });
    Start({.finds = "elsewhere", .play = [](TestServer&) {
               EXPECT_TRUE(NetworkManager::IsStopNetwork);
               EXPECT_GT(Player::GetLastServerTimestamp(), Player::serverSaveTimestamp) << "the upload was confirmed";
               EXPECT_THAT(LocalRecord::Own()->text, HasSubstr(R"("nickname":"local")")) << "and nothing was written";
           }});
}

void Garble(const std::string& member, const std::string& garbled) {
    KeyStore store("records", true);
    std::string text = store.Text("kza_player_data_local");
    store.Set("kza_player_data_local", text.replace(text.find(member), member.size(), garbled));
    store.Flush();
}

void GarbleAMember() {
    Garble(R"("currency":)", R"("currency":"x","was":)");
    Start({.finds = "uploaded", .fault = "kept as kza_player_data_damaged1"});
}

void GarbleTheServersCopy(const std::string& found) {
    std::string state = *Files::Read(PathOf("server/state.json"));
    const std::string member = R"("currency":)";
    Files::Write(PathOf("server/state.json"),
                 state.replace(state.find(member), member.size(), R"("currency":"x","was":)"));
    Start({.finds = found, .fault = "kept as kza_player_data_damaged1", .play = [](TestServer&) { Upload("mended"); }});
}

void LoseTheDeviceAndGarbleTheServersCopy() {
    fs::remove_all(PathOf("client"));
    GarbleTheServersCopy("uploaded");
}

// Opens, but every read ends with an input/output error.
void FailToRead(const std::string& file) {
    fs::rename(PathOf(file), PathOf("intact"));
    fs::create_symlink("/proc/self/mem", PathOf(file));
    ExpectRefusedStart("cannot read " + PathOf(file));
    EXPECT_TRUE(fs::is_symlink(PathOf(file))) << "neither set aside nor replaced";
    fs::rename(PathOf("intact"), PathOf(file));
}

void LoseTheDeviceFileWhileItCannotBeWritten() {
    fs::remove(PathOf("device"));
    fs::create_directories(PathOf("device.new/in the way"));
    Start({.finds = "local", .fault = "cannot write"});
    fs::remove_all(PathOf("device.new"));
}

void SignInNextTimeAs(std::string_view platform) {
    KeyStore preferences("preferences", false);
    preferences.Set(LastSignIn::kPlatformKey, platform);
    preferences.Set(LastSignIn::kIdKey, "visitor");
    preferences.Flush();
}

void LetAnotherAccountPlay() {
    SignInNextTimeAs("facebook");
    Start({.finds = "", .play = [](TestServer&) { PlayOn("visitor"); }});
    SignInNextTimeAs("guest");
    Start({.finds = "local"});
    SignInNextTimeAs("facebook");
    Start({.finds = "visitor"});
    SignInNextTimeAs("guest");
}

// It gives the same sign-in a new account.
void LetTheServerForget() {
    fs::rename(PathOf("server"), PathOf("first"));
    Files::Write(PathOf("server/state.json"), R"({"lastUid":2000000})");
    Start({.finds = "local", .play = [](TestServer&) { PlayOn("on a new account"); }});
}

void LetTheServerForgetAndRemember() {
    LetTheServerForget();
    fs::remove_all(PathOf("server"));
    fs::rename(PathOf("first"), PathOf("server"));
}

void LoseTheAnswerToADeletion() {
    Start({.finds = "local", .play = [](TestServer& server) {
               server.Fail("auth/platformInitialize", {.lose = true});
               NetRequestDeleteUserData::Request({}, Player::UID);
               Run(0.5);
               EXPECT_THAT(*Files::Read(PathOf("server/state.json")), HasSubstr(R"("list":[])"));
               PlayOn("undeleted");
           }});
}

// The server has taken over a younger record by then.
void LoseTheAnswerToASync() {
    SignInNextTimeAs("facebook");
    Start({.finds = "", .play = [](TestServer&) {
               Upload("synced");
               NetRequestGetUserSyncData::Request(
                   [](const ResPacketGetUserSyncData* res) { Files::Write(PathOf("sync key"), res->data->sync_key); });
               Run(0.5);
           }});
    SignInNextTimeAs("guest");
    Start({.finds = "local", .play = [](TestServer& server) {
               Run(20);
               server.Fail(kSave, {.delay_ms = 1000});
               server.Fail("data/setUserSyncData", {.lose = true});
               Script::Run("open Settings\nrun 1\ntap buttonSync\nrun 0.5\ntype inputField " +
                           *Files::Read(PathOf("sync key")) + "\ntap buttonConfirmSync\nrun 0.5");
               Player::Save();  // before the answer
               Run(2);
           }});
}

const struct Story {
    const char* name;
    void (*happens)();
    const char* survivor;
} kStories[] = {
    {"AnAnswerIsLostAndTheNetworkStaysAway", LoseAnAnswerAndTheNetwork, "offline"},
    {"TheLaterOfTwoAnswersIsLost", LoseTheLaterOfTwoAnswers, "offline"},
    {"TheGameQuitsBeforeTheAnswer", QuitBeforeTheAnswer, "waiting"},
    {"TheServersCopyIsAdoptedAndUploadsFail", AdoptAndFailToUpload, "on top"},
    {"TheGameQuitsWhileNetworkingIsStopped", AdoptAndQuitWhileNetworkingIsStopped, "elsewhere"},
    {"AMemberIsUnreadable", GarbleAMember, "uploaded"},
    {"AMemberOfTheServersCopyIsUnreadable", [] { GarbleTheServersCopy("local"); }, "mended"},
    {"AMemberOfTheServersLaterCopyIsUnreadable",
     [] {
         PlayOnAnotherDevice();
         GarbleTheServersCopy("elsewhere");
     },
     "mended"},
    {"AMemberOfTheOnlyCopyIsUnreadable", LoseTheDeviceAndGarbleTheServersCopy, "mended"},
    {"AnItemIsOfNoKnownType", [] { Garble(R"("equipType":1)", R"("equipType":99)"); }, "local"},
    {"TheDeviceFileIsLost", [] { fs::remove(PathOf("device")); }, "local"},
    {"TheDeviceFileIsAltered", [] { Files::Write(PathOf("device"), "0123"); }, "local"},
    {"TheDeviceFileCannotBeWritten", LoseTheDeviceFileWhileItCannotBeWritten, "local"},
    {"TheDeviceFileCannotBeReadOnce", [] { FailToRead("device"); }, "local"},
    {"TheKeyCannotBeReadOnce", [] { FailToRead("key"); }, "local"},
    {"TheStoreCannotBeReadOnce", [] { FailToRead("client/records"); }, "local"},
    {"TheServersStateCannotBeReadOnce", [] { FailToRead("server/state.json"); }, "local"},
    {"AnotherAccountSignsInAndTheFirstReturns", LetAnotherAccountPlay, "local"},
    {"TheServerForgetsTheAccount", LetTheServerForget, "on a new account"},
    {"TheServerForgetsTheAccountForAWhile", LetTheServerForgetAndRemember, "local"},
    {"TheAnswerToADeletionIsLost", LoseTheAnswerToADeletion, "undeleted"},
    {"TheAnswerToASyncIsLost", LoseTheAnswerToASync, "synced"},
};

struct NoRecordIsLost : GameTest, testing::WithParamInterface<Story> {};
void PrintTo(const Story& story, std::ostream* out) { *out << story.name; }
INSTANTIATE_TEST_SUITE_P(When, NoRecordIsLost, testing::ValuesIn(kStories), testing::PrintToStringParamName());

TEST_P(NoRecordIsLost, FromStartToRestart) {
    Start({.finds = "", .play = [](TestServer&) {
               Upload("uploaded");
               PlayOn("local");
           }});
    GetParam().happens();
    Start({.finds = GetParam().survivor});
}

}  // namespace
