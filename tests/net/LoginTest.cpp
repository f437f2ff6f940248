/*
 * Drives the title from launch to the game against a local server: version check, tables, texts,
 * sign-in, user data. A test first arranges the server's answers, the stored preferences or an
 * earlier run, then launches, presses buttons by name and compares the ordered list of requests
 * with what is visible. Files and preferences last from an earlier run to the next while memory
 * starts anew, so a cached table or a remembered sign-in shows as a request that is absent or a
 * button that is skipped.
 */
#include <thread>

#include "TestTables.h"
#include "analytics/AppEventButton.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/BuildVersion.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "net/TitleTest.h"
#include "net/login/AppleLogin.h"
#include "net/login/ServerOptions.h"
#include "net/login/SignInProvider.h"
#include "net/protocol/NetRequests.h"
#include "rules/GameConfiguration.h"
#include "settings/model/Support.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/windows/PopupNetWorkError.h"

using testing::ElementsAre, testing::HasSubstr;
using Player = PlayerDataManager;

namespace {

// Answers from a thread of its own, as the services of a phone do.
class TestProvider : public SignInProvider {
public:
    std::optional<Account> account;

private:
    bool Available() const override { return true; }
    // The join lets the answer come from another thread and still be complete when Ask returns,
    // which keeps the order of events fixed. An account left empty counts as a failed sign-in.
    void Ask(Done done) override { std::thread(std::move(done), account).join(); }
};

class Login : public TitleTest {
protected:
    Paths TakeCalls() {
        Paths paths = server->TakePaths();
        std::erase(paths, "json/");  // the country lookup runs beside the login
        return paths;
    }
    static size_t Steps() { return ActionArcadeSystem::listStepProgress.size(); }
    static std::string Bundle(int ahead) { return std::to_string(BuildVersion::BUNDLE_VERSION() + ahead); }

    // What the game scene does with the account.
    void TakeRecord() {
        Make<PlayerDataManager>();
        Player::LoadForAccount();
        Player::Initialize();
        ActionArcadeSystem::Initialized = true;
    }

    // The step fails, the window says so, a retry fails again, and once the server is mended the login goes on.
    void FailAndRetry(const std::string& path, const Mishap& mishap, const std::string& message) {
        SCOPED_TRACE(path + ": " + message);
        server->Fail(path, mishap);
        for (int attempt = 0; attempt < 2; attempt++) {
            // Requests made before the press are dropped, so back() is the step at which this
            // retry stopped.
            TakeCalls();
            Press("retry");
            ASSERT_EQ(TakeCalls().back(), path);
            ASSERT_THAT(TextOf("desc"), HasSubstr(message));
        }
        // The window stays open after the mend. The caller's next press repeats this step with
        // success and runs on to the next failing one, so calls must follow the order of the
        // login.
        server->Mend(path);
    }
};

}  // namespace

TEST_F(Login, AFirstStartDownloadsAndWaitsForTheGuestButton) {
    server->switches.options.BEGINNER_RANK_VIEW = "1";
    Launch();
    EXPECT_THAT(TakeCalls(), ElementsAre("version", "spec_data", "spec_language"));
    EXPECT_TRUE(SpecDataManager::SpecInitialized);
    EXPECT_EQ(Utils::BEGINNER_RANK_VIEW, 1);
    EXPECT_EQ(TextOf("buildName"), Utils::SetBuildName(false));
    EXPECT_EQ(TextOf("buttonRoot"), "Play as Guest") << "the desktop has no other sign-in";
    EXPECT_FALSE(Visible("progressBar") || InGame());

    // The delay holds back the last answer, so the checks after the first Settle see the title
    // while the user data is still on its way; the second Settle lets the game open.
    server->Fail("data/getUserData", {.delay_ms = 800});
    Find("guestButton").Get<Button>()->Click();
    // No frame passes between the two clicks, and the calls below allow only one login.
    root.Find("guestButton")->Get<Button>()->Click();
    Settle();
    EXPECT_THAT(TakeCalls(), ElementsAre("auth/login", "data/getUserData"));
    EXPECT_EQ(TextOf("progressText2"), "UID: " + std::to_string(Player::UID));
    EXPECT_EQ(TextOf("progressText"), NumberText(1, "P0"));
    EXPECT_EQ(Steps(), 15u);

    Settle();
    ASSERT_TRUE(InGame());
    EXPECT_TRUE(ActionArcadeSystem::IsNewUser && Player::IsFirst == 1 && Player::UID > 0 && Timer::Started());
    EXPECT_NEAR((Timer::Time() - Player::signUpDate).TotalSeconds(), 1, 1);
    EXPECT_FALSE(Player::ServerDataExist());
    for (const char* manager : {"NetworkManager", "ReachabilityManager", "TimerController", "NetWorkError"})
        EXPECT_TRUE(root.Find(manager)) << manager << " must outlive the title";
}

