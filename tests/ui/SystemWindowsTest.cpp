/*
 * Drives the windows around the game itself: exit, network errors, updates, language, review,
 * community and consent. A TestServer answers the requests, can be told to fail a path, and
 * records which paths were asked for. Pages the windows want to open are collected as addresses
 * instead. Most tests tap a button and then compare these records with what is visible, so records
 * have to be emptied between steps.
 */
#include "TestServer.h"
#include "WindowTest.h"
#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/GameHost.h"
#include "engine/scene/Resources.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/windows/PopupCopyData.h"
#include "ui/windows/PopupForceExit.h"
#include "ui/windows/PopupLanguage.h"
#include "ui/windows/PopupNetWorkError.h"
#include "ui/windows/PopupReview.h"
#include "ui/windows/PopupUpdate.h"

namespace {

using namespace Languages;
using Addresses = std::vector<std::string>;

class SystemWindowsTest : public WindowTest {
protected:
    // Every test starts with the error window and the network manager in place and the player
    // signed in, since requests and their failures rely on them.
    SystemWindowsTest() {
        Add("ui/NetWorkError");
        Make<NetworkManager>();
        server.SignIn();
    }

    // Empties the list while reading it, so each check sees just the addresses asked for since the
    // last one.
    static Addresses TakeAddresses() { return std::exchange(Resources::addressesAskedFor, {}); }

