/*
 * Runs the program from the command line to the exit status. `Run` reads the arguments,
 * `ConnectEngine` hands over the hooks and commands, and `Play` starts the engine, connects the
 * server, builds the first scene and then runs the script or loops until the quit. The hooks come
 * first because a script may use the commands as soon as it runs. `Play` catches its own
 * exceptions, so the shutdown in `Run` follows a failure as well.
 */
#include "app/Application.h"

#include <malloc.h>

#include <csignal>
#include <fstream>
#include <iostream>

#include "analytics/links/DeepLinks.h"
#include "app/Arguments.h"
#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/Localize.h"
#include "data/NotificationSystem.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "debug/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/canvas/Widgets.h"
#include "engine/drawing/Fonts.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/platform/Window.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/script/Script.h"
#include "engine/world/Camera.h"
#include "progression/model/TutorialSwitch.h"
#include "server/LocalServer.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/PopupLanguage.h"

static void WriteRecord(std::string_view file) {
    if (!PlayerDataManager::playerData) throw std::runtime_error("no player has signed in");
    // `std::endl` flushes, so a full disk shows in the stream's state here and not unseen in its
    // destructor.
    if (!(std::ofstream(std::string(file)) << ToJson(*PlayerDataManager::playerData) << std::endl))
        throw std::runtime_error("cannot write '" + std::string(file) + "'");
}

static void OpenWindow(std::string_view name) {
    if (!PopupManager::Instance) throw std::runtime_error("this scene has no windows");
    PopupManager::Open(ValueNamed<PopupType>(name));
}

// What waits behind a window comes after it, and an offer a second after the last.
static void CloseWindows(std::string_view) {
    constexpr int kMost = 50;
    int closed = 0;
    // The first second lets waiting windows appear, and the 1.1 seconds between rounds outlast an
    // offer's delay. A 51st round throws, or a window that opens itself again would keep the
    // script here for good.
    for (Script::Run("run 1"); PopupManager::IsAnyOpened(); Script::Run("run 1.1")) {
        if (++closed > kMost) throw std::runtime_error(Script::openWindow() + " does not stay closed");
        PopupManager::CloseAll();
    }
}

static void ListRedDots(std::string_view) {
    if (!NotificationSystem::ins) throw std::runtime_error("this scene has no red dots");
    for (const std::string& path : NotificationSystem::ins->Lit()) std::cout << path << std::endl;
}

static void SwitchTutorial(std::string_view state) {
    if (state != "on" && state != "off") throw std::runtime_error("the tutorial is 'on' or 'off'");
    TutorialSwitch::Set(state == "on");
}

void Application::ConnectEngine() {
    localize = ToLocalizedString;
    clickSound = [](std::string_view clip) { ZTSound::PlaySound(clip); };
    Script::openWindow = [] {
        const PopupModel* window = PopupManager::LastOpened();
        return window ? window->PopupKey() : std::string();
    };
    Script::Add("record", WriteRecord);
    Script::Add("open", OpenWindow);
    Script::Add("close", CloseWindows);
    Script::Add("dots", ListRedDots);
    Script::Add("tutorial", SwitchTutorial);
    Script::Add("link", DeepLinks::Open);
    Script::Add("language",
                [](std::string_view code) { PopupLanguage::SetLanguage(UserConfiguration::LanguageOf(code)); });
    // `reach 5` holds the script until the stage is 5 or higher. `Initialized` is asked first, so
    // the stage is not read before the system is up.
    Script::AddWait("reach", [](double stage) {
        return ActionArcadeSystem::Initialized && double(PlayerDataManager::GetStage()) >= stage;
    });
}

static std::string ReadScript(const std::string& file) {
    if (file == "-") return {std::istreambuf_iterator<char>(std::cin), {}};
    if (const auto text = Files::Read(file)) return *text;
    throw std::runtime_error("cannot read the script " + file);
}

// Saves and pictures need megabytes for a moment. Were these handed back to the system each time, getting them again
// would cost a frame more than the work itself.
static void KeepFreedMemory() {
    // This is 32 MiB. Smaller blocks then come from the heap and not from a mapping of their own,
    // and the top of the heap is given back only when more than that lies free there.
    constexpr int kKeptBytes = 32 << 20;
    mallopt(M_MMAP_THRESHOLD, kKeptBytes);
    mallopt(M_TRIM_THRESHOLD, kKeptBytes);
}

constexpr std::string_view kFillsScreen = "fills_screen", kMaximised = "window_maximised", kWidth = "window_width",
                           kHeight = "window_height";

