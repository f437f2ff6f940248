// A countdown that some bosses show below a unit. Its template is units/TimeBar.
#pragma once

#include <functional>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class TimeBar : public Component {
public:
    void SetTimer(double duration, std::function<void()> onEventExpire = {});  // in place of the one that runs

    void Hidden() override { node->SetActive(false); }  // a unit that a pool hands out again comes without it

private:
    Routine CountDown(double duration, std::function<void()> onEventExpire);

    Node* bar{};
    SCENE(Component, bar)

    Routine current;
};
