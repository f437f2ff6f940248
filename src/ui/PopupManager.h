// The stack of the open windows.
#pragma once

#include "core/SceneSingleton.h"
#include "engine/Resources.h"

ENUM(PopupType, PopupReward)

class PopupManager : public SceneSingleton<PopupManager> {
public:
    static bool IsOpened(PopupType) {
        NotBuilt("popups: ask whether a window is open");
        return false;
    }
    static bool IsAnyOpened() { return IsOpened({}); }
};
