#include "engine/platform/Loop.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <limits>
#include <mutex>
#include <vector>

#include "engine/base/Faults.h"
#include "engine/canvas/Input.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Storage.h"
#include "engine/io/Web.h"
#include "engine/io/Worker.h"
#include "engine/platform/Window.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Sound.h"
#include "engine/world/Physics.h"

static double owed = 0;  // game time that no physics step has played yet
static std::atomic<bool> quitting = false;
static bool saidGoodbye = false, paused = false;
static double lastFrame = std::numeric_limits<double>::infinity();  // by the device clock; until the first: never

static std::mutex postedLock;
static std::vector<std::function<void()>> posted;

void Loop::Post(std::function<void()> call) {
    const std::lock_guard lock(postedLock);
    posted.push_back(std::move(call));
}

static void RunPosted() {
    std::vector<std::function<void()>> calls;
    {
        const std::lock_guard lock(postedLock);
        calls.swap(posted);
    }
    for (const auto& call : calls) Faults::Guard("a posted call", call);
}

static void MoveClocks(double seconds) {
    TimeScale::Refresh();
    Clock::frame++;
    Clock::realFrame = std::clamp(seconds, 0.0, Clock::kLongestFrame);
    Clock::gameFrame = Clock::realFrame * Clock::scale;
    Clock::real += Clock::realFrame;
    Clock::game += Clock::gameFrame;
}

static void RunPhysics() {
    owed += Clock::gameFrame;
    const double frame = std::exchange(Clock::gameFrame, Clock::kStep);
    for (; owed >= Clock::kStep - 1e-6 && Clock::scale > 0; owed -= Clock::kStep) {
        Physics::BeginStep();
        RunHooks(kPhysicsStep);
        Routines::RunPhysicsStep();
        Physics::Step();
    }
    Clock::gameFrame = frame;
    Physics::EndSteps(owed / Clock::kStep);
}

static void FlushPreferences() {
    Preferences().Flush();
    EncryptedPreferences().Flush();
}

// A phone tells its games that it goes to sleep, a computer does not. Those who never heard that the game was leaving
// then hear at least that it is back, before anything notes the new time.
static void NoticeHalt() {
    constexpr double kLongestHitch = 60;
    const double now = Clock::Device();
    const double halted = now - std::exchange(lastFrame, now);
    if (halted > kLongestHitch && !paused) Loop::onPause(false);
}

void Loop::Frame(double realSeconds) {
    NoticeHalt();
    MoveClocks(realSeconds);

    Input::RunFrame();
    Web::RunFrame();
    Worker::RunFrame();
    RunPosted();
    Scenes::RunFrame();

    RunPhysics();

    RunHooks(kFirstFrame);
    RunHooks(kEveryFrame);

    Routines::RunFrame();
    Tweens::RunFrame();

    RunHooks(kAfterFrame);
    if (laysOut)
        for (Canvas* canvas : Canvas::Roots()) Faults::Guard(canvas->node->name, "layout", [&] { canvas->LayOut(); });

    if (quitting && !std::exchange(saidGoodbye, true)) {
        onQuit();
        FlushPreferences();
    }
    Node::FreeDestroyed();
}

void Loop::Run(double realSeconds) {
    for (int64_t frames = std::llround(realSeconds * 60); frames > 0; frames--) Frame(1 / 60.0);
}

void Loop::Quit() { quitting = true; }
bool Loop::Quitting() { return quitting; }
bool Loop::Ended() { return saidGoodbye; }
void Loop::SetFrameRate(int perSecond) { Window::SetFrameRate(perSecond); }

bool Loop::Paused() { return paused; }

void Loop::Pause() {
    if (paused) return;
    NoticeHalt();
    paused = true;
    Input::ReleaseAll();
    onPause(true);
    Sounds::SetPaused(true);
    FlushPreferences();
}

void Loop::Resume() {
    if (std::exchange(paused, false)) {
        lastFrame = Clock::Device();
        onPause(false);
    }
    Sounds::SetPaused(false);
}