static Window::Shape KeptShape() {
    const Window::Shape first;
    return {{double(PlayerPrefEx::getInt(kWidth, int(first.size.x))),
             double(PlayerPrefEx::getInt(kHeight, int(first.size.y)))},
            PlayerPrefEx::getInt(kMaximised) == 1,
            PlayerPrefEx::getInt(kFillsScreen) == 1};
}

static void KeepShape(const Window::Shape& shape) {
    PlayerPrefEx::setInt(kWidth, int(shape.size.x));
    PlayerPrefEx::setInt(kHeight, int(shape.size.y));
    PlayerPrefEx::setInt(kMaximised, shape.maximised);
    PlayerPrefEx::setInt(kFillsScreen, shape.fillsScreen);
}

static void StartEngine(const Arguments& arguments) {
    KeepFreedMemory();
    Log::verbose = arguments.verbose;
    Files::ClaimDataFolder(arguments.data.value_or(Files::Root()));  // better no game than one that cannot be saved
    Fonts::CheckFiles();
    if (arguments.seed) Random::Seed(*arguments.seed);
    // A script always drives the clock; without `--now` it starts from the current date.
    if (arguments.now || arguments.script) Clock::Drive(arguments.now.value_or(Clock::Date()));
    // The handler only asks the loop to quit, so `PlayUntilQuit` returns normally and still keeps
    // the window's shape and the preferences.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { Loop::Quit(); });
    // Otherwise a write to a closed pipe or socket would end the process; now the write itself
    // fails.
    std::signal(SIGPIPE, SIG_IGN);

    // A script starts from the default shape, so the window a player last left does not alter its
    // run. A given size also ends the maximised state: a kept, maximised 1920x1080 with `--size
    // 1280x720` becomes 1280x720, not maximised.
    Window::Shape shape = arguments.script ? Window::Shape() : KeptShape();
    if (arguments.size) shape = {*arguments.size, false, shape.fillsScreen};
    // This stands before the return because a run without a window has a screen size too.
    Screen::SetPixels(shape.size);
    if (!arguments.WantsWindow()) return;
    if (Window::Open("Emberwake", Sprite("loading_flame"), shape)) Sounds::Open();
    else if (arguments.script) Log::Info("there is no display: the script runs without a window");
    else throw std::runtime_error("there is no display to play on; --headless --script FILE plays without one");
}

static void LoadFirstScene(const std::string& name) {
    Theme::Colour("night");  // a broken theme or sprite table shows now, and not in the middle of a screen
    Sprites::Names();
    Node* scene = Resources::Build("scenes/" + name, Scenes::Root());
    scene->SetActive(true);
    // The scene gets one frame before the first script command or the loop.
    Loop::Frame(1 / 60.0);
}

// In the background nothing is saved and the time counts as time away, so a minimised window stands still as a phone
// does.
static void PlayUntilQuit() {
    while (!Loop::Ended()) {
        Window::Feed();
        // A paused loop gets its frames again once it is quitting, so that it can still end.
        if (!Loop::Paused() || Loop::Quitting()) Loop::Frame(Window::LastFrame());
        Window::Present();
    }
    if (!Window::IsOpen()) return;
    KeepShape(Window::GetShape());
    Preferences().Flush();  // the last frame has written the others
}

static bool Play(const Arguments& arguments) try {
    // Read before the engine starts, so a missing script fails before a folder is claimed or a
    // window opens.
    const std::string script = arguments.script ? ReadScript(*arguments.script) : "";
    StartEngine(arguments);
    if (arguments.debugMenu) DebugOptions::Offer();
    LocalServer::ConnectGame(arguments.server);
    DeepLinks::Open(arguments.link);
    LoadFirstScene(arguments.scene);
    if (arguments.script) Script::Run(script);
    else PlayUntilQuit();
    return true;
} catch (const std::exception& error) {
    std::cerr << "emberwake: " << error.what() << '\n';
    return false;
}

int Application::Run(const std::vector<std::string_view>& words) {
    Arguments arguments;
    try {
        arguments = Arguments::Read(words);
    } catch (const std::exception& error) {
        std::cerr << "emberwake: " << error.what() << "\n\n" << Arguments::Usage();
        return 2;
    }
    if (arguments.help) {
        std::cout << Arguments::Usage();
        return 0;
    }

    ConnectEngine();
    const bool played = Play(arguments);
    Loop::Quit();
    // A script can end with the loop still running. This last frame lets the quit take effect,
    // with no time passing.
    if (!Loop::Ended()) Loop::Frame(0);
    Window::Close();
    // Faults count against a script alone; a game that was played in the loop still gives 0.
    const bool faulty = arguments.script && !Faults::logged.empty();
    if (faulty) std::cerr << "emberwake: the run logged faults, first: " << Faults::logged.front() << '\n';
    return played && !faulty ? 0 : 1;
}
