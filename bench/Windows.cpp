// The game on the screen of a large phone: its frames with the game's own part of drawing, and its windows.
#include "play/Windows.h"

#include "Bench.h"
#include "battle/field/ZTEntity.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Clock.h"
#include "engine/drawing/AtlasPainter.h"
#include "engine/drawing/Render.h"
#include "engine/platform/Loop.h"
#include "engine/world/Camera.h"
#include "equipment/inventory/PopupEquipmentDetail.h"

namespace {

using Bench::Milliseconds;
using Bench::Worst;

struct CountingSurface : Surface {
    void Begin(int, int, Color) override {}
    void Store(int, PixelRect, const Color*) override { pictures++; }
    void Draw(int, std::span<const Vertex>, PixelRect) override { calls++; }
    std::vector<Color> Read() override { return {}; }
    double pictures = 0, calls = 0;
};

// Pictures are painted and triangles are made, but no driver is given them.
class Phone {
public:
    Phone() {
        Bench::CloseWindows();
        Screen::SetPixels({2400, 1080});
        SlowestOf(2);  // the first frames paint the whole screen
    }
    ~Phone() { Screen::SetPixels(usual); }

    // The slowest frame of so many seconds. The player acts in the first of them.
    double SlowestOf(double seconds, std::function<void()> act = {}) {
        double slowest = 0;
        for (int frame = 0; frame < seconds * 60; frame++)
            slowest = std::max(slowest, Milliseconds([&] {
                                   if (act && frame == 0) act();
                                   Frame();
                               }));
        return slowest;
    }

    CountingSurface surface;

private:
    void Frame() {
        Loop::Frame(1 / 60.0);
        painter.Begin({}, AtlasPainter::Pace::Quick);
        Render::Frame(painter, Scenes::Root());
        painter.Flush();
    }

    const Vec2 usual = Screen::Pixels();
    AtlasPainter painter{surface};
};

// Those that need no preparation: the others are small, and are reached through these.
std::vector<PopupType> PlainWindows() {
    std::vector<PopupType> types;
    for (const auto& [name, value] : NamesOf(PopupType()).entries)
        if (!PopupManager::TemplateOf(PopupType(value)).empty() && !Views::All().contains(std::string(name)))
            types.push_back(PopupType(value));
    return types;
}

double Visit(Phone& phone, PopupType type, double seconds) {
    const double slowest = phone.SlowestOf(seconds, [type] { PopupManager::Open(type); });
    PopupManager::CloseAll();
    return slowest;
}

// The slowest frame while a window comes in. The fight stands still, so that none of its saves falls into that time.
void OpenWindow(benchmark::State& state) {
    ZTEntity::ins->enabled = false;
    Phone phone;
    Worst first, again;
    for (auto _ : state)
        for (const PopupType type : PlainWindows())
            for (Worst* worst : {&first, &again}) {
                const double time = Visit(phone, type, 1);
                if (getenv("V")) printf("%s %.1f%s", std::string(NameOf(type)).c_str(), time, worst == &first ? " " : "\n");
                worst->Note(time, std::string(NameOf(type)));
                phone.SlowestOf(0.5);
            }
    state.counters["firstMs"] = first.milliseconds;
    state.counters["againMs"] = again.milliseconds;
    state.SetLabel(first.where + "; " + again.where);
    ZTEntity::ins->enabled = true;
}
BENCHMARK(OpenWindow)->Iterations(1)->Unit(benchmark::kSecond);

// Ten minutes, in which the player looks into another window every ten seconds.
void SlowestFrame(benchmark::State& state) {
    Phone phone;
    const std::vector<PopupType> windows = PlainWindows();
    for (const PopupType type : windows) Visit(phone, type, 1);  // first openings have a bound of their own

    Worst worst;
    for (size_t turn = 0; auto _ : state) {
        const PopupType type = windows[turn++ % windows.size()];
        const double a = phone.SlowestOf(8), b = Visit(phone, type, 2);
        if (getenv("V")) printf("%.1f %s %.1f\n", a, std::string(NameOf(type)).c_str(), b);
        worst.Note(a, "battle");
        worst.Note(b, std::string(NameOf(type)));
    }
    state.counters["worstMs"] = worst.milliseconds;
    state.counters["painted"] = phone.surface.pictures;
    state.SetLabel(worst.where);
}
BENCHMARK(SlowestFrame)->Iterations(60)->Unit(benchmark::kMillisecond);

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
