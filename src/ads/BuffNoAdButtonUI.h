// The HUD's button that shows how long the bought time without advertisements lasts. It is hidden while there is none.
#pragma once

#include "engine/canvas/Widgets.h"
#include "engine/scene/Routine.h"

class BuffNoAdButtonUI : public Component {
    void Created() override;
    void Shown() override { RefreshUI(); }

    void FollowRecord();
    void RefreshUI();
    Routine UpdateTimeText();

    Button* noAdButton{};
    Text* textTime{};
    SCENE(Component, noAdButton, textTime)
};
