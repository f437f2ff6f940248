/*
 * Drives the settings window with short scripts of taps, typing and waiting, then checks the toast
 * that appears, the stored preferences and the calls that reached the test server. Each test
 * begins signed in as a guest with the window open and the list of calls emptied. Fail makes a
 * path misbehave until Mend, so one test can lead the same window through refusal, silence and
 * success. The last tests leave the window aside and check when the screen saver starts and what
 * ends it.
 */
#include "TestServer.h"
#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/GameHost.h"
#include "data/LastSignIn.h"
#include "data/WordFilter.h"
#include "data/ZTSound.h"
#include "data/player/LocalRecord.h"
#include "engine/base/Codecs.h"
#include "engine/drawing/Render.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "engine/script/Probe.h"
#include "net/login/SignInProvider.h"
#include "net/protocol/NetworkManager.h"
#include "settings/model/AccountRules.h"
#include "ui/FrameTest.h"
#include "ui/windows/SafeMode.h"

namespace {

using testing::HasSubstr;
using testing::Not;

class SettingsTest : public FrameTest {
protected:
    SettingsTest() {
        Make<NetworkManager>();
        server.SignIn();
        AccountRules::RememberSignIn("guest", "");
        Open(PopupType::Settings);
        // Taking the paths also empties the list, so a test that compares it sees only its own
        // calls.
        server.TakePaths();
    }

    // Waits until the loading sign is gone, for which the script allows 20, so that the toast read
    // afterwards belongs to the finished call.
    std::string AlertAfter(const std::string& script) {
        Play(script + "\nrun 0.5\ngone goLoading 20");
        return NewToast();
    }

