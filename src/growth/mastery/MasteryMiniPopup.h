// All nodes of the mastery tree at a glance, the highest first.
#pragma once

#include "ui/widgets/PopInPanel.h"

// Only declared here: the header takes the row by reference, so the full definition can stay with
// the source that reads it.
struct MarsterySpecData;

class MasteryStatUIElement : public Component {
public:
    void UpdateView(const MarsterySpecData& row);

private:
    Image* icon{};
    Node *levelRect{}, *addRect{};
    Text *statName{}, *statValue{}, *levelText{};
    SCENE(Component, icon, levelRect, addRect, statName, statValue, levelText)
};

class MasteryMiniPopup : public Component {
public:
    // The panel's own state decides the direction, so this class keeps no flag that could disagree
    // with it.
    void Toggle() { panel->IsOpen() ? Close() : Open(); }
    void Open();
    void Close() { panel->Close(); }

private:
    void UpdateView();

    PopInPanel* panel{};
    MasteryStatUIElement* element{};
    SCENE(Component, panel, element)
};
