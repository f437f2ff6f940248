// Copies another account's game onto this one by a sync key. A panel inside the settings.
#pragma once

#include "engine/canvas/Widgets.h"

struct ResPacketSetUserSyncData;

class PopupDataSync : public Component {
public:
    void Open();
    void Close() { node->SetActive(false); }
    Notice<bool> OnSyncComplete;  // true: the server holds the other game now, and networking stays stopped

    void Created() override;

private:
    void OnClickSync();
    void HandleAnswer(const ResPacketSetUserSyncData* res);

    bool reqLock = false;

    Node* popupRect{};
    TextInput* inputField{};
    Button* buttonConfirm{};
    SCENE(Component, popupRect, inputField, buttonConfirm)
};
