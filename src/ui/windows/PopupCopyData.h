// Shows a text for the player to copy. A panel inside another screen (ui/CopyData).
#pragma once

#include <string>

#include "engine/canvas/Widgets.h"

class PopupCopyData : public Component {
public:
    void SetText(std::string text) { syncText->text = std::move(text); }
    void Open();

private:
    void Created() override;
    void OnClickCopy();

    Node* popupRect{};
    Text* syncText{};
    Button *buttonCopy{}, *buttonDownload{};
    SCENE(Component, popupRect, syncText, buttonCopy, buttonDownload)
};
