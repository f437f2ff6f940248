// Finds things on the screen as a player would: for script mode and tests. A name may be a path: "Ask/title" is a node
// named title somewhere below one named Ask. `nth` counts from 1, in the order of the tree.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

class Node;

namespace Probe {

// Active, on no canvas that is switched off, and neither faded out nor shrunk to nothing. It may be covered.
std::vector<Node*> Visible();
bool Shows(const Node& node);                           // the same, as far as it lies with this one node
bool Holds(const Node& outer, const Node* node);        // it is that node, or above it
Node* FindVisible(std::string_view name, int nth = 1);  // null: there are not so many
Node& GetVisible(std::string_view name, int nth = 1);   // throws instead

// Among the visible controls that a finger can reach, if need be by scrolling. A node that is no control stands for the
// first one below it.
Node* FindControl(std::string_view name, int nth = 1);
std::string Obstacle(std::string_view name);  // why there are no more of them: "is covered by Ask/title"
bool IsControl(const Node& node);             // it takes touches
bool Tap(Node& control);  // scrolls to it; the next frame presses and releases it. False: that would be too hasty

struct Spot {
    Node* control;
    Vec2 point;  // on the screen
};
std::vector<Spot> Spots();  // of all controls that a finger gets to without scrolling

std::string PathOf(const Node& node);   // "Ask/popupRect/title"
std::string OwnText(const Node& node);  // without tags
std::string TextOf(Node& node);         // its own or, if it has none, those of the visible nodes below it

}  // namespace Probe
