// Components of one operation each.
#pragma once

#include "engine/canvas/Widgets.h"

// What the player quotes to the support desk.
class UIDDisplayer : public Component {
public:
    void DisplayDeviceID();
    Text* txt{};
    SCENE(Component, txt)
};

// Plays a sound whenever it is shown.
class SoundPlay : public Component {
public:
    void Shown() override;
    std::string soundName;
    SCENE(Component, soundName)
};
