// A countdown that some bosses show below a unit. Its template is units/TimeBar.
#pragma once

#include <functional>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class TimeBar : public Component {
public:
    void SetTimer(double duration, std::function<void()> onEventExpire = {});  // in place of the one that runs

private:
    Routine CountDown(double duration, std::function<void()> onEventExpire);

    Node* bar{};
    SCENE(Component, bar)

    Routine current;
};
