// A panel within a window that pops in, and closes by its `close` button, a press beside it or with its window. That
// press still reaches what it hit, so a tap on another item of a list changes from one detail to the next. The template
// ui/PopInPanel.
#pragma once

#include "engine/canvas/Widgets.h"

class PopInPanel : public Component {
public:
    void Open();
    void Close();
    bool IsOpen() const { return node->ActiveSelf(); }
    ControlNotice<> onClosed;

    void Created() override;
    void Hidden() override { Close(); }

    double seconds = 0.15;  // real time
    Optional<Button> close;
    OptionalList<Node> within;  // presses on these leave it open too
    bool lasting = false;       // presses beside it leave it open
    SCENE(Component, seconds, close, within, lasting)

private:
    bool IsBeside(Vec2 press) const;
};
