// Changes the player's name, once the word filter and the server have nothing against it.
#pragma once

#include <string>

#include "ui/stack/PopupModel.h"

struct ResPacketCheckNickname;
struct ResPacketSetNickname;

class PopupNickname : public PopupModel {
public:
    inline static Notice<> OnNicknameChanged;

    void Created() override;
    void OnOpened() override;

private:
    void OnValueChanged(const std::string& text);
    void OnClickSetName();
    void HandleChecked(const std::string& name, const ResPacketCheckNickname* res);
    void HandleSet(const ResPacketSetNickname* res);
    void Finish(std::string_view alert);

    bool reqLock = false;  // over both requests

    Node* popupRect{};
    TextInput* inputField{};
    Button* buttonSetName{};
    SCENE(PopupModel, popupRect, inputField, buttonSetName)
};
