/*
 * Leads the player through deleting the account in one window, of whose three panels Show lets at
 * most one be seen. Opening asks the server for the account, and the main panel appears once the
 * answer has filled it. The number typed later goes out with the delete request. After a success
 * the device's memory of the account is wiped and closing the window ends the program, while a
 * failed request closes the window with an alert.
 */
#include "settings/PopupDeleteAccount.h"

#include <array>
#include <charconv>

#include "core/PlayerName.h"
#include "data/Localize.h"
#include "engine/base/Text.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/Succeeded.h"
#include "settings/model/AccountRules.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupDeleteAccount)

void PopupDeleteAccount::Created() {
    buttonOpenInputRect->onClick += [this] { Show(deleteInputRect); };
    buttonCloseInputRect->onClick += [this] { Show(mainRect); };
    buttonDeleteAccount->onClick += [this] { OnClickDeleteAccount(); };
    for (Button* button : {buttonClosePopup, buttonConfirmResult}) button->onClick += [this] { Close(); };
}

void PopupDeleteAccount::OnOpened() {
    Show(nullptr);
    uidInputField->text.clear();
    CommonLoading::CoverRequest();
    NetRequestConfigureUserData::Request({this, std::bind_front(&PopupDeleteAccount::HandleInformation, this)});
}

void PopupDeleteAccount::OnClosed() {
    PopupModel::OnClosed();
    if (!deleted) return;
    AccountRules::ForgetDeleted();  // again: closing windows may have stored preferences
    Loop::Quit();
}

void PopupDeleteAccount::Show(Node* panel) {
    for (Node* each : {mainRect, deleteInputRect, deleteCompletedRect}) each->SetActive(each == panel);
    if (panel) PopIn(panel, 0.1).Real();
}

void PopupDeleteAccount::GiveUp(std::string_view alert) {
    GameUIManager::ShowAlert(alert);
    Close();
}

void PopupDeleteAccount::HandleInformation(const ResPacketConfigureUserData* res) {
    CommonLoading::SetActive(false);
    if (!Succeeded(res)) return GiveUp("ui_alert_failed_to_configure_user");
    const PlatformInformation& account = *res->data;
    // The order must match platformInfoIcons, as flag and icon are paired by index alone. With
    // fewer than five icons in the scene, at() throws.
    const std::array linked{account.facebook, account.google, account.apple, account.onestore, account.guest};
    for (size_t i = 0; i < linked.size(); i++) platformInfoIcons.at(i)->SetActive(linked[i]);
    nicknameText->text = Utils::ShownName(account.nickname);
    // Level 0 counts as unknown and shows a text in place of a number.
    levelText->text = account.level ? Format("Lv.{0}", account.level) : ToLocalizedString("failed_to_get_level_info");
    uidText->text = Format("UID:{0}", account.uid);
    Show(mainRect);
}

void PopupDeleteAccount::OnClickDeleteAccount() {
    const std::string_view typed = Trim(uidInputField->text);
    if (typed.empty()) return GameUIManager::ShowAlert("ui_alert_check_inputfield_before_configure");
    int32_t uid = 0;
    const auto [end, error] = std::from_chars(typed.data(), typed.data() + typed.size(), uid);
    // The whole text must be one number that fits 32 bits. "123a" stops at the 'a', so end falls
    // short of the text's end, and 3000000000 gives an out-of-range error.
    if (error != std::errc() || end != typed.data() + typed.size())
        return GameUIManager::ShowAlert("ui_alert_failed_to_delete_account");
    CommonLoading::CoverRequest();  // a second request would be refused, and be told as a failure
    NetRequestDeleteUserData::Request({this, std::bind_front(&PopupDeleteAccount::HandleDeleted, this)}, uid);
}

void PopupDeleteAccount::HandleDeleted(const ResPacketDeleteUserData* res) {
    CommonLoading::SetActive(false);
    if (!res || res->code != ResPacketBase::kSuccess) return GiveUp("ui_alert_failed_to_delete_user");
    deleted = true;
    TimeScale::Hold(this);
    AccountRules::ForgetDeleted();
    // The window may have been closed while the request was under way. OnClosed then ran with
    // deleted still false, so the program has to be ended from here.
    if (IsOpened()) Show(deleteCompletedRect);
    else Loop::Quit();
}
