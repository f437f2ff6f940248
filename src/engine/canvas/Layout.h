// Arranges the rectangles below a node: <row>, <column>, <grid>, and sizes that follow their content. Layout runs once
// a frame, before drawing, for what is visible.
#pragma once

#include "engine/scene/Scene.h"

// Places those of its children that flow.
class LayoutGroup : public Component {
public:
    Insets padding;
    Vec2 gap;
    Spot align;  // where the children sit when there is room to spare
    SCENE(Component, padding, gap, align)

protected:
    explicit LayoutGroup(Vec2 align) : align{align} {}
    double Inner(int axis) const;  // its length within the padding
    // How much of the room to spare lies to the left of the children, or above them.
    double Before(int axis) const { return axis == kX ? align.x : 1 - align.y; }
};

// Children one after the other; those that fill share what the others leave.
class LineGroup : public LayoutGroup {
public:
    double RoomWanted(int axis) const override;
    void ArrangeChildren(int axis) override;

protected:
    LineGroup(int way, Vec2 align) : LayoutGroup(align), way(way) {}

private:
    void ArrangeAlong();
    void ArrangeAcross(int axis);
    const int way;
};

class Row : public LineGroup {
public:
    Row() : LineGroup(kX, {0.5, 0.5}) {}
};

class Column : public LineGroup {
public:
    Column() : LineGroup(kY, {0.5, 1}) {}
};

class Grid : public LayoutGroup {
public:
    Grid() : LayoutGroup({0.5, 1}) {}
    int columns = 0;  // 0: as many as fit
    Vec2 cell;        // 0: that of the largest child; children that fill share the grid
    bool centerLastLine = false;
    double RoomWanted(int axis) const override;
    void ArrangeChildren(int axis) override;
    SCENE(LayoutGroup, columns, cell, centerLastLine)

private:
    double CellLength(int axis) const;
    int Columns() const;
    int Count(int axis) const;  // of its columns, of its lines
};

int HowManyFit(double length, double gap, double room);  // at least one

// For code that reads places at once: all below the node is in place afterwards, though the node may be hidden.
void LayoutNow(Node& node);
