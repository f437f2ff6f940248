// Says that this copy of the game cannot go on, and leads to the store. A panel of the title screen (ui/ForceExit).
#pragma once

#include "engine/scene/Scene.h"

class Button;

class PopupForceExit : public Component {
public:
    void Open();

private:
    void Created() override;

    Node* popupRect{};
    Button* buttonConfirm{};
    SCENE(Component, popupRect, buttonConfirm)
};
