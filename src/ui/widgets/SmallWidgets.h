// Components of one operation each, and those that only mark a node.
#pragma once

#include "engine/canvas/Widgets.h"

// Shows a picture at its native size, or as much smaller as it takes to fit into this node.
class PreferSizeRect : public Component {
public:
    void UpdateSize();
    Image* image{};
    SCENE(Component, image)
};

class ButtonDecoration : public Component {
public:
    void SetImageActive(int index, bool value) { buttonImages.at(size_t(index))->enabled = value; }
    std::vector<Image*> buttonImages;
    SCENE(Component, buttonImages)
};

// What the player quotes to the support desk.
class UIDDisplayer : public Component {
public:
    void DisplayDeviceID();
    Text* txt{};
    SCENE(Component, txt)
};

// Stays at the world's origin, wherever its parent goes.
class FollowPosition : public Component {
public:
    void EveryFrame() override { node->SetWorldPosition({}); }
};

// Plays a sound whenever it is shown.
class SoundPlay : public Component {
public:
    void Shown() override;
    std::string soundName;
    SCENE(Component, soundName)
};

class SlotUI : public Component {};
class InfoRectUI : public Component {};
class PowerUI : public Component {};