TEST_F(Login, ASecondStartNeedsNoDownloadAndNoButtonAndFindsTheLocalRecord) {
    EarlierRun([this] {
        EnterAsGuest();
        TakeRecord();
        Player::SetGold(4321);
        Loop::Quit();
        Frame();
    });
    Launch();
    ASSERT_TRUE(InGame());
    EXPECT_THAT(TakeCalls(), ElementsAre("version", "auth/login", "data/getUserData"));
    EXPECT_EQ(Steps(), size_t(ActionArcadeSystem::PROGRESS_AMOUNT));
    EXPECT_FALSE(ActionArcadeSystem::IsNewUser || Player::IsFirst);
    // No table was requested in this run, so these values come from the cache.
    EXPECT_EQ(SpecDataManager::Spec().spec_wave, TestTables::Make().spec_wave);
    EXPECT_EQ(SpecDataManager::GetLocalizedText("key"), "en");
    TakeRecord();
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD), 4321u);
}

TEST_F(Login, AnEmptiedDeviceGetsItsRecordFromTheServer) {
    EarlierRun([this] {
        EnterAsGuest();
        TakeRecord();
        Player::SetGold(4321);
        NetRequestSetUserData::Request({});
        // The upload must be answered before the folder goes, or the server might have no record
        // to return.
        Settle();
        Files::DeleteFolder(Files::DataFolder());
    });
    EnterAsGuest();
    ASSERT_TRUE(InGame());
    EXPECT_FALSE(Player::LocalDataExist());
    EXPECT_NEAR(Player::serverSaveTimestamp, kStartDate, 5);
    TakeRecord();
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD), 4321u);
}

TEST_F(Login, ACacheThatCannotBeUsedIsDownloadedAgain) {
    const auto store = [](const char* file, const char* text) {
        return [=] { SpecDataManager::SaveSpecData(file, text); };
    };
    // Each entry names the one download that must be repeated. Files::Write puts raw text over the
    // file, while SaveSpecData uses the game's own writer, so those texts fail by their content:
    // cut off, empty or incomplete.
    const std::pair<const char*, std::function<void()>> spoilers[] = {
        {"spec_data", [] { EncryptedPreferences().Set("SPEC_VERSION_KEY", 1); }},
        {"spec_data", [] { Files::Write(Files::DataFolder() + "/SpecDataFile.txt", "torn"); }},
        {"spec_data", store("SpecDataFile", R"({"spec_wave": [)")},
        {"spec_data", store("SpecDataFile", "{}")},
        {"spec_language", [] { EncryptedPreferences().Set("LANGAUGE_VERSION_KEY", 1); }},
        {"spec_language", store("LanguageDataFile", "[]")},
        {"spec_language", store("LanguageDataFile", R"([{"key": "only", "en": "English"}])")},
    };
    EarlierRunAsGuest();
    // Each run repairs the cache by downloading, so the next spoiler again meets a cache with a
    // single defect.
    for (const auto& spoiler : spoilers)
        EarlierRun([&] {
            spoiler.second();
            Launch();
            EXPECT_THAT(TakeCalls(), ElementsAre("version", spoiler.first, "auth/login", "data/getUserData"));
            EXPECT_TRUE(InGame());
        });
}

