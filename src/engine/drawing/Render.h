// Walks the tree and draws it: the world through the main camera, above it the canvases.
#pragma once

#include "engine/base/Ref.h"

class Canvas;
class Node;
class Painter;

namespace Render {
inline Ref<Canvas> cover;  // it hides all of the screen: the world and the canvases below it are not drawn

void Frame(Painter& painter, Node& root);
}  // namespace Render
