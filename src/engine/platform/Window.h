// The game's window: touches and keys in, pictures out. Without a display nothing opens, and the game runs on.
#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/drawing/Sprite.h"

namespace Window {

// As the player left it, and as a later start opens it again.
struct Shape {
    Vec2 size{1280, 720};  // in the desktop's points, while it is neither maximised nor fills the screen
    bool maximised = false, fillsScreen = false;
};

bool Open(const std::string& title, Sprite icon, Shape wanted);  // false: no display
bool IsOpen();
Shape GetShape();
void FillScreen(bool on);  // F11 does it too
void Close();
void Feed();         // what happened since the last frame, into Input, Screen and Loop
void Present();      // draws the frame if that shows anything new, then waits until the next one is due
double LastFrame();  // seconds of real time that the last frame took
void SetFrameRate(int perSecond);

// The screen as a PNG; without a window drawn by software, at Screen::Pixels.
bool Shot(const std::string& file);
}  // namespace Window
