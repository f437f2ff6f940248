// The pointing hand that leads the player along a route of controls, one tap at a time. A tap on another control ends
// the route; a target that is hidden or covered keeps it waiting.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "ui/stack/Navigation.h"

class GuideHand;

class Navigator : public Component {
public:
    inline static Ref<Navigator> ins;
    void Created() override { ins = this; }

    // Keys of registered targets; or "skill_find_ID" and "eq_find_ID", which wait for that slot of their window.
    void StartNavigate(const std::vector<std::string>& keyList);
    void StopNavigate();
    void OnNext();

    Ref<Navigation> Current;
    static bool IsPointing();  // the hand shows, and somebody may be about to follow it

private:
    void EveryFrame() override;
    void AfterFrame() override;
    Routine Search(std::function<Navigation*()> find);

    GuideHand* image{};
    SCENE(Component, image)

    std::deque<std::string> keyQueue;
    Ref<Node> reached;  // the target before this one: a double click on it does not end the route
    Routine navigationRoutine;
    double pointedSeconds = 0;  // at the current target, in view
};
