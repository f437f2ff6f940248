// The settings' part about the account: linking a sign-in, logging out, and moving a game by a sync key.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Widgets.h"

class PopupCopyData;
class PopupDataSync;
struct ResPacketLinkedPlatform;

class AccountSection : public Component {
public:
    void Created() override;
    void Shown() override { RefreshAccountUI(); }

private:
    enum Panel : size_t { kLinked, kGuest, kTaken };  // the last: the sign-in belongs to another account

    void RefreshAccountUI();
    void ShowPanel(Panel panel);
    void OnClickLogin(const std::string& platform);
    void LoginCallBack(bool result, const std::string& platform, const std::string& id);
    void OnHandleCachingLogin(const ResPacketLinkedPlatform* res, const std::string& platform, const std::string& id);
    void LogOut(const std::string& button);
    void OnClickGetSyncKey();
    void OpenSyncCompletePopup(bool result);

    bool logoutStep = false;  // one more press logs out

    int32_t authPaste = 0;
    std::vector<Node*> goAccountRoot;    // by Panel
    std::vector<std::string> platforms;  // in the order of the buttons
    std::vector<Button*> loginButtons;
    Text *linkText{}, *accountCheckNick{}, *accountCheckLevel{};
    Button *buttonLogOut{}, *buttonSwitchAccount{}, *buttonKeepAccount{};
    Button *buttonGetSyncKey{}, *buttonSync{}, *buttonRestart{};
    PopupCopyData* popupCopyData{};
    PopupDataSync* popupDataSync{};
    Node *popupSyncComplete{}, *popupSyncCompleteRect{};
    SCENE(Component, authPaste, goAccountRoot, platforms, loginButtons, linkText, accountCheckNick, accountCheckLevel,
          buttonLogOut, buttonSwitchAccount, buttonKeepAccount, buttonGetSyncKey, buttonSync, buttonRestart,
          popupCopyData, popupDataSync, popupSyncComplete, popupSyncCompleteRect)
};