TEST_F(Login, TextsThatCouldNotBeStoredDoNotPassForTheNewVersion) {
    EarlierRunAsGuest();
    const int32_t oldVersion = EncryptedPreferences().Int("LANGAUGE_VERSION_KEY");
    LocalizedTextSpecData text;
    EachField(text, [](std::string_view, std::string& field) { field = "new"; });
    server->content = PackedContent(TestTables::Make(), {text});
    // Writing a file below LanguageDataFile.txt.new makes a folder of that name, which blocks the
    // file that the store wants to write there.
    Files::Write(Files::DataFolder() + "/LanguageDataFile.txt.new/in_the_way", "");

    Launch();
    EXPECT_THAT(TakeFault(), HasSubstr("LanguageDataFile"));
    EXPECT_TRUE(InGame());
    // Keeping the old number makes the next start ask for the texts again; the new one would hide
    // that they were never stored.
    EXPECT_EQ(EncryptedPreferences().Int("LANGAUGE_VERSION_KEY"), oldVersion);
}

TEST_F(Login, AnOfferedUpdateCanWait) {
    // This build is at the minimum but below the maximum, so the update is offered and may be put
    // off.
    server->switches.options.VERSION_AOS_MIN = Bundle(0);
    server->switches.options.VERSION_AOS_MAX = Bundle(1);
    Launch();
    EXPECT_FALSE(Visible("guestButton"));
    Press("later");
    Press("guestButton");
    EXPECT_TRUE(InGame());
}

TEST_F(Login, AForcedUpdateKeepsEvenAKnownPlayerOut) {
    EarlierRunAsGuest();
    // A minimum one above this build leaves no way on: not even the remembered guest gets as far
    // as a login request.
    server->switches.options.VERSION_AOS_MIN = Bundle(1);
    Launch();
    EXPECT_TRUE(Visible("update"));
    EXPECT_FALSE(Visible("later") || InGame());
    EXPECT_THAT(TakeCalls(), ElementsAre("version"));
}

TEST_F(Login, AServerThatIsNotOpenEndsTheLoginAndAClosedOneSaysSo) {
    for (const int status : {1, 3, 5, 6})
        EarlierRun([&] {
            server->switches.status = status;
            Launch();
            EXPECT_THAT(TakeCalls(), ElementsAre("version"));
            // Status 1 also stops after the version check, but without the window; the other three
            // open it.
            EXPECT_EQ(Visible("popupServerClosed"), status != 1);
            if (status == 1) return;
            EXPECT_THAT(TextOf("popupServerClosed"), HasSubstr("Under Maintenance")) << "before any text has come";
            EXPECT_THAT(TextOf("popupServerClosed"), HasSubstr(Support::DeviceCode()));
            EXPECT_THAT(TextOf("popupServerClosed"), Not(HasSubstr(Files::DeviceId())))
                << "players share such pictures";
        });
}

TEST_F(Login, ABlockedAccountIsToldItsIdAndGetsNoFurther) {
    EarlierRunAsGuest();
    server->Fail("version", {.code = ResPacketBase::kAccountBlocked});
    Launch();
    EXPECT_THAT(TextOf("accountBlocked"), HasSubstr("Account Blocked"));
    EXPECT_GT(Player::UID, 0);
    // The version check is the only request of this start, so the id has to be known without a new
    // login.
    EXPECT_EQ(TextOf("progressText2"), "UID: " + std::to_string(Player::UID));
    EXPECT_THAT(TakeCalls(), ElementsAre("version"));
    Press("exitButton");
    EXPECT_TRUE(Loop::Quitting());
}

TEST_F(Login, AStoppedClientIsAskedToStartAgainAndCloses) {
    server->Fail("version", {.code = ResPacketBase::kClientStopped});
    Launch();
    EXPECT_THAT(TextOf("desc"), HasSubstr("Please start it again"));
    Press("retry");
    EXPECT_TRUE(Loop::Quitting());
}

TEST_F(Login, ALostAnswerAtEveryStepIsRetried) {
    const Paths steps = {"version", "spec_data", "spec_language", "auth/login", "data/getUserData"};
    PlayerPrefEx::setString("last_auth_platform", "guest");
    // All steps fail from the start, and FailAndRetry mends them one by one, so each mend uncovers
    // the next failure. The remembered guest needs no button, which leaves retry as the only
    // press.
    for (const std::string& step : steps) server->Fail(step, {.lose = true});
    Launch();
    for (const std::string& step : steps) FailAndRetry(step, {.lose = true}, "connection was closed");
    Press("retry");
    EXPECT_TRUE(InGame());
    EXPECT_FALSE(PopupNetWorkError::IsActive());
}

