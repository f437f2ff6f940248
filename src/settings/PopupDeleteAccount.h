// Shows the account as the server knows it, and deletes it once the player has typed its id.
#pragma once

#include <vector>

#include "ui/stack/PopupModel.h"

struct ResPacketConfigureUserData;
struct ResPacketDeleteUserData;

class PopupDeleteAccount : public PopupModel {
public:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void HandleInformation(const ResPacketConfigureUserData* res);
    void OnClickDeleteAccount();
    void HandleDeleted(const ResPacketDeleteUserData* res);
    void Show(Node* panel);  // in place of the others; null: none
    void GiveUp(std::string_view alert);

    bool deleted = false;

    Node *mainRect{}, *deleteInputRect{}, *deleteCompletedRect{};
    Button *buttonOpenInputRect{}, *buttonCloseInputRect{}, *buttonDeleteAccount{}, *buttonConfirmResult{};
    Button* buttonClosePopup{};
    TextInput* uidInputField{};
    Text *nicknameText{}, *levelText{}, *uidText{};
    std::vector<Node*> platformInfoIcons;
    SCENE(PopupModel, mainRect, deleteInputRect, deleteCompletedRect, buttonOpenInputRect, buttonCloseInputRect,
          buttonDeleteAccount, buttonConfirmResult, buttonClosePopup, uidInputField, nicknameText, levelText, uidText,
          platformInfoIcons)
};
