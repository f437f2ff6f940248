// A page or question in front of the rest of its window. While it is shown, the back key presses its `wayOut`, and
// leaves the window open.
#pragma once

#include "engine/canvas/Widgets.h"

class InnerPage : public Component {
public:
    Button* wayOut{};
    SCENE(Component, wayOut)
};
