#include "engine/platform/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <memory>
#include <thread>

#include "engine/base/Log.h"
#include "engine/drawing/Art.h"
#include "engine/drawing/AtlasPainter.h"
#include "engine/drawing/Render.h"
#include "engine/platform/Loop.h"
#include "engine/platform/WindowEvents.h"
#include "engine/world/Camera.h"

namespace {

using Time = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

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
RendererSurface* onScreen = nullptr;  // null: drawing goes to memory
std::unique_ptr<Surface> surface;
std::unique_ptr<AtlasPainter> painter;

Seconds period{1 / 60.0}, lastFrame = period;
Time::time_point due, frameStart;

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

void FollowSize() {
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    if (const Vec2 size{double(width), double(height)}; width > 0 && height > 0 && size != Screen::Pixels())
        Screen::SetPixels(size);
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

bool Window::Open(const std::string& title, Sprite icon) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    if (HasDisplay())
        window =
            SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(Screen::Pixels().x),
                             int(Screen::Pixels().y), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) return false;
    SDL_SetWindowMinimumSize(window, 800, 450);  // the smallest text is 10 pixels high there
    SetIcon(icon);
    UseRenderer();
    FollowSize();
    return true;
}

bool Window::IsOpen() { return window != nullptr; }
bool Window::FillsScreen() { return window && SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP; }

void Window::FillScreen(bool on) {
    if (window) SDL_SetWindowFullscreen(window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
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
    WindowEvents::FollowTextFocus();
    FollowSize();
}

void Window::Present() {
    if (window && !(SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED)) {
        DrawFrame(AtlasPainter::Pace::Quick);
        if (onScreen) onScreen->Present();
        else ShowFromMemory();
    }
    WaitForNextFrame();
}

double Window::LastFrame() { return lastFrame.count(); }
void Window::SetFrameRate(int perSecond) { period = Seconds(1.0 / (perSecond > 0 ? perSecond : 60)); }

bool Window::Shot(const std::string& file) {
    DrawFrame(AtlasPainter::Pace::Whole);
    return WritePng(file, surface->Read(), int(Screen::Pixels().x), int(Screen::Pixels().y));
}

void Screen::KeepAwake(bool on) {
    if (on) SDL_DisableScreenSaver();
    else SDL_EnableScreenSaver();
}