    TestServer server;
    const Addresses store{ServiceSettings::Get().storePage};
};

TEST_F(SystemWindowsTest, ExitQuitsOnlyOnceTheServerHasTheRecord) {
    Add("ui/GameFrame");
    Open(PopupType::Exit);
    // An error code, a dropped connection and an answer delayed by 20 seconds have to end alike:
    // the loading sign goes, a message appears and the game stays open.
    for (const Mishap& mishap : {Mishap{.code = 500}, Mishap{.drop = true}, Mishap{.delay_ms = 20'000}}) {
        server.Fail("data/setUserData", mishap);
        Tap("buttonExitGame");
        EXPECT_TRUE(Visible("goLoading"));
        Play("gone goLoading 20\nrun 0.3");
        EXPECT_EQ(TextOf("alert"), "exit_save_desc2");
        // The long wait shows that no late answer quits the game after the player was told that
        // saving failed.
        Run(10);
        EXPECT_FALSE(Loop::Quitting());
    }

    server.Mend("data/setUserData");
    // Discards the paths of the three failed attempts, so the check below sees the last tap alone.
    server.TakePaths();
    Tap("buttonExitGame");
    // Quitting does not come with the tap. It has to fall between 0.2 and 0.4 seconds later, after
    // the record was sent.
    Run(0.2);
    EXPECT_FALSE(Loop::Quitting());
    Run(0.2);
    EXPECT_TRUE(Loop::Quitting());
    EXPECT_EQ(server.TakePaths(), Paths{"data/setUserData"});
    EXPECT_GE(Player::GetLastServerTimestamp(), kStartDate);
}

TEST_F(SystemWindowsTest, ExitDoesNotSendARecordThatWasSyncedOrDeleted) {
    Add("ui/GameFrame");
    Open(PopupType::Exit);
    // With saving stopped there is nothing to wait for: the tap quits at once, and a second later
    // the server has still received no request.
    GameHost::stopSave = true;
    Tap("buttonExitGame");
    EXPECT_TRUE(Loop::Quitting());
    Run(1);
    EXPECT_EQ(server.TakePaths(), Paths());
}

TEST_F(SystemWindowsTest, RetrySendsTheFailedRequestAgainInPlaceOfTheCallback) {
    ActionArcadeSystem::Initialized = false;
    server.Fail("data/getUserData", {.drop = true});
    int answers = 0;
    NetRequestGetUserData::Request([&](const ResPacketGetUserData*) { answers++; });
    Settle();
    EXPECT_EQ(TextOf("errorTitle"), "Network Error");
    // Shows the error again with a callback while the failed request is still pending. Retry has
    // to send that request and leave the callback alone, which would fail the test.
    PopupNetWorkError::Show(PopupNetWorkError::kError, "again", [] { FAIL(); });

    server.Mend("data/getUserData");
    Tap("retry");
    Settle();
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(PopupNetWorkError::IsActive());
}

TEST_F(SystemWindowsTest, WithNothingPendingRetryCallsBackWhichMayFailAgain) {
    // The callback opens the window anew and so replaces itself while it runs. Its captured string
    // is long enough to live on the heap and is read afterwards, which needs the closure to stay
    // alive until it returns.
    PopupNetWorkError::Show(PopupNetWorkError::kError, "Invalid data", [message = std::string(40, 'x')] {
        PopupNetWorkError::Show(PopupNetWorkError::kOffline, "", nullptr);
        EXPECT_EQ(message.back(), 'x');
    });
    Settle();
    Tap("retry");
    Settle();
    EXPECT_FALSE(Visible("error"));
    // The offline view was given a null callback, so confirming it must simply close the window.
    Tap("offline/confirm");
    EXPECT_FALSE(PopupNetWorkError::IsActive());
}

TEST_F(SystemWindowsTest, ErrorsHaveTheirOwnWordsInThreeLanguages) {
    // The title depends on the message: "Invalid data" is a loading error, and the other messages
    // here are network errors. An empty message is replaced by PendingVerification at the end of
    // the description.
    const struct {
        int language;
        const char *message, *title, *end;
    } cases[] = {
        {kEnglish, "Invalid data", "Data Loading Error", "error: Invalid data"},
        {kJapanese, "Timeout", "Network Error", "error: Timeout"},
        {kKorean, "Invalid data", "데이터 로딩 에러", "error: Invalid data"},
        {kChineseTraditional, "", "網絡錯誤", "error: PendingVerification"},
    };
    for (const auto& each : cases) {
        UseLanguage(each.language);
        PopupNetWorkError::Show(PopupNetWorkError::kError, each.message, nullptr);
        Settle();
        EXPECT_EQ(TextOf("errorTitle"), each.title);
        EXPECT_TRUE(TextOf("desc").ends_with(each.end)) << TextOf("desc");
    }
}

TEST_F(SystemWindowsTest, OnlyAnOfferedUpdateCanBePutOff) {
    auto* prompt = Show("ui/Update")->Get<PopupUpdate>();
    int continued = 0;
    // False means the update is forced: "later" is missing and the window stays after the store
    // was opened.
    prompt->Init(false, [&] { continued++; });
    Settle();
    Tap("update");
    EXPECT_EQ(TakeAddresses(), store);
    EXPECT_TRUE(Visible("forced") && !Visible("later"));

    prompt->Init(true, [&] { continued++; });
    Frame();
    Tap("later");
    // Exactly one call shows that the forced prompt did not continue the game and that the second
    // Init replaced the first.
    EXPECT_EQ(continued, 1);
    EXPECT_FALSE(Visible("Update"));
}

TEST_F(SystemWindowsTest, TheForcedExitLeadsToTheStoreAndStays) {
    Show("ui/ForceExit")->Get<PopupForceExit>()->Open();
    Settle();
    Tap("buttonConfirm");
    EXPECT_EQ(TakeAddresses(), store);
    // The tap leads to the store but gives no way back into the game.
    EXPECT_TRUE(Visible("ForceExit"));
}

TEST_F(SystemWindowsTest, TheCopyPanelShowsItsTextAndLeadsToTheStore) {
    auto* panel = Show("ui/CopyData")->Get<PopupCopyData>();
    panel->SetText("AB12");
    panel->Open();
    Settle();
    EXPECT_EQ(TextOf("syncText"), "AB12");
    Tap("buttonDownload");
    EXPECT_EQ(TakeAddresses(), store);
    Tap("close");
    EXPECT_FALSE(Visible("CopyData"));
}

TEST_F(SystemWindowsTest, AChosenLanguageIsStoredAndShownAtOnce) {
    UseLanguage(kEnglish);
    Show("ui/Language")->Get<PopupLanguage>()->Open();
    Settle();
    EXPECT_EQ(TextOf("languageButtons", 2), "Deutsch");
    Tap("languageButtons", 2);
    EXPECT_EQ(PlayerPrefEx::getInt("lang"), kGerman);
    // The open window has to change its own words and highlight without being closed first.
    EXPECT_EQ(TextOf("Language/title"), "Sprache");
    EXPECT_EQ(Find("languageButtons", 2).Get<Button>()->style, "primary");
    EXPECT_NE(Find("languageButtons", 1).Get<Button>()->style, "primary");
    Tap("close");
    EXPECT_FALSE(Visible("Language"));
}

TEST_F(SystemWindowsTest, AReviewIsAskedForOnceAlsoWhenTheBackKeyIsTheAnswer) {
    Open(PopupType::PopupReview);
    // Closing by the back key counts as having been shown. It leaves no report, or the exact lists
    // in the loop below would not match.
    PopupManager::TopPopupClose();
    EXPECT_TRUE(PopupReview::WasShown() && !PopupManager::IsAnyOpened());
    for (const char* answer : {"decline", "accept"}) {
        const bool accepts = answer == std::string_view("accept");
        Open(PopupType::PopupReview);
        Tap(answer);
        EXPECT_FALSE(PopupManager::IsAnyOpened());
        // Declining asks for no page, accepting asks for the store, and both are reported.
        EXPECT_EQ(TakeAddresses(), accepts ? store : Addresses());
        EXPECT_EQ(TakeReports("REVIEW_POPUP"), std::vector<std::string>{accepts ? "true" : "false"});
    }
}

TEST_F(SystemWindowsTest, TheCommunityPaysOnce) {
    Add("ui/GameFrame");
    Player::SetCurrency(CurrencyType::GEM, 0);
    // The first visit pays 300 gems and opens the reward window. The second still closes on Join
    // but adds nothing, and after both visits the community page was asked for once.
    for (int visit = 0; visit < 2; visit++) {
        Open(PopupType::PopupDiscord);
        EXPECT_EQ(TextOf("txtDiscordgemCnt"), "300");
        Tap("join");
        EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupDiscord));
        EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), 300u);
        EXPECT_EQ(PopupManager::IsOpened(PopupType::PopupReward), visit == 0);
        PopupManager::CloseAll();
    }
    EXPECT_EQ(TakeAddresses(), Addresses{ServiceSettings::Get().community});
}

