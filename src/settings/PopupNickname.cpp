/*
 * Changes the player's name by two requests in a row: one asks whether the name is taken, the next
 * sets it. Names that the local rules refuse never reach the server. A single lock spans both
 * requests, and each way out after it was taken runs through Finish, which frees it.
 */
#include "settings/PopupNickname.h"

#include "data/TextKeys.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/Succeeded.h"
#include "settings/model/AccountRules.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/TopBar.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupNickname)

void PopupNickname::Created() {
    inputField->onChange += [this](const std::string& text) { OnValueChanged(text); };
    buttonSetName->onClick += [this] { OnClickSetName(); };
}

void PopupNickname::OnOpened() {
    inputField->text = PlayerDataManager::NickName;
    PopIn(popupRect, 0.15).Real();
}

void PopupNickname::OnValueChanged(const std::string& text) {
    inputField->text = AccountRules::CutNickname(text);
    if (inputField->text != text) GameUIManager::ShowAlert(TextKey::kNameTooLong);
}

void PopupNickname::OnClickSetName() {
    if (reqLock) return;
    // Taken as a copy and bound to the answer, so that the name set is the one that was checked,
    // even if the field is edited in between.
    const std::string name = inputField->text;
    const std::string_view refusal = AccountRules::NicknameRefusal(name, GameResourceManager::TextFilter());
    if (!refusal.empty()) return GameUIManager::ShowAlert(refusal);
    reqLock = true;
    CommonLoading::SetActive(true, 6);
    NetRequestCheckNickname::Request({this, std::bind_front(&PopupNickname::HandleChecked, this, name)}, name);
}

void PopupNickname::HandleChecked(const std::string& name, const ResPacketCheckNickname* res) {
    // The overlay goes before the second request is sent. From here reqLock alone keeps another
    // click from starting over.
    CommonLoading::SetActive(false);
    if (!Succeeded(res)) return Finish(TextKey::kDidNotWork);
    if (res->data->exist) return Finish(TextKey::kNameTaken);
    NetRequestSetNickname::Request({this, std::bind_front(&PopupNickname::HandleSet, this)}, name);
}

void PopupNickname::HandleSet(const ResPacketSetNickname* res) {
    if (!Succeeded(res) || !res->data->userInfo) return Finish(TextKey::kDidNotWork);
    // The name is kept as the server returned it, not as it was typed.
    PlayerDataManager::SetNickname(res->data->userInfo->nickname);
    Finish(TextKey::kNameChanged);
    Close();
    TopBar::UpdateUserProfile();
    OnNicknameChanged();
}

void PopupNickname::Finish(std::string_view alert) {
    GameUIManager::ShowAlert(alert);
    reqLock = false;
}