    TestServer server;
};

TEST_F(SettingsTest, OptionsTakeEffectAtOnceAndAreKept) {
    Play("tap tabSound\nrun 0.5\ntap toggles 1\ntap bgmVolume\ntap tabAuto\nrun 0.5\ntap weaponTab2");
    Play("tap skillSlots 3\ntap buttonSwap\nrun 0.1\ntap close\nrun 10");
    // After the restart the values can only come from what was stored.
    Restart();
    EXPECT_FALSE(Player::GetOption().camShake);
    EXPECT_TRUE(Player::GetOption().weatherFX);
    EXPECT_NEAR(Player::GetOption().bgm, 0.5, 0.05);
    // The fallback is 1, so a 0 proves that the switch was really written and isn't merely
    // missing.
    EXPECT_EQ(PlayerPrefEx::getInt("AUTO_SKILL_TOGGLE7", 1), 0);
    EXPECT_EQ(PlayerPrefEx::getInt("AUTO_SWAP_TOGGLE_2", 1), 0);
}

TEST_F(SettingsTest, AnotherLanguageReachesEveryLine) {
    // Joins the text of every visible node. A line that missed the change of language would still
    // be English and differ from the window opened afresh in German.
    const auto lines = [] {
        std::string all;
        for (const Node* node : Probe::Visible()) all += Probe::OwnText(*node) + '\n';
        return all;
    };
    UseLanguage(Languages::kEnglish);
    Play("close\nopen Settings\nrun 1");
    UseLanguage(Languages::kGerman);
    Run(1);
    const std::string changed = lines();
    Play("close\nopen Settings\nrun 1");
    EXPECT_EQ(changed, lines());
}

TEST_F(SettingsTest, ASaveByHandGoesOutOnceInFiveSeconds) {
    EXPECT_EQ(AlertAfter("tap buttonSave"), "popup_settings_save_succ");
    // The second press falls within the five seconds and is turned down on the device, so the list
    // below holds one call and not two.
    EXPECT_EQ(AlertAfter("tap buttonSave"), "popup_settings_save_delay");
    EXPECT_EQ(server.TakePaths(), Paths{"data/setUserData"});
    // Once the pause is over the save goes out again, which the server's failure makes visible.
    server.Fail("data/setUserData", {.code = 500});
    EXPECT_EQ(AlertAfter("run 5\ntap buttonSave"), "popup_settings_save_error");
}

TEST_F(SettingsTest, NicknamesAreCutAndRefusedBeforeTheServerIsAsked) {
    EXPECT_EQ(AccountRules::CutNickname("abcdefghijklm"), "abcdefghijkl");
    // Thirteen syllables are cut to twelve just like thirteen letters, so the limit doesn't count
    // bytes; each syllable takes three in UTF-8.
    EXPECT_EQ(AccountRules::CutNickname("가나다라마바사아자차카타파"), "가나다라마바사아자차카타");
    // Eleven letters and the emoji are 12 characters but 13 units in UTF-16. The emoji must go as
    // a whole, never leaving half of itself behind.
    EXPECT_EQ(AccountRules::CutNickname("abcdefghijk🦊"), "abcdefghijk");
    Player::SetNickname("Flick");
    // An empty refusal means the name may be used. The others are an empty name, the name already
    // worn, a forbidden word in other capitals and one letter too many.
    const std::pair<const char*, const char*> cases[] = {{"", "local_365"},
                                                         {"Flick", "local_365"},
                                                         {"aRUDEfox", "local_365"},
                                                         {"abcdefghijklm", "local_372"},
                                                         {"Fox", ""}};
    for (const auto& [name, refusal] : cases)
        EXPECT_EQ(AccountRules::NicknameRefusal(name, WordFilter("rude")), refusal);
}

TEST_F(SettingsTest, ANicknameThatTheServerFailedToStoreCanBeTriedAgain) {
    Play("tap buttonProfile\nrun 0.5\ntype inputField Tallow");
    // A refusal by the server and a lost answer must end alike: the same toast, the old name kept,
    // and the window ready for another press.
    for (const Mishap& mishap : {Mishap{.code = 500}, Mishap{.drop = true}}) {
        server.Fail("data/setUserNickname", mishap);
        EXPECT_EQ(AlertAfter("tap buttonSetName"), "local_367");
        EXPECT_NE(Player::NickName, "Tallow");
    }
    // Storing is still set to fail here, so the different toast shows that the server is asked
    // about the name before it is asked to store it.
    server.Fail("data/existUserNickname", {.raw = R"({"code":200,"data":{"exist":true}})"});
    EXPECT_EQ(AlertAfter("tap buttonSetName"), "local_371");
    server.Mend("data/existUserNickname");
    server.Mend("data/setUserNickname");
    EXPECT_EQ(AlertAfter("tap buttonSetName"), "local_366");
    EXPECT_EQ(TextOf("Settings/nameText"), "Tallow");
}

TEST_F(SettingsTest, ARefusedSyncKeyLetsSavesGoOnAndALostAnswerDoesNot) {
    // Opens the dialog and confirms a key that the server refuses.
    const std::string sync = "tap buttonSync\nrun 0.5\ntype inputField wrong\ntap buttonConfirmSync";
    EXPECT_EQ(AlertAfter(sync), "sync_failed");
    EXPECT_FALSE(NetworkManager::IsStopNetwork);
    // The save goes out before the sync, so its failure ends the attempt early and nothing needs
    // to be stopped.
    server.Fail("data/setUserData", {.drop = true});
    EXPECT_EQ(AlertAfter(sync), "popup_settings_save_error") << "a server out of reach is not asked to sync";
    EXPECT_FALSE(NetworkManager::IsStopNetwork);
    server.Mend("data/setUserData");
    server.Fail("data/setUserSyncData", {.drop = true});
    // The dialog is still open, so one tap is enough. With the answer lost, the game can't tell
    // whether the server carried out the sync, and further traffic stops.
    EXPECT_EQ(AlertAfter("tap buttonConfirmSync"), "ui_sync_failed_2");
    EXPECT_TRUE(NetworkManager::IsStopNetwork);
    EXPECT_FALSE(GameHost::stopSave);
}

TEST_F(SettingsTest, OnlyTheOwnIdDeletesTheAccount) {
    // Leaves a record on the device, so that its absence later means it was deleted.
    Player::Save();
    const std::string ask = "tap buttonDeleteAccount\nrun 0.5\ntap buttonOpenInputRect\nrun 0.5\n";
    const auto confirm = [](const std::string& id) { return "type uidInputField " + id + "\ntap buttonDeleteAccount"; };
    // Three wrong entries get three different alerts: nothing, something that isn't a number, and
    // the number of somebody else.
    EXPECT_EQ(AlertAfter(ask + "tap buttonDeleteAccount"), "ui_alert_check_inputfield_before_configure");
    EXPECT_EQ(AlertAfter(confirm("12x")), "ui_alert_failed_to_delete_account");
    EXPECT_EQ(AlertAfter(confirm(std::to_string(Player::UID + 1))), "ui_alert_failed_to_delete_user");
    EXPECT_TRUE(LocalRecord::Own());

    // The zeros in front don't change the number, so the id is compared by value and not as text.
    Play(ask + confirm("00" + std::to_string(Player::UID)) + "\nrun 0.5");
    // A save after the deletion must not bring the record back.
    Player::Save();
    EXPECT_FALSE(LocalRecord::Own()) << "also for a player who never confirms";
    EXPECT_FALSE(PlayerPrefEx::has(LastSignIn::kPlatformKey));
    Tap("buttonConfirmResult");
    EXPECT_TRUE(Loop::Quitting());
}

TEST_F(SettingsTest, ALinkedSignInIsRememberedKeptFromSupportAndLeftByTwoPresses) {
    EXPECT_FALSE(Visible("loginButtons")) << "no service is there";
    // Answers at once with whatever the test has put into the account; an empty one plays a failed
    // sign-in. The test keeps its own pointer, so it can change the outcome after the provider is
    // installed.
    struct Provider : SignInProvider {
        bool Available() const override { return true; }
        void Ask(Done done) override { done(account); }
        std::optional<Account> account;
    };
    const auto google = std::make_shared<Provider>();
    SignInProvider::Install(SignInPlatform::kGoogle, google);
    // The window was opened before the provider existed, so it is closed and opened again to show
    // the buttons.
    Play("tap close\nrun 0.5");
    Open(PopupType::Settings);
    EXPECT_EQ(AlertAfter("tap loginButtons"), "Login Fail!");
    google->account = {"secret-id", ""};
    EXPECT_EQ(AlertAfter("tap loginButtons"), "logout_desc2");
    EXPECT_EQ(PlayerPrefEx::getString(LastSignIn::kIdKey), "secret-id");

    Play("tap buttonPortal\ntap buttonMail");
    const std::string portal = Resources::addressesAskedFor.at(0);
    // Skips the five characters of "data=" and decodes the rest, because a secret would not be
    // recognisable in Base64.
    const std::string told = Codecs::FromBase64(portal.substr(portal.find("data=") + 5)).value();
    EXPECT_THAT(told, HasSubstr("\"userId\":" + std::to_string(Player::UID)));
    for (const std::string& secret : {std::string("secret-id"), Files::DeviceId()})
        EXPECT_THAT(told + Resources::addressesAskedFor.at(1), Not(HasSubstr(secret)));

    // Two seconds between presses are too long, so the second counts as a first one again. The
    // third follows after one second and quits.
    Play("tap buttonLogOut\nrun 2\ntap buttonLogOut\nrun 1");
    EXPECT_FALSE(Loop::Quitting());
    Tap("buttonLogOut");
    EXPECT_TRUE(Loop::Quitting());
    // The platform stays behind as a mark of the logout, while the id is erased.
    EXPECT_EQ(PlayerPrefEx::getString(LastSignIn::kPlatformKey), "logout");
    EXPECT_FALSE(PlayerPrefEx::has(LastSignIn::kIdKey));
}

TEST_F(SettingsTest, TheSaverStartsAfterAnIdleMinuteAndEndsByALongSwipe) {
    SafeMode::startsWhenDriven = true;
    Node* sound = Make<ZTSound>()->node;
    Add("ui/SafeMode");
    Wait(50);
    // This tap starts the idle minute anew: 109 seconds have passed by the first check but only 59
    // without a touch, and two more complete the minute.
    Tap("tabSound");
    Wait(59);
    EXPECT_FALSE(SafeMode::safeMode);
    Run(2);
    EXPECT_TRUE(SafeMode::safeMode && Render::cover && !sound->Active());
    SafeMode::SetDie();
    Run(1.1);
    EXPECT_EQ(TextOf("txtStageStage"), "safe_mode_delay_in_battle");

    // Two swipes over half the screen neither suffice nor add up; one over 61 percent ends the
    // saver. The check at the top of each round also shows that the cover, lifted during a swipe,
    // returns after a short one.
    for (const double share : {0.5, 0.5, 0.61}) {
        EXPECT_TRUE(SafeMode::safeMode && Render::cover);
        Input::Press({10, 300});
        Frame();
        Input::Move({10 + share * Screen::Pixels().x, 300});
        Frame();
        EXPECT_FALSE(Render::cover);
        Input::Release();
        Run(0.1);
    }
    EXPECT_TRUE(!SafeMode::safeMode && !Render::cover && sound->Active());
}

TEST_F(SettingsTest, TheSaverEndsAlsoByEscapeEnterOrAHeldTouch) {
    Add("ui/SafeMode");
    // The held touch comes last because it is released only after the loop and would otherwise
    // still be down in the next round.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"Escape", Input::Back},
        {"Enter", [] { Input::Key("Return", true); }},
        {"a held touch",
         [] {
             Input::Press({640, 300});
         }},
    };
    for (const auto& [name, use] : ways) {
        // Starts the saver directly, without the idle minute.
        SafeMode::OnSafeModeTouch(true);
        Run(0.5);
        EXPECT_TRUE(SafeMode::safeMode) << name;
        use();
        Run(1.1);
        EXPECT_FALSE(SafeMode::safeMode) << name;
    }
    Input::Release();
}

}  // namespace
