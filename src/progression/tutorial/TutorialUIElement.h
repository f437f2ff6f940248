// The dialogue box of the tutorial.
#pragma once

#include <string>

#include "engine/scene/Node.h"

class TutorialUIElement : public Component {
public:
    inline static Ref<TutorialUIElement> current;  // while a dialogue is showing

    std::string popupDependency;  // the key of the window that must stay open meanwhile; may be empty
};
