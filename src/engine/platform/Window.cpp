#include "engine/platform/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <memory>
#include <thread>

#include "engine/base/Log.h"
#include "engine/canvas/Input.h"
#include "engine/drawing/Art.h"
#include "engine/drawing/AtlasPainter.h"
#include "engine/drawing/Render.h"
#include "engine/platform/Loop.h"
#include "engine/platform/WindowEvents.h"
#include "engine/world/Camera.h"

namespace {

using Time = std::chrono::steady_clock;
using Duration = std::chrono::duration<double>;

SDL_Rect SdlRect(PixelRect area) { return {area.x, area.y, area.width, area.height}; }

class RendererSurface : public Surface {
public:
    explicit RendererSurface(SDL_Renderer* renderer) : renderer(renderer) {}
    ~RendererSurface() override { SDL_DestroyRenderer(renderer); }

    void Begin(int width, int height, Color background) override {
        screen = {0, 0, width, height};
        SDL_RenderSetClipRect(renderer, nullptr);
        SDL_SetRenderDrawColor(renderer, background.r, background.g, background.b, 255);
        SDL_RenderClear(renderer);
    }

    void Store(int page, PixelRect inAtlas, const Color* pixels) override {
        while (int(pages.size()) <= page) AddPage();
        const SDL_Rect area = SdlRect(inAtlas);
        SDL_UpdateTexture(pages[size_t(page)], &area, pixels, inAtlas.width * int(sizeof(Color)));
    }

    void Draw(int page, std::span<const Vertex> triangles, PixelRect clip) override {
        static_assert(sizeof(Vertex) == sizeof(SDL_Vertex));
        const SDL_Rect area = SdlRect(clip);
        SDL_RenderSetClipRect(renderer, &area);
        SDL_RenderGeometry(renderer, pages.at(size_t(page)), reinterpret_cast<const SDL_Vertex*>(triangles.data()),
                           int(triangles.size()), nullptr, 0);
    }

    std::vector<Color> Read() override {
        std::vector<Color> pixels(size_t(screen.w * screen.h));
        SDL_RenderReadPixels(renderer, &screen, SDL_PIXELFORMAT_RGBA32, pixels.data(), screen.w * int(sizeof(Color)));
        for (Color& pixel : pixels) pixel.a = 255;
        return pixels;
    }

    void Present() { SDL_RenderPresent(renderer); }

private:
    void AddPage() {
        SDL_Texture* page = pages.emplace_back(
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, kPageSize, kPageSize));
        SDL_SetTextureScaleMode(page, SDL_ScaleModeLinear);
        const SDL_BlendFactor whole = SDL_BLENDFACTOR_ONE, rest = SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
        SDL_SetTextureBlendMode(
            page, SDL_ComposeCustomBlendMode(whole, rest, SDL_BLENDOPERATION_ADD, whole, rest, SDL_BLENDOPERATION_ADD));
    }

    SDL_Renderer* const renderer;
    std::vector<SDL_Texture*> pages;  // they go with the renderer
    SDL_Rect screen{};
};

SDL_Window* window = nullptr;
Window::Shape shape;  // of the open window
Vec2 maximisedSize;
bool keepsAwake = false;
RendererSurface* onScreen = nullptr;  // null: drawing goes to memory
std::unique_ptr<Surface> surface;
std::unique_ptr<AtlasPainter> painter;

Duration period{1 / 60.0}, lastFrame = period;
Time::time_point due, frameStart;
Time::time_point moved, drawn;  // the last picture that may have moved, and the last of all

void UseSurface(std::unique_ptr<Surface> chosen) {
    painter = chosen ? std::make_unique<AtlasPainter>(*chosen) : nullptr;
    onScreen = dynamic_cast<RendererSurface*>(chosen.get());
    surface = std::move(chosen);
}

