// A notice over all of the screen that is no part of the popup stack: the server is closed, the account is blocked.
// Its templates are in ui/Overlays.xml.
#pragma once

#include "engine/scene/Scene.h"

class Button;

class Overlay : public Component {
public:
    void Open();
    void Close() { node->SetActive(false); }
    static bool IsAnyOpen() { return openCount > 0; }

    void Created() override;
    void Shown() override { openCount++; }
    void Hidden() override { openCount--; }

private:
    inline static int openCount = 0;
    Node* popupRect{};
    Optional<Button> exitButton, closeButton;
    double popSeconds = 0.1;
    SCENE(Component, popupRect, exitButton, closeButton, popSeconds)
};
