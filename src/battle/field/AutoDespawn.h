// Effects that go back to their pool by themselves.
#pragma once

#include <string>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class AutoDespawn : public Component {
public:
    void Shown() override;
    void SetDestroyDelay(double seconds);  // counted from now

    double delay = 1;     // game time after it is shown; 0: never
    std::string poolKey;  // unless it is its own name
    SCENE(Component, delay, poolKey)

private:
    Routine Despawn();
    Routine waiting;
};
