/*
 * Runs the account part of the settings: linking a sign-in, logging out, and moving a game by a
 * sync key. A sign-in goes from the button to the provider, from there to the server, and ends
 * with the sign-in remembered or with the panel for one that is taken. Sync keys are requested
 * after a save to the server, and a completed sync leads only to quitting the game.
 */
#include "settings/AccountSection.h"

#include <algorithm>

#include "analytics/AppEventManager.h"
#include "core/PlayerName.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "net/login/SignInProvider.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/Succeeded.h"
#include "settings/PopupDataSync.h"
#include "settings/ServerFirst.h"
#include "settings/SettingsButtons.h"
#include "settings/model/AccountRules.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/windows/PopupCopyData.h"

COMPONENT(AccountSection)

namespace {

// The first limit covers the provider's sign-in, the second the server's answer after it.
constexpr double kSignInLimit = 8, kAnswerLimit = 7;  // real seconds
constexpr double kSecondPress = 1.5;                  // seconds of game time
constexpr int32_t kHasAnAccount = 1, kPasted = 2;     // of `isAuthLinked`

}  // namespace

void AccountSection::Created() {
    // `platforms` needs an entry for each button, or `at` throws when the extra button is
    // refreshed or pressed.
    for (size_t i = 0; i < loginButtons.size(); i++)
        loginButtons[i]->onClick += [this, i] { OnClickLogin(platforms.at(i)); };
    buttonLogOut->onClick += [this] { LogOut("logout"); };
    buttonSwitchAccount->onClick += [this] { LogOut("logout_account"); };
    buttonKeepAccount->onClick += [this] { RefreshAccountUI(); };
    buttonGetSyncKey->onClick += [this] { OnClickGetSyncKey(); };
    buttonSync->onClick += [this] { popupDataSync->Open(); };
    buttonRestart->onClick += Loop::Quit;
    popupDataSync->OnSyncComplete.Add(this, [this](bool result) { OpenSyncCompletePopup(result); });
}

void AccountSection::RefreshAccountUI() {
    for (size_t i = 0; i < loginButtons.size(); i++)
        loginButtons[i]->node->SetActive(SignInProvider::IsAvailable(platforms.at(i)));
    // One available platform is enough for the text that invites to link.
    const bool canLink = std::ranges::any_of(platforms, SignInProvider::IsAvailable);
    Localize(linkText, canLink ? "settings_link" : "settings_no_link");
    ShowPanel(AccountRules::IsGuest() ? kGuest : kLinked);
}

void AccountSection::ShowPanel(Panel panel) {
    // The nodes have to stand in the order of the enum, since the position alone decides which one
    // is shown.
    for (size_t i = 0; i < goAccountRoot.size(); i++) goAccountRoot[i]->SetActive(i == panel);
}

void AccountSection::OnClickLogin(const std::string& platform) {
    LogSettingsButton("login_" + platform);
    CommonLoading::SetActive(true, kSignInLimit);
    SignInProvider::SignIn(platform, this, std::bind_front(&AccountSection::LoginCallBack, this));
}

void AccountSection::LoginCallBack(bool result, const std::string& platform, const std::string& id) {
    // Success keeps the loading screen up with a new limit, because the server still has to
    // answer; failure takes it down.
    CommonLoading::SetActive(result, kAnswerLimit);
    if (!result) return GameUIManager::ShowAlert("Login Fail!");
    // The lambda copies `platform` and `id`, since the references may no longer hold when the
    // answer arrives.
    NetRequestLinkedPlatform::Request(
        {this, [=, this](const ResPacketLinkedPlatform* res) { OnHandleCachingLogin(res, platform, id); }}, platform,
        id, authPaste, PlayerDataManager::UID);
}

void AccountSection::OnHandleCachingLogin(const ResPacketLinkedPlatform* res, const std::string& platform,
                                          const std::string& id) {
    if (!Succeeded(res)) return;
    CommonLoading::SetActive(false);
    if (res->data->isAuthLinked == kHasAnAccount) {
        const AccountInfoData owner = res->data->accountInfo.value_or(AccountInfoData());
        accountCheckNick->text = Utils::ShownName(owner.nickname);
        accountCheckLevel->text = Format("Lv.{0}", owner.level);
        // Another player's sign-in stops here, before anything is remembered, and the panel offers
        // to log out or to keep the current account. If the owner is this same player, it goes on
        // like a new link.
        if (owner.uid != PlayerDataManager::UID) return ShowPanel(kTaken);
    } else {
        GameUIManager::ShowAlert("logout_desc2");
    }
    // Remembered before the refresh, which asks AccountRules whether the player is still a guest
    // in order to choose the panel.
    AccountRules::RememberSignIn(platform, id);
    RefreshAccountUI();
    if (res->data->isAuthLinked == kPasted) AppEventManager::LinkedPlatformPaste();
}

// The first press only warns and arms the step; a second one before it lapses logs out and quits.
// Presses at 0 and 1.2 seconds log out, presses at 0 and 2 seconds warn twice. Both log-out
// buttons share the step, so one can confirm the other.
void AccountSection::LogOut(const std::string& button) {
    LogSettingsButton(button);
    if (logoutStep) {
        AccountRules::LogOut();
        return Loop::Quit();
    }
    GameUIManager::ShowAlert("logout_desc");
    logoutStep = true;
    After(kSecondPress, [this] { logoutStep = false; }).For(this);
}

// The key stands for the server's copy.
void AccountSection::OnClickGetSyncKey() {
    const auto showKey = [this](const ResPacketGetUserSyncData* res) {
        CommonLoading::SetActive(false);
        if (!Succeeded(res)) return GameUIManager::ShowAlert(TextKey::kDidNotWork);
        popupCopyData->SetText(res->data->sync_key);
        popupCopyData->Open();
    };
    // The key is requested only after the save, so that it stands for the current progress and not
    // for an older copy. `showKey` is copied into the callback because this function has returned
    // by then.
    AfterServerSave(this, [this, showKey] { NetRequestGetUserSyncData::Request({this, showKey}); });
}

void AccountSection::OpenSyncCompletePopup(bool result) {
    popupDataSync->Close();
    // A failed sync changes nothing here, and the game goes on.
    if (!result) return GameUIManager::ShowAlert("ui_failed_to_sync");
    AccountRules::ForgetSynced();
    // The settings may have been closed while the answer was on its way. They have to be open
    // again, because the last line hangs quitting on their closing.
    if (!PopupManager::IsOpened(PopupType::Settings)) PopupManager::Open(PopupType::Settings);  // a slow answer
    TimeScale::Hold(this);
    popupSyncComplete->SetActive(true);
    // Runs on real time because the game's time is held.
    PopIn(popupSyncCompleteRect, 0.15).Real();
    PopupManager::GetPopup(PopupType::Settings)->OnPopupClosed.Add(this, Loop::Quit);  // nothing is saved any more
}
