// Walks the tree and draws it: the world through the main camera, above it the canvases.
#pragma once

#include "engine/base/Ref.h"

class Canvas;
class Node;
class Painter;

namespace Render {
// It hides all of the screen: the world and the canvases below it are not drawn. It stands still unless it is touched.
inline Ref<Canvas> cover;

void Frame(Painter& painter, Node& root);
}  // namespace Render
