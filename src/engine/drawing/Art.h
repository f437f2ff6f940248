// Paints sprites and panels for the size in pixels at which they are shown.
#pragma once

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Painter.h"

namespace Art {
Bitmap OfSprite(const SpriteRow& row, int width, int height);  // a malformed row throws with its name and the option

// `scale`: pixels per canvas unit. The picture is larger than the panel by PanelMargin on each side, for the shadow.
Bitmap OfPanel(const PanelStyle& style, int width, int height, double scale);
int PanelMargin(const PanelStyle& style, double scale);
int PanelEdge(const PanelStyle& style, double scale, int height);  // further in than this a panel can be stretched

Ink WithLook(Ink ink, Look look);
Bitmap WithLook(Bitmap bitmap, Look look);
}  // namespace Art
