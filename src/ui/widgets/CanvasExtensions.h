// From the world of the battle onto a canvas.
#pragma once

#include "engine/scene/Scene.h"

class Camera;

namespace CanvasExtensions {
// Both answer a place from the middle of the canvas. Without a camera: through the main one.
Vec2 ViewportToCanvas(const Node& canvas, Vec2 viewport);
Vec2 WorldToCanvas(const Node& canvas, Vec3 world, const Camera* camera = nullptr);
}  // namespace CanvasExtensions
