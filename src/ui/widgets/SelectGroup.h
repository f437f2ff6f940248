// A row of tabs with a selector that slides to the chosen one. Tabs count from 1; 0 is none. A tab that is a button
// selects itself.
#pragma once

#include <functional>

#include "engine/base/Notice.h"
#include "engine/scene/Scene.h"

class SelectGroup : public Component {
public:
    void OnPressTabButton(int tabIndex);
    void ForceMove(int tabIndex);  // the same, but the selector is there at once

    std::function<bool(int tabIndex)> IsLocked;
    ControlNotice<int> OnSelectLocked;
    ControlNotice<> OnEventChangeIndex;  // also when the chosen tab is pressed again
    int CurrentSelectedTabIndex = 0;

    void TemplateFilled() override;
    void ArrangeChildren(int axis) override;

    OptionalList<Node> selectButtonRects;            // unless named: its children without an anchor
    OptionalList<Node> onIconImages, offIconImages;  // of each tab: shown while it is chosen; while it is not
    OptionalList<Node> panels;    // the page of each tab: panels="first|second", anywhere in the template
    Optional<Node> selectorRect;  // beside the tabs, with an anchor
    bool sortOder = false;        // the chosen tab is drawn on top: for tabs with anchors
    SCENE(Component, selectButtonRects, onIconImages, offIconImages, panels, selectorRect, sortOder)

private:
    bool Select(int tabIndex);
    void SlideSelector(double seconds);
    void PlaceSelector();
    Node* ChosenTab() const;

    double slideFrom = 0, slid = 1;  // the selector's x, and the share of its way from there
};
