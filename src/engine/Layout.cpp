#include "engine/Layout.h"

#include "engine/Template.h"

COMPONENT(Row)
COMPONENT(Column)
COMPONENT(Grid)
COMPONENT(ContentFit)
COMPONENT(LayoutItem)

void Parse(std::string_view text, Insets& insets) {
    double sides;
    Parse(text, sides);
    insets = {sides, sides, sides, sides};
}

void Row::Arrange() {}
void Column::Arrange() {}
void Grid::Arrange() {}
void LayoutNow(Node&) {}