TEST_F(Login, AnAnswerThatMakesNoSenseIsAskedForAgain) {
    PlayerPrefEx::setString("last_auth_platform", "guest");
    Web::SetReachable(Reachability::None);
    Launch();
    EXPECT_THAT(TextOf("desc"), HasSubstr("Network Offline"));
    Web::SetReachable(Reachability::Carrier);
    // The return of the network does not close the window; the first FailAndRetry begins with a
    // press of its retry button.
    Settle();

    FailAndRetry("version", {.raw = "<html>Bad Gateway</html>"}, "Version::res is null!");
    FailAndRetry("version", {.raw = R"({"code": 200})"}, "Version::res is null!");
    FailAndRetry("version", {.raw = R"({"code": 500, "data": {}})"}, "error: Error Code => 500");
    FailAndRetry("spec_data", {.raw = "{}"}, "Invalid data");
    FailAndRetry("spec_data", {.raw = R"({"spec_data": {}})"}, "Invalid data");
    // A version stored beside refused tables would let the next start take them for current.
    EXPECT_FALSE(EncryptedPreferences().Has("SPEC_VERSION_KEY"));
    FailAndRetry("spec_language", {.raw = R"({"spec_localizing": []})"}, "Invalid data");
    FailAndRetry("spec_language", {.raw = R"({"spec_localizing": [{"key": "bare"}]})"}, "Invalid data");
    EXPECT_FALSE(EncryptedPreferences().Has("LANGAUGE_VERSION_KEY"));
    FailAndRetry("data/getUserData", {.code = 500}, "error: Error Code => 500");
    FailAndRetry("data/getUserData", {.raw = "nothing"}, "UserData::res is null!");
    FailAndRetry("data/getUserData", {.raw = R"({"code": 200})"}, "UserData::res is null!");
    Press("retry");
    EXPECT_TRUE(InGame());
}

TEST_F(Login, ARefusedSignInBringsTheButtonsBack) {
    const std::pair<Mishap, const char*> refusals[] = {
        {{.code = 500}, "Login Fail!"},
        {{.raw = "nothing"}, "Login Fail!"},
        {{.code = 50001}, "local_save_failed"},
        {{.raw = R"({"code": 200, "data": {"uid": 7}})"}, "There is no account to recover."},
    };
    Launch();
    for (const auto& [mishap, alert] : refusals) {
        server->Fail("auth/login", mishap);
        // From the second case on, this press also proves that the refusal before it brought the
        // buttons back.
        Press("guestButton");
        EXPECT_EQ(TextOf("alert"), alert);
    }
    // For a banned account no button returns, and neither the id nor the sign-in is kept.
    server->Fail("auth/login", {.raw = R"({"code": 200, "data": {"uid": 7, "isRecoveryAuth": 1, "isBanned": 1}})"});
    Press("guestButton");
    EXPECT_FALSE(Visible("guestButton") || InGame() || Player::UID != 0 || PlayerPrefEx::has("last_auth_platform"));
}

TEST_F(Login, TheRememberedSignInDecidesWhatIsSent) {
    // What is remembered, what the request must contain, and what is remembered afterwards. An
    // empty middle means that the title waits at its buttons; google is not accepted as a sign-in
    // and falls back to a guest with an empty id, though g-1 is stored.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"logout", "", "logout"},
        {"google", R"("auth_platform":"guest","auth_id":"")", "guest"},
        {"googlesign", R"("auth_platform":"googlesign","auth_id":"g-1")", "googlesign"},
    };
    for (const auto& [remembered, sent, afterwards] : cases)
        EarlierRun([&] {
            PlayerPrefEx::setString("last_auth_platform", remembered);
            PlayerPrefEx::setString("last_auth_id", "g-1");
            // The answer is held back so that the button is looked at while the login is still
            // open.
            server->Fail("auth/login", {.delay_ms = 700});
            Launch();
            EXPECT_EQ(Visible("guestButton"), !*sent);
            EXPECT_THAT(server->LastBody(), HasSubstr(sent));
            Settle();
            EXPECT_EQ(PlayerPrefEx::getString("last_auth_platform"), afterwards);
        });
}