void UseRenderer() {
    UseSurface(nullptr);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    SDL_RendererInfo info{};
    if (renderer) SDL_GetRendererInfo(renderer, &info);  // the environment can force the software one on us
    if (info.flags & SDL_RENDERER_ACCELERATED) return UseSurface(std::make_unique<RendererSurface>(renderer));
    if (renderer) SDL_DestroyRenderer(renderer);
    Log::Info("drawing without acceleration, which is slow");
    SDL_GetWindowSurface(window);  // the first call makes the window anew, a title bar lower: before it is fitted
}

// SDL falls back on drivers that show nothing.
bool HasDisplay() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

void SetIcon(Sprite icon) {
    constexpr int kSide = 128, kPixelBytes = sizeof(Color);
    const Bitmap painted = Art::OfSprite(*icon.row, kSide, kSide);
    std::vector<Color> pixels;
    for (const Ink ink : painted.pixels) {
        const float cover = std::max(ink.a, 1 / 255.f);  // the desktop wants colours that are not multiplied by it
        pixels.push_back(Ink{ink.r / cover, ink.g / cover, ink.b / cover, ink.a}.Bytes());
    }
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), kSide, kSide, 8 * kPixelBytes,
                                                              kSide * kPixelBytes, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, picture);
    SDL_FreeSurface(picture);
}

bool Is(Uint32 flag) { return SDL_GetWindowFlags(window) & flag; }

Vec2 SizeBy(void (*measure)(SDL_Window*, int*, int*)) {
    int width = 0, height = 0;
    measure(window, &width, &height);
    return {double(width), double(height)};
}

void FollowShape() {
    shape.fillsScreen = Is(SDL_WINDOW_FULLSCREEN);
    if (!Is(SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MINIMIZED)) {
        const Vec2 size = SizeBy(SDL_GetWindowSize);
        if (Is(SDL_WINDOW_MAXIMIZED)) maximisedSize = size;
        // SDL calls a maximised window that was minimised a normal one when it is back.
        shape.maximised = Is(SDL_WINDOW_MAXIMIZED) || (shape.maximised && size == maximisedSize);
        if (!shape.maximised) shape.size = size;
    }
    const Vec2 pixels = SizeBy(SDL_GetWindowSizeInPixels);
    if (pixels.x <= 0 || pixels.y <= 0 || pixels == Screen::Pixels()) return;
    Screen::SetPixels(pixels);
    drawn = {};
}

// Panels cover what lies below them, and a title bar above the screen cannot be gripped.
void FitDisplay() {
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
    SDL_PumpEvents();  // brings the frame that the desktop has put around the window
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    room = {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};

    SDL_Rect place{};
    SDL_GetWindowPosition(window, &place.x, &place.y);
    SDL_GetWindowSize(window, &place.w, &place.h);
    const SDL_Rect before = place;
    place.w = std::min(place.w, room.w);
    place.h = std::min(place.h, room.h);
    place.x = std::clamp(place.x, room.x, room.x + room.w - place.w);
    place.y = std::clamp(place.y, room.y, room.y + room.h - place.h);
    if (SDL_RectEquals(&place, &before)) return;
    SDL_SetWindowSize(window, place.w, place.h);
    SDL_SetWindowPosition(window, place.x, place.y);
}

// In the background the screen may go dark and lock, as a phone's does.
void FollowPause() {
    const bool mayRest = !keepsAwake || Loop::Paused();
    if (mayRest == bool(SDL_IsScreenSaverEnabled())) return;
    if (mayRest) SDL_EnableScreenSaver();
    else SDL_DisableScreenSaver();
}

// Minimised, nothing is seen. A canvas that covers the game stands still, so two pictures a second will do, until a
// touch moves it. The first second completes its letters.
bool ShowsAnythingNew() {
    constexpr Duration kSettling{1}, kBetweenStillPictures{0.5};
    if (Is(SDL_WINDOW_HIDDEN)) return false;
    const Time::time_point now = Time::now();
    if (!Render::cover || Input::IdleSeconds() == 0) moved = now;
    if (now - moved > kSettling && now - drawn < kBetweenStillPictures) return false;
    drawn = now;
    return true;
}

