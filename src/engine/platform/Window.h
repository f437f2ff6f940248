// The game's window: touches and keys in, pictures out. Without a display nothing opens, and the game runs on.
#pragma once

#include <string>

#include "engine/drawing/Sprite.h"

namespace Window {
bool Open(const std::string& title, Sprite icon);  // false: no display
bool IsOpen();
bool FillsScreen();  // F11 changes it too
void FillScreen(bool on);
void Close();
void Feed();         // what happened since the last frame, into Input, Screen and Loop
void Present();      // draws the frame, then waits until the next one is due
double LastFrame();  // seconds of real time that the last frame took
void SetFrameRate(int perSecond);

// The screen as a PNG; without a window drawn by software, at Screen::Pixels.
bool Shot(const std::string& file);
}  // namespace Window
