// Arranges the rectangles below a node: <row>, <column>, <grid>. Layout runs once a frame, before drawing, for what is
// visible; LayoutNow where code reads places at once.
#pragma once

#include <vector>

#include "engine/Scene.h"
#include "engine/Theme.h"

struct Insets {
    double left = 0, right = 0, top = 0, bottom = 0;
};
void Parse(std::string_view text, Insets& insets);  // "20", "20 10" (sides, ends) or "left right top bottom"

class LayoutGroup : public Component {
public:
    Insets padding;
    double gap = 0;
    Align align = Align::Center;  // along the way
    Align across = Align::Center;
    bool stretch = false;  // children fill the group across
    bool fit = false;      // the group's own size follows its children
    virtual void Arrange() = 0;
    SCENE(Component, padding, gap, align, across, stretch, fit)
};

class Row : public LayoutGroup {
public:
    void Arrange() override;
    SCENE(LayoutGroup)
};
class Column : public LayoutGroup {
public:
    void Arrange() override;
    SCENE(LayoutGroup)
};
class Grid : public LayoutGroup {
public:
    int columns = 1;
    Vec2 cell{100, 100};
    Vec2 gaps;
    void Arrange() override;
    SCENE(LayoutGroup, columns, cell, gaps)
};

// Its rectangle follows its text.
class ContentFit : public Component {
public:
    bool wide = true, high = true;
    SCENE(Component, wide, high)
};

// Left out by the group it stands in; or takes a share of what is left over.
class LayoutItem : public Component {
public:
    bool ignore = false;
    double grow = 0;
    SCENE(Component, ignore, grow)
};

void LayoutNow(Node& root);
