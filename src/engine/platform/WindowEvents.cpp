#include "engine/platform/WindowEvents.h"

#include <SDL.h>

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "engine/canvas/Input.h"
#include "engine/platform/Loop.h"
#include "engine/platform/Window.h"
#include "engine/scene/Resources.h"
#include "engine/sound/Sound.h"
#include "engine/world/Camera.h"

namespace {

Vec2 OnScreen(double right, double down) { return {right * Screen::Pixels().x, (1 - down) * Screen::Pixels().y}; }

// The mouse counts in the window's points, of which a dense display has fewer than pixels.
Vec2 MouseOnScreen(SDL_Window& window, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(&window, &width, &height);
    return OnScreen((x + 0.5) / width, (y + 0.5) / height);
}

bool mouseHeld = false;      // its press has come, and the window has had the focus since
bool releaseMissed = false;  // it ended over another program's window

void PressMouse(SDL_Window& window, int x, int y) {
    mouseHeld = true;
    releaseMissed = false;
    Input::Press(MouseOnScreen(window, x, y));
}

void FeedMouse(const SDL_MouseButtonEvent& mouse, SDL_Window& window) {
    if (mouse.button != SDL_BUTTON_LEFT) return;
    if (mouse.type == SDL_MOUSEBUTTONDOWN || releaseMissed) PressMouse(window, mouse.x, mouse.y);
    if (mouse.type == SDL_MOUSEBUTTONDOWN) return;
    mouseHeld = false;
    Input::Release();
}

// A new finger takes the lowest free number.
void FeedFinger(const SDL_TouchFingerEvent& touch) {
    releaseMissed = false;  // the desktop takes a finger for the mouse's button, too: it would press twice
    static std::vector<std::optional<SDL_FingerID>> fingers;
    auto slot = std::ranges::find(fingers, std::optional(touch.fingerId));
    if (slot == fingers.end() && touch.type != SDL_FINGERDOWN) return;
    if (slot == fingers.end()) slot = std::ranges::find(fingers, std::optional<SDL_FingerID>());
    if (slot == fingers.end()) slot = fingers.emplace(slot);
    const int finger = int(slot - fingers.begin());
    *slot = touch.type == SDL_FINGERUP ? std::nullopt : std::optional(touch.fingerId);
    if (touch.type == SDL_FINGERDOWN) Input::Press(OnScreen(touch.x, touch.y), finger);
    else if (touch.type == SDL_FINGERMOTION) Input::Move(OnScreen(touch.x, touch.y), finger);
    else Input::Release(finger);
}

std::optional<EditKey> EditedBy(const SDL_Keysym& key) {
    switch (key.sym) {
        case SDLK_LEFT:
            return EditKey::Left;
        case SDLK_RIGHT:
            return EditKey::Right;
        case SDLK_HOME:
            return EditKey::Home;
        case SDLK_END:
            return EditKey::End;
        case SDLK_DELETE:
            return EditKey::Delete;
        case SDLK_a:
            return key.mod & KMOD_CTRL ? std::optional(EditKey::SelectAll) : std::nullopt;
        default:
            return {};
    }
}

void FeedKey(const SDL_KeyboardEvent& key) {
    const bool down = key.type == SDL_KEYDOWN;
    const SDL_Keycode code = key.keysym.sym;
    if (const auto edit = EditedBy(key.keysym); edit && down && Input::focused) return Input::Edit(*edit);
    if (down && code == SDLK_BACKSPACE) return Input::Letters("\b");
    if (down && code == SDLK_v && key.keysym.mod & KMOD_CTRL) return Input::Letters(Resources::Clipboard());
    if (key.repeat) return;
    if (down && (code == SDLK_ESCAPE || code == SDLK_AC_BACK)) return Input::Back();
    if (down && code == SDLK_F11) Window::FillScreen(!Window::GetShape().fillsScreen);
    Input::Key(SDL_GetScancodeName(key.keysym.scancode), down);  // by place, so that WASD works on every layout
}

void FeedWindow(const SDL_WindowEvent& change) {
    if (change.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        mouseHeld = false;
        Input::ReleaseAll();
    }
    if (change.event == SDL_WINDOWEVENT_MINIMIZED) Loop::Pause();
    // Not at "maximised": most desktops say that once more of a maximised window that has been minimised.
    if (change.event == SDL_WINDOWEVENT_SHOWN || change.event == SDL_WINDOWEVENT_RESTORED) Loop::Resume();
}

}  // namespace

void WindowEvents::Feed(const SDL_Event& event, SDL_Window& window) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return FeedMouse(event.button, window);
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK)
                Input::Move(MouseOnScreen(window, event.motion.x, event.motion.y));
            return;
        case SDL_MOUSEWHEEL:
            return Input::Wheel(MouseOnScreen(window, event.wheel.mouseX, event.wheel.mouseY),
                                {event.wheel.preciseX, event.wheel.preciseY});
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return FeedFinger(event.tfinger);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return FeedKey(event.key);
        case SDL_TEXTINPUT:
            return Input::Letters(event.text.text);
        case SDL_WINDOWEVENT:
            return FeedWindow(event.window);
        case SDL_AUDIODEVICEREMOVED:  // also when the sound server has been restarted
            return Sounds::Follow(event.adevice.which);
        case SDL_APP_WILLENTERBACKGROUND:
            return Loop::Pause();
        case SDL_APP_DIDENTERFOREGROUND:
            return Loop::Resume();
        case SDL_QUIT:
            return Loop::close();
        case SDL_APP_TERMINATING:
            return Loop::Quit();
    }
}

// SDL then believes that the button is still down, and tells only the release of the next press.
void WindowEvents::NoticeMissedRelease(SDL_Window& window) {
    constexpr Uint32 kOurs = SDL_WINDOW_INPUT_FOCUS | SDL_WINDOW_MOUSE_FOCUS;
    int x = 0, y = 0;
    if (mouseHeld || !(SDL_GetMouseState(&x, &y) & SDL_BUTTON_LMASK)) return;
    if (!(SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK)) releaseMissed = true;
    else if (releaseMissed && (SDL_GetWindowFlags(&window) & kOurs) == kOurs) PressMouse(window, x, y);
}

void WindowEvents::FollowTextFocus() {
    if (bool(Input::focused) == bool(SDL_IsTextInputActive())) return;
    if (Input::focused) SDL_StartTextInput();
    else SDL_StopTextInput();
}
