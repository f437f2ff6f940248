// A player who does what the tutorial asks, and knows only what the screen shows.
#pragma once

#include "engine/canvas/Input.h"
#include "engine/platform/Loop.h"
#include "engine/script/Probe.h"
#include "engine/world/Camera.h"

// Makes one touch and plays its frames: turns a page of the story, taps a line, presses what the hand points at, or
// drags the skill. False: the tutorial asks for nothing now, and no frame was played. A dialogue that is due waits
// until the caller has closed all windows, and for a sign of life: after 20 s it gets a touch that does nothing else.
inline bool FollowTutorial() {
    const auto placeOf = [](const Node* node) { return Screen::FromCanvas(node->WorldPosition()); };
    const auto touch = [](Vec2 at, Vec2 drag = {}) {
        Input::Press(at);
        Loop::Run(0.05);
        if (drag != Vec2()) {
            Input::Move(at + drag);
            Loop::Run(0.3);
        }
        Input::Release();
        Loop::Run(0.1);
        return true;
    };

    if (const Node* hand = Probe::FindVisible("handOnFocus")) return touch(placeOf(hand));
    if (Probe::FindVisible("activeOnDialogue") || Probe::FindControl("Story") || Input::IdleSeconds() > 20)
        return touch({8, Screen::Pixels().y / 2});
    if (const Node* skill = Probe::FindVisible("iconHand") ? Probe::FindControl("skill1") : nullptr)
        return touch(placeOf(skill), {67, -10});
    return false;
}