TEST_F(Login, TheHiddenRecoveryAsksOnceMoreForTheLastAccount) {
    PlayerPrefEx::setString("last_auth_platform", "googlesign");
    PlayerPrefEx::setString("last_auth_id", "g-1");
    // This is the answer refused above with "There is no account to recover.", so the title goes
    // back to its buttons.
    server->Fail("auth/login", {.raw = R"({"code": 200, "data": {"uid": 7}})"});
    Launch();
    ASSERT_TRUE(Visible("guestButton"));
    EXPECT_FALSE(Visible("recoveryButton"));
    server->Mend("auth/login");
    root.Find("recoveryButton")->SetActive(true);
    Press("recoveryButton");
    EXPECT_THAT(PlayerPrefEx::getString("last_auth_platform"), "googlesign");
    EXPECT_TRUE(InGame());
}

TEST_F(Login, AProviderIsRememberedOnlyWhenItSucceeds) {
    const auto google = std::make_shared<TestProvider>();
    SignInProvider::Install(SignInPlatform::kGoogle, google);
    Launch();
    EXPECT_FALSE(Visible("facebookButton"));
    Press("googleButton");
    EXPECT_EQ(TextOf("alert"), "Login Fail!");
    EXPECT_FALSE(PlayerPrefEx::has("last_auth_platform"));

    google->account = {"g-1", "flick@example.org"};
    // The provider has succeeded but the game's server drops the request, so the sign-in is still
    // open and the loading overlay stays until the retry.
    server->Fail("auth/login", {.drop = true});
    Press("googleButton");
    EXPECT_TRUE(Visible("goLoading"));
    server->Mend("auth/login");
    Press("retry");  // it lies above the loading overlay
    EXPECT_TRUE(InGame());
    EXPECT_EQ(PlayerPrefEx::getString("last_auth_platform") + PlayerPrefEx::getString("last_auth_id"), "googlesigng-1");
    EXPECT_EQ(KZ::PlayerData::tempMail, "flick@example.org");
}

TEST_F(Login, TheIdOfAQuickSignInIsKeptUntilTheServiceDisownsIt) {
    using enum AppleLogin::CredentialState;
    struct Service : AppleLogin {
        std::optional<CredentialState> state;
        std::function<void()> revoke;
        void AskQuickly(Done done) override { done(Account{"a-1", ""}); }
        void AskCredentialState(const std::string&, StateAnswer answer) override { answer(state); }
        void WhenRevoked(std::function<void()> handler) override { revoke = std::move(handler); }
    } service;
    // Only a clear no from the service removes the id; no answer at all keeps it, as a valid state
    // does.
    const std::pair<std::optional<AppleLogin::CredentialState>, const char*> cases[] = {
        {Revoked, ""}, {NotFound, ""}, {std::nullopt, "a-1"}, {Authorized, "a-1"}};
    for (const auto& [state, kept] : cases) {
        // Each case stores a-1 anew, because the one before may have removed it.
        service.AttemptQuickLogin();
        service.state = state;
        service.InitializeLoginMenu();
        EXPECT_EQ(PlayerPrefEx::getString("AppleUserId"), kept);
    }
    // The last case kept the id, so the handler has something to remove.
    service.revoke();
    EXPECT_FALSE(PlayerPrefEx::has("AppleUserId"));
}

TEST(ServerOptions, AMissingOrUnreadableNumberLeavesTheValue) {
    ApplyServerOptions({"5", {}, "6", {}, "7", "8", "9", "10", "1"});
    EXPECT_TRUE(AppEventButton::eventEnabled);
    // 6x has a trailing letter and 99999999999 exceeds 32 bits, so 6 and 8 stay, as 7 does for the
    // empty text; -3 is a valid number and replaces 9. The event switch differs: a missing value
    // turns it off.
    ApplyServerOptions({{}, {}, "6x", {}, "", "99999999999", "-3", {}, {}});
    using Version = GameConfiguration::ClientVersion;
    EXPECT_THAT((std::vector{Utils::IOS_COUPON_INVISIBLE_VERSION, Utils::BEGINNER_RANK_VIEW, Version::AOS_MIN,
                             Version::AOS_MAX, Version::IOS_MIN, Version::IOS_MAX}),
                ElementsAre(5, 6, 7, 8, -3, 10));
    EXPECT_FALSE(AppEventButton::eventEnabled);
    // 8 equals the Android maximum, so no update is due; against the iOS maximum of 10 it would be
    // behind.
    EXPECT_EQ(Version::GetVersionCheckResult(8), Version::VersionCheckResult::None);
}
