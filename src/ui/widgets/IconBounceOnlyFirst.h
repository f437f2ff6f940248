// Makes the icon of a button bounce until the player has tapped it once on this device.
#pragma once

#include <string>

#include "engine/scene/Scene.h"

class IconBounceOnlyFirst : public Component {
public:
    void Created() override;
    void Shown() override;

    std::string prefsID;  // the preference that remembers the tap
    Node* rect{};
    SCENE(Component, prefsID, rect)

private:
    void OnTap();
};
