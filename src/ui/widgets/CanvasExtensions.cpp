/*
 * Turns viewport shares into canvas units measured from the middle.
 */
#include "ui/widgets/CanvasExtensions.h"

#include "engine/world/Camera.h"

Vec2 CanvasExtensions::ViewportToCanvas(const Node& canvas, Vec2 viewport) {
    // On a canvas 1000 wide, x = 0.75 gives 0.25 * 1000 = 250.
    const Vec2 size = canvas.Size();
    return {(viewport.x - 0.5) * size.x, (viewport.y - 0.5) * size.y};
}

Vec2 CanvasExtensions::WorldToCanvas(const Node& canvas, Vec3 world, const Camera* camera) {
    if (!camera) camera = Camera::Main();
    // With no main camera either, the answer is the middle.
    return camera ? ViewportToCanvas(canvas, camera->ToViewport(world)) : Vec2();
}
