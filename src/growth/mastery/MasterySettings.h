// The mastery tree in the hero's window.
#pragma once

#include "engine/scene/Resources.h"

class MasterySettings {
public:
    static void InitCells() { NotBuilt("mastery: build the tree"); }
    static void RefreshPointUI() { NotBuilt("mastery: show the points"); }
};
