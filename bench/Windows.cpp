// The game on the screen of a large phone: its frames with the game's own part of drawing, and its windows.
#include "play/Windows.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <set>

#include "Bench.h"
#include "battle/field/ZTEntity.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Faults.h"
#include "engine/drawing/AtlasPainter.h"
#include "engine/drawing/Render.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/world/Camera.h"
#include "equipment/inventory/PopupEquipmentDetail.h"

namespace {

using Bench::Milliseconds;

// A frame, and the window that it showed.
struct Timed {
    enum Kind { kWarmUp, kBattle, kFirstOpening, kLaterOpening };
    Kind kind;
    PopupType window{};
    double milliseconds = 0;
};

struct NoSurface : Surface {
    void Begin(int, int, Color) override {}
    void Store(int, PixelRect, const Color*) override {}
    void Draw(int, std::span<const Vertex>, PixelRect) override {}
    std::vector<Color> Read() override { return {}; }
};

// Pictures are painted and triangles are made, but no driver is given them.
class Phone {
public:
    Phone() {
        Screen::SetPixels({2400, 1080});
        Play(5, {Timed::kWarmUp});  // the first frames paint the whole screen
    }

    void Play(double seconds, Timed timed) {
        const bool opens = timed.kind >= Timed::kFirstOpening;
        for (int frame = 0; frame < seconds * 60; frame++) {
            timed.milliseconds = Milliseconds([&] {
                if (opens && frame == 0) PopupManager::Open(timed.window);
                Frame();
            });
            frames.push_back(timed);
        }
        PopupManager::CloseAll();
    }

    std::vector<Timed> frames;

private:
    void Frame() {
        Loop::Frame(1 / 60.0);
        painter.Begin({}, AtlasPainter::Pace::Quick);
        Render::Frame(painter, Scenes::Root());
        painter.Flush();
    }

    NoSurface surface;
    AtlasPainter painter{surface};
};

// In a copy of this process, so that every run begins with the same game.
std::vector<Timed> RunOnce(void (*play)(Phone&)) {
    const std::string file = Bench::Folder("frames");
    const pid_t copy = fork();
    if (copy == 0) {
        Phone phone;
        const bool played = Faults::Guard("a run", [&] { play(phone); });
        Files::Write(file, {reinterpret_cast<const char*>(phone.frames.data()), phone.frames.size() * sizeof(Timed)});
        _exit(played && Faults::logged.empty() ? 0 : 1);
    }
    int status = 0;
    if (copy < 0 || waitpid(copy, &status, 0) != copy || status != 0) throw std::runtime_error("a run has failed");
    const std::string bytes = Files::Read(file).value();
    std::vector<Timed> frames(bytes.size() / sizeof(Timed));
    std::memcpy(frames.data(), bytes.data(), bytes.size());
    return frames;
}

// Even CPU time jumps by 20 ms now and then on a shared machine. What the game itself needs for a frame it needs in
// every run, so each frame counts with its least time.
struct ThreeRuns {
    explicit ThreeRuns(void (*play)(Phone&)) : runs{RunOnce(play), RunOnce(play), RunOnce(play)} {}

    // "NAME": the slowest frame of these kinds. "NAMENoisy": the slowest in any one run.
    void Report(benchmark::State& state, const std::string& name, std::set<Timed::Kind> kinds) {
        Timed slowest{};
        double noisy = 0;
        for (size_t i = 0; i < runs[0].size(); i++) {
            if (!kinds.contains(runs[0][i].kind)) continue;
            const auto [least, most] =
                std::ranges::minmax({runs[0][i], runs[1][i], runs[2][i]}, {}, &Timed::milliseconds);
            if (least.milliseconds > slowest.milliseconds) slowest = least;
            noisy = std::max(noisy, most.milliseconds);
        }
        state.counters[name] = slowest.milliseconds;
        state.counters[name + "Noisy"] = noisy;
        label += name + ": " + std::string(slowest.kind == Timed::kBattle ? "battle" : NameOf(slowest.window)) + " ";
        state.SetLabel(label);
    }

