// Cameras and the ways between world, screen and canvas. Screen points are in pixels, y up; the canvas is 720 units
// high inside the safe area, or 1280 wide on screens that are less wide than 16:9.
#pragma once

#include <optional>

#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

class Camera : public Component {
public:
    double size = 5;                  // half the height that it shows, in units of the world
    double reach = 1;                 // for a while it shows so many times as much
    double narrowest = 4 / 3.0;       // on a screen less wide for its height it keeps this width, and shows more height
    double addsBelow = 0.5;           // the share of that further height that lies below
    Vec2 offset;                      // added to the node's place when drawing: shakes
    std::optional<Color> background;  // where nothing is drawn; none: the theme's night

    Transform WorldToScreen() const;
    Vec2 ToScreen(Vec3 world) const;
    Vec3 ToWorld(Vec2 screen) const;
    Vec3 ToViewport(Vec3 world) const;  // 0..1 across the screen; z: its depth
    bool Sees(Vec3 world, double margin = 0) const;
    Rect View() const;  // the part of the world that it shows

    static Camera* Main();  // the active one that was created last, or null
    void Created() override;
    SCENE(Component, size, narrowest, addsBelow, background)
};

namespace Screen {
Vec2 Pixels();
void SetPixels(Vec2 size);    // of the window, of a headless run
Rect SafeArea();              // in pixels
void SetSafeArea(Rect area);  // inside the present size: notches and round corners
Vec2 CanvasSize();            // in canvas units
double PixelsPerUnit();       // of the canvas
Vec2 ToCanvas(Vec2 screen);   // from the lower left corner of the canvas
Vec2 FromCanvas(Vec2 canvas);
void KeepAwake(bool on);  // while the game is not in the background
}  // namespace Screen