TEST_F(SystemWindowsTest, ConsentTakesAFreshTickAndCannotBeDismissed) {
    // The window has to take taps although a blocker lies on a canvas of order 600.
    ShowXml("<canvas order='600'><blocker/></canvas>");
    for (int opening = 0; opening < 2; opening++) {
        // Takes the consent back so the window can be asked again. The second round shows that the
        // tick of the first was not kept.
        Record().profile.isAgreePrivacy = 0;
        const PopupModel& window = Open(PopupType::PrivacyAgreement);
        TapBehindWindows();
        // Clicks the button directly, without going through the pointer, so confirming without the
        // tick has to be refused by the button or window itself.
        Find("confirm").Get<Button>()->Click();
        EXPECT_TRUE(window.IsOpened() && !Record().profile.isAgreePrivacy);

        Tap("webLink");
        EXPECT_TRUE(TakeAddresses().at(0).ends_with("/tos-n-pp?start=pp"));
        Tap("agreement");
        Tap("confirm");
        EXPECT_TRUE(!window.IsOpened() && Record().profile.isAgreePrivacy);
    }
}

TEST_F(SystemWindowsTest, TheTermsComeInThreeLanguagesAndScrollToTheirEnd) {
    // German has no terms of its own here and gets the English ones.
    const std::pair<int, const char*> cases[] = {
        {kKorean, "이용 약관"}, {kJapanese, "利用規約"}, {kGerman, "Terms of play"}};
    for (const auto& [language, heading] : cases) {
        PopupManager::CloseAll();
        UseLanguage(language);
        Open(PopupType::PrivacyAgreement);
        EXPECT_EQ(TextOf("line"), heading);
        Find("terms").Get<RecyclingList>()->SetPosition({0, 0});
        // The list fills its cells for the new position during a frame, so the cells read below
        // are those at the end of the text.
        Frame();
    }
    const std::vector<Node*> cells = Find("terms").Get<RecyclingList>()->Cells();
    EXPECT_TRUE(std::ranges::any_of(cells, [](Node* cell) { return cell->Get<Text>()->text.ends_with("account."); }));
    // Each paragraph must fit its cell, with one unit allowed for rounding, or its last line would
    // be cut off.
    for (const Node* cell : cells) EXPECT_GE(cell->Size().y + 1, cell->Get<Text>()->Preferred().y);
}

}  // namespace
