// Something on the screen that keeps one window from being closed, as the tutorial's dialogue box does.
#pragma once

#include <string>

#include "engine/scene/Node.h"

class PopupHolder : public Component {
public:
    inline static Ref<PopupHolder> current;  // while one is showing

    std::string popupDependency;  // the key of the window that must stay open meanwhile; may be empty
};
