// Shows the background of a stage.
#pragma once

#include "engine/Resources.h"
#include "stage/StageType.h"

class BackgroundSpawner : public Component {
public:
    void Show(eStageType, int /*backgroundIndex*/) { NotBuilt("art: show the background of a stage"); }
};
