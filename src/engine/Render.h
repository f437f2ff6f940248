// Walks the tree and draws it: the world through the main camera, above it the canvases.
#pragma once

class Node;
class Painter;

namespace Render {
void Frame(Painter& painter, Node& root);
// Physics moves things in steps; drawing places them between their last two positions. The loop calls this before
// each step, and says how far the time has gone on since the last one (0 to 1).
void BeforeStep(Node& root);
inline double sinceStep = 1;
}  // namespace Render