void DrawFrame(AtlasPainter::Pace pace) {
    if (!surface) UseSurface(std::make_unique<SoftwareSurface>());
    const Camera* camera = Camera::Main();
    painter->Begin(camera && camera->background ? *camera->background : Theme::Colour("night"), pace);
    Render::Frame(*painter, Scenes::Root());
    painter->Flush();
}

void ShowFromMemory() {
    SDL_Surface* target = SDL_GetWindowSurface(window);
    const int width = int(Screen::Pixels().x), height = int(Screen::Pixels().y);
    if (!target || target->w != width || target->h != height) return;
    SDL_ConvertPixels(width, height, SDL_PIXELFORMAT_RGBA32, surface->Read().data(), width * int(sizeof(Color)),
                      target->format->format, target->pixels, target->pitch);
    SDL_UpdateWindowSurface(window);
}

void WaitForNextFrame() {
    due = std::max(due + std::chrono::duration_cast<Time::duration>(period), Time::now());
    std::this_thread::sleep_until(due);
    const Time::time_point now = Time::now();
    if (frameStart != Time::time_point()) lastFrame = now - frameStart;
    frameStart = now;
}

}  // namespace

bool Window::Open(const std::string& title, Sprite icon, Shape wanted) {
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());  // the desktop names it as what keeps the screen awake
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    if (HasDisplay())
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(wanted.size.x),
                                  int(wanted.size.y), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) return false;
    shape = wanted;
    SetIcon(icon);
    UseRenderer();
    SDL_SetWindowMinimumSize(window, 800, 450);  // the smallest text is 10 pixels high there. The renderer forgets it
    FitDisplay();
    if (wanted.maximised) SDL_MaximizeWindow(window);
    FillScreen(wanted.fillsScreen);
    FollowShape();
    return true;
}

bool Window::IsOpen() { return window != nullptr; }

Window::Shape Window::GetShape() {
    if (window) FollowShape();
    return shape;
}

void Window::FillScreen(bool on) {
    if (!window || on == Is(SDL_WINDOW_FULLSCREEN)) return;
    SDL_SetWindowFullscreen(window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    if (on) return;
    if (shape.maximised) SDL_MaximizeWindow(window);  // or it would come back small

    // The desktop puts it back even on a screen that is off by now. Asked for that place again, most find a better one.
    SDL_PumpEvents();  // brings the frame that the desktop has put around it
    SDL_Rect place{0, 0, int(shape.size.x), int(shape.size.y)}, room{};
    SDL_GetWindowPosition(window, &place.x, &place.y);
    SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room);
    if (!SDL_HasIntersection(&place, &room)) SDL_SetWindowPosition(window, place.x, place.y);
}

void Window::Close() {
    UseSurface(nullptr);
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Feed() {
    if (!window) return;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_RENDER_DEVICE_RESET) UseRenderer();
        else WindowEvents::Feed(event, *window);
    }
    WindowEvents::NoticeMissedRelease(*window);
    WindowEvents::FollowTextFocus();
    FollowShape();
    FollowPause();
}

void Window::Present() {
    if (window && ShowsAnythingNew()) {
        DrawFrame(AtlasPainter::Pace::Quick);
        if (onScreen) onScreen->Present();
        else ShowFromMemory();
    }
    WaitForNextFrame();
}

double Window::LastFrame() { return lastFrame.count(); }
void Window::SetFrameRate(int perSecond) { period = Duration(1.0 / (perSecond > 0 ? perSecond : 60)); }

bool Window::Shot(const std::string& file) {
    DrawFrame(AtlasPainter::Pace::Whole);
    return WritePng(file, surface->Read(), int(Screen::Pixels().x), int(Screen::Pixels().y));
}

void Screen::KeepAwake(bool on) { keepsAwake = on; }
