/*
 * Leads from a button or a remembered sign-in to a login request, and from its answer to the
 * signed-in account. A guest goes straight to SendLogin, while a provider first delivers an id to
 * LoginCallBack. SendLogin lets one request out at a time through processLock, which OnHandleLogin
 * releases. Success ends in BecomeSignedIn, and the flag set there lets the login system go on;
 * most failures bring back the buttons with an alert.
 */
#include "net/login/LoginView.h"

#include <algorithm>

#include "analytics/ZTNetwork.h"
#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/LastSignIn.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "net/login/SignInProvider.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/Succeeded.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/frame/AlertText.h"
#include "ui/frame/CommonLoading.h"
#include "ui/windows/PopupForceExit.h"

COMPONENT(LoginView)

using namespace SignInPlatform;

void LoginView::Created() {
    guestButton->onClick += [this] { SendLogin(kGuest, ""); };
    for (const auto& [button, platform] :
         {std::pair(googleButton, kGoogle), {appleButton, kApple}, {facebookButton, kFacebook}}) {
        button->node->SetActive(SignInProvider::IsAvailable(platform));
        // The handler keeps its own copy of the platform, as the list of pairs lasts only as long
        // as the loop.
        button->onClick += [this, platform = platform] { OnClickLogin(platform); };
    }
    recoveryButton->onClick += [this] { CachingLogin(); };
    buttonExit->onClick += Loop::Quit;
    PlayerDataManager::OnUpdateUID.Add(this,
                                       [this] { progressText2->text = Format("UID: {0}", PlayerDataManager::UID); });
    ShowLoadingBar();
}

void LoginView::OnFirstLoadFinished() {
    const std::string platform = PlayerPrefEx::getString(LastSignIn::kPlatformKey);
    // With no earlier sign-in, or after a logout, the player has to choose; otherwise the last
    // sign-in is repeated.
    platform.empty() || platform == LastSignIn::kLoggedOut ? ShowButtons() : CachingLogin();
}

void LoginView::OpenPopupForceExit() { popupForceExit->Open(); }

void LoginView::CachingLogin() {
    const std::string platform = PlayerPrefEx::getString(LastSignIn::kPlatformKey);
    if (LastSignIn::IsGuest(platform)) SendLogin(kGuest, "");
    else SendLogin(platform, PlayerPrefEx::getString(LastSignIn::kIdKey));
}

void LoginView::OnClickLogin(const std::string& platform) {
    SignInProvider::SignIn(platform, this, std::bind_front(&LoginView::LoginCallBack, this));
}

void LoginView::LoginCallBack(bool result, const std::string& platform, const std::string& id) {
    // The buttons stay while a provider works, so another sign-in may have overtaken this one.
    if (processLock || ZTNetwork::authFinished) return;
    if (!result) return Fail("Login Fail!");
    CommonLoading::SetActive(true);
    // Stored before the server answers, so the recovery button can repeat this sign-in if the
    // request fails.
    PlayerPrefEx::setString(LastSignIn::kPlatformKey, platform);
    PlayerPrefEx::setString(LastSignIn::kIdKey, id);
    SendLogin(platform, id);
}

void LoginView::SendLogin(const std::string& platform, const std::string& id) {
    // Tests and sets the lock in one step: while a request is out, a second press does nothing.
    if (std::exchange(processLock, true)) return;
    ShowLoadingBar();
    const auto answered = [this, platform, id](const ResPacketLogin* res) { OnHandleLogin(res, platform, id); };
    NetRequestLogin::Request({this, answered}, platform, id);
}

void LoginView::OnHandleLogin(const ResPacketLogin* res, const std::string& platform, const std::string& id) {
    constexpr int32_t kNotStored = 50001;  // the game's own server keeps its accounts on this device
    CommonLoading::SetActive(false);
    // Released ahead of all the returns below, or a failed login would leave the buttons without
    // effect.
    processLock = false;
    if (!Succeeded(res)) return Fail(res && res->code == kNotStored ? "local_save_failed" : "Login Fail!");
    if (!res->data->isRecoveryAuth) return Fail("There is no account to recover.");
    if (res->data->isNew == 1) ActionArcadeSystem::IsNewUser = true;
    // A banned account gets no token, and authFinished is not set here, so this answer does not
    // carry the login on to the save.
    if (res->data->isBanned == 1) return;
    // A guest skips LoginCallBack, so the platform is stored here, and only after success.
    if (platform == kGuest) PlayerPrefEx::setString(LastSignIn::kPlatformKey, kGuest);
    LocalRecord::SignedInWith(platform, id);
    BecomeSignedIn(*res->data);
}

void LoginView::BecomeSignedIn(const ResPacketLoginData& account) {
    NetworkManager::SetToken(account.token);
    PlayerDataManager::SetUID(account.uid);
    PlayerDataManager::SetNickname(account.nickname);
    PlayerDataManager::IsFirst = account.isNew;
    Timer::Start(Utils::ConvertFromUnixTimestamp(account.time));
    PlayerDataManager::signUpDate = Utils::ConvertFromUnixTimestamp(account.created);
    // Stays last: StartAuth polls this flag and then requests the player's data, which needs the
    // token set above.
    ZTNetwork::authFinished = true;
}

void LoginView::Fail(const char* alertKey) {
    alert->ShowAlert(alertKey);
    ShowButtons();
}

// Music only for those who stay: a returning player may have turned it off, and the record that says so comes later.
void LoginView::ShowButtons() {
    progressUIRoot->SetActive(false);
    buttonRoot->SetActive(true);
    if (!music->Playing()) music->Play();
}

void LoginView::ShowLoadingBar() {
    buttonRoot->SetActive(false);
    progressUIRoot->SetActive(true);
}

void LoginView::UpdateLoadingBar() {
    const double steps = double(ActionArcadeSystem::listStepProgress.size());
    // Capped at 1, because steps that are tried again report again. With half of PROGRESS_AMOUNT
    // in the list the share is 0.5.
    const double share = std::min(steps / ActionArcadeSystem::PROGRESS_AMOUNT, 1.0);
    progressBar->SetValue(share);
    progressText->text = NumberText(share, "P0");
}
