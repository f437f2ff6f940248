// The HUD's button that shows how long the bought time without advertisements lasts. It is hidden while there is none.
#pragma once

#include "engine/canvas/Widgets.h"

class BuffNoAdButtonUI : public Component {
    void Created() override;

    void FollowRecord();
    void RefreshUI();

    Button* noAdButton{};
    Text* textTime{};
    SCENE(Component, noAdButton, textTime)
};
