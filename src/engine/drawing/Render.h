// Walks the tree and draws it: the world through the main camera, above it the canvases.
#pragma once

class Node;
class Painter;

namespace Render {
void Frame(Painter& painter, Node& root);
}  // namespace Render
