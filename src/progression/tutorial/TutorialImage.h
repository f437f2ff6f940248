// A control that the tutorial can point at.
#pragma once

#include "engine/scene/Resources.h"

class TutorialImage {
public:
    static void OnClickNext(Node& /*control*/) { NotBuilt("tutorial: go on when its target was used"); }
};
