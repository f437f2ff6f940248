// The window of the settings and the account.
#pragma once

#include "engine/scene/Resources.h"

class PopupSettings {
public:
    static void HideDiscordReward() { NotBuilt("settings: hide the badge of the community's gift"); }
};
