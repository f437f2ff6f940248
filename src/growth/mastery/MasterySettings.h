// The mastery tree in the hero's window: the template growth/MasteryTab.
#pragma once

#include "engine/scene/Resources.h"

class MasterySettings : public Component {
public:
    static void InitCells() { NotBuilt("mastery: build the tree"); }
    static void RefreshPointUI() { NotBuilt("mastery: show the points"); }
};
