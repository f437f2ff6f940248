// What the elements of templates stand for.
#pragma once

#include <string>

#include "engine/scene/Blueprint.h"

struct Element {
    static const Element* Find(std::string_view name);

    std::string components;  // their names, parted by spaces
    bool onCanvas;           // it has a rectangle wherever it stands
    // Unless the template gives one. "room": all of its parent, but its content's in a flow or at an anchor.
    std::string size;
    Blueprint defaults;
};
