// Turns the window's events into touches, keys, pauses and the end of the game.
#pragma once

union SDL_Event;
struct SDL_Window;

namespace WindowEvents {
void Feed(const SDL_Event& event, SDL_Window& window);
void NoticeMissedRelease(SDL_Window& window);  // once a frame: a mouse button let go over another program's window
void FollowTextFocus();                        // the keyboard on the screen is up while a text input has the focus
}  // namespace WindowEvents