    const std::vector<Timed> runs[3];
    std::string label;
};

// `prepared`: those that show something of a caller's, and so have a view in the walk over all windows.
std::vector<PopupType> AllWindows(bool prepared) {
    std::vector<PopupType> types;
    for (const auto& [name, value] : NamesOf(PopupType()).entries)
        if (!PopupManager::TemplateOf(PopupType(value)).empty() && Views::All().contains(std::string(name)) == prepared)
            types.push_back(PopupType(value));
    return types;
}

// A view may play on by script, so only the building of its window and the frames after it are timed.
void OpenByView(Phone& phone, PopupType type) {
    const double building = Milliseconds([type] { PopupManager::GetPopup(type); });
    Views::All().at(std::string(NameOf(type))).open();
    const size_t first = phone.frames.size();
    phone.Play(1, {Timed::kFirstOpening, type});
    phone.frames[first].milliseconds += building;
    Bench::CloseWindows();
}

// The fight and the autosave stand still, so that only the windows count.
void OpenEachWindow(Phone& phone) {
    Script::Run("debug dontSave true");
    ZTEntity::ins->enabled = false;
    for (const PopupType type : AllWindows(false))
        for (const Timed::Kind kind : {Timed::kFirstOpening, Timed::kLaterOpening}) {
            phone.Play(1, {kind, type});
            phone.Play(0.5, {Timed::kWarmUp});
        }
    for (const PopupType type : AllWindows(true)) OpenByView(phone, type);
}

void OpenWindow(benchmark::State& state) {
    for (auto _ : state) {
        ThreeRuns runs(OpenEachWindow);
        runs.Report(state, "firstMs", {Timed::kFirstOpening});
        runs.Report(state, "againMs", {Timed::kLaterOpening});
    }
}
BENCHMARK(OpenWindow)->Iterations(1)->Unit(benchmark::kSecond);

// The player looks into another window every ten seconds.
void PlayTenMinutes(Phone& phone) {
    const std::vector<PopupType> windows = AllWindows(false);
    for (const PopupType type : windows) phone.Play(1, {Timed::kFirstOpening, type});
    for (size_t turn = 0; turn < 60; turn++) {
        phone.Play(8, {Timed::kBattle});
        phone.Play(2, {Timed::kLaterOpening, windows[turn % windows.size()]});
    }
}

void SlowestFrame(benchmark::State& state) {
    for (auto _ : state) ThreeRuns(PlayTenMinutes).Report(state, "worstMs", {Timed::kBattle, Timed::kLaterOpening});
}
BENCHMARK(SlowestFrame)->Iterations(1)->Unit(benchmark::kSecond);

// Every frame jumps further than a screen, so that each cell is bound anew.
void Browse(benchmark::State& state, const Node& window, int items, const std::function<void()>& before) {
    RecyclingList& grid = *window.GetBelow<RecyclingList>().at(0);
    Loop::Run(2);
    double worst = 0;
    for (int item = 0; auto _ : state)
        worst = std::max(worst, Milliseconds([&] {
                             before();
                             grid.ShowItem((item += 37) % items);
                             Loop::Frame(1 / 60.0);
                         }));
    state.counters["worstMs"] = worst;
    Bench::CloseWindows();
}

void BrowseFullBag(benchmark::State& state) {
    PopupEquipmentDetail::OpenAt(eEquipType::Weapon, 0);
    PopupEquipmentDetail& window = PopupEquipmentDetail::Get();
    window.SetEqClass(eWeaponClass::None);
    Browse(state, *window.node, EquipmentInventory::Capacity, [&] {
        window.SetReload();
        window.UpdateView();
    });
}
BENCHMARK(BrowseFullBag)->Iterations(600)->Unit(benchmark::kMillisecond);

void BrowseCards(benchmark::State& state) {
    const Node& window = *Opened<PopupModel>(PopupType::MonsterCard).node;
    window.Find("tabInventory")->Get<Button>()->Click();
    Browse(state, window, int(PlayerDataManager::GetMonsterCards().size()), [] {});
}
BENCHMARK(BrowseCards)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace
