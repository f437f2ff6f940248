/*
 * Gives each test a new data folder, a driven clock at a fixed date and a fixed random seed, and
 * then plays the game through scripts, input and frames. Waiting means running frames, not
 * sleeping. At the end the scene is emptied, and any fault still logged fails the test, so a test
 * that provokes one has to collect it with TakeFault.
 */
#include "GameTest.h"

#include <cstdlib>
#include <vector>

#include "app/Application.h"
#include "engine/base/Random.h"
#include "engine/canvas/Input.h"
#include "engine/io/Storage.h"
#include "engine/scene/Blueprint.h"
#include "engine/script/Probe.h"
#include "engine/script/Script.h"

static std::string NewFolder() {
    // mkdtemp replaces the six X in place, so `name` is the folder's real path afterwards.
    std::string name = testing::TempDir() + "emberwake-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("cannot make " + name);
    return name;
}

GameTest::GameTest() : folder(NewFolder()), root(Scenes::Root()) {
    // Folder, clock and seed come first, so that connecting the engine already finds them in
    // place.
    Files::SetDataFolder(folder);
    Clock::Drive(kStartDate);
    Random::Seed(1);
    Application::ConnectEngine();
}

GameTest::~GameTest() {
    while (!root.children.empty()) root.children.back()->Destroy();
    // One more frame after the nodes are gone, so that faults which show up only then are still
    // caught below.
    Frame();
    EXPECT_EQ(std::exchange(Faults::logged, {}), std::vector<std::string>());
    Files::DeleteFolder(folder);
}

std::string GameTest::TakeFault() {
    if (Faults::logged.empty()) return "no fault";
    std::string fault = Faults::logged.front();
    Faults::logged.erase(Faults::logged.begin());
    return fault;
}

Node* GameTest::Show(std::string_view name) { return Script::Show(name); }

Node* GameTest::ShowXml(std::string_view xml) {
    Blueprints::Define("tested", xml);
    return Show("tested");
}

void GameTest::Tap(std::string_view name, int nth) { Play("tap " + std::string(name) + " " + std::to_string(nth)); }

void GameTest::Drag(Vec2 from, Vec2 to, bool letGo) {
    constexpr int kFrames = 10;
    Input::Press(from);
    for (int i = 1; i <= kFrames; i++) {
        // Ten equal steps with a frame each: a drag from 0 to 100 passes 10, 20 and so on, and
        // ends exactly on 100.
        Input::Move(from + (to - from) * i / kFrames);
        Frame();
    }
    if (!letGo) return;
    Input::Release();
    Frame();
}

bool GameTest::Visible(std::string_view name, int nth) { return Probe::FindVisible(name, nth) != nullptr; }
Node& GameTest::Find(std::string_view name, int nth) { return Probe::GetVisible(name, nth); }
std::string GameTest::TextOf(std::string_view name, int nth) { return Probe::TextOf(Find(name, nth)); }
void GameTest::Play(std::string_view script) { Script::Run(script); }

static constexpr double kLongFrame = 1 / 20.0;  // physics keeps its own step

void GameTest::Wait(double seconds) {
    // The margin of half a frame keeps rounding from adding one: 0.1 seconds take two frames of
    // 0.05, and 0.02 seconds take none.
    for (const double end = Clock::real + seconds; end - Clock::real > kLongFrame / 2;) Frame(kLongFrame);
}

double GameTest::RunUntil(const std::function<bool()>& done, double most) {
    const double start = Clock::real;
    // The condition is asked before the first frame, so one that already holds returns 0 and runs
    // nothing.
    for (; !done(); Frame(kLongFrame))
        if (Clock::real - start > most) throw std::runtime_error("waited in vain");
    return Clock::real - start;
}
