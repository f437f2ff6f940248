// Measures the real game on the real content against its bounds (docs/speed.md). The program plays a first launch by
// script, and the script's last command runs the benchmarks, so each of them meets a battle that is under way.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include "Process.h"
#include "app/Application.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/AtlasPainter.h"
#include "engine/drawing/Render.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/script/Script.h"
#include "engine/world/Camera.h"
#include "play/FirstLaunch.h"
#include "rules/MonsterFormulas.h"

namespace {

const std::string kIntoBattle = kFirstLaunch + "reach 2 600\n";

const std::string folder = std::filesystem::temp_directory_path() / ("emberwake-bench-" + std::to_string(getpid()));

std::vector<std::string> Arguments(const std::string& phone, const std::string& script) {
    const std::string data = folder + "/" + phone;
    Files::Write(data + ".script", script);
    return {"--data", data, "--seed", "7", "--now", "2026/01/05 12:00:00", "--script", data + ".script"};
}

void OrdinaryPlay(benchmark::State& state) {
    for (auto _ : state) Loop::Run(1);
    state.counters["timesRealTime"] = {double(state.iterations()), benchmark::Counter::kIsRate};
}
BENCHMARK(OrdinaryPlay)->Iterations(600)->Unit(benchmark::kMillisecond);

// They neither hurt nor fall, so the fight stays as it is.
void FrameWith100Units(benchmark::State& state) {
    constexpr size_t kUnits = 100;
    const auto units = [] { return ZTEntity::ins->_myTeamList.size() + ZTEntity::ins->_enemyTeamList.size(); };
    const auto fill = [&] {
        const Vec3 hero = ZTEntity::GetHeroEntity()->GetPosition();
        for (size_t count = units(); count < kUnits; count++)
            Utils::CreateMonster("Enemy1", 1'000'000'000'000, 0, hero + Vec3(Random::Real(-8, 8), Random::Real(-4, 4)));
    };
    fill();
    Loop::Run(2);
    for (auto _ : state) {
        fill();  // the end of a stage clears the field
        Loop::Frame(1 / 60.0);
    }
}
BENCHMARK(FrameWith100Units)->Iterations(3600)->Unit(benchmark::kMillisecond);

// The game's own part of drawing: painting pictures and making triangles.
struct CountingSurface : Surface {
    void Begin(int, int, Color) override {}
    void Store(int, PixelRect, const Color*) override { pictures++; }
    void Draw(int, std::span<const Vertex>, PixelRect) override { calls++; }
    std::vector<Color> Read() override { return {}; }
    double pictures = 0, calls = 0;
};

// Ten minutes on a large phone. A corner shows six new icons a second, as inventories do.
void DrawnFrames(benchmark::State& state) {
    constexpr int kFirstFrames = 60;  // they paint the whole screen
    constexpr int kFramesPerIcon = 10;
    const Vec2 usual = Screen::Pixels();
    Screen::SetPixels({2400, 1080});
    const std::vector<std::string> icons = Sprites::Names();
    CountingSurface surface;
    AtlasPainter painter(surface);
    double worst = 0, mostPainted = 0;
    size_t frame = 0;
    for (auto _ : state) {
        Loop::Frame(1 / 60.0);
        const double before = surface.pictures;
        const std::clock_t start = std::clock();
        painter.Begin({});
        Render::Frame(painter, Scenes::Root());
        painter.Picture(Sprite(icons[frame / kFramesPerIcon % icons.size()]), {0, 0, 96, 96});
        painter.Flush();
        if (++frame < kFirstFrames) continue;
        worst = std::max(worst, 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC);
        mostPainted = std::max(mostPainted, surface.pictures - before);
    }
    state.counters["worstMs"] = worst;
    state.counters["mostPainted"] = mostPainted;
    state.counters["painted"] = surface.pictures;
    state.counters["calls"] = surface.calls / double(frame);
    Screen::SetPixels(usual);
}
BENCHMARK(DrawnFrames)->Iterations(36'000)->Unit(benchmark::kMillisecond);

void WriteRecordOf500KB(benchmark::State& state) {
    KZ::PlayerData record = PlayerDataManager::GetPlayerData();
    auto& items = record.equipmentInventory.itemList;
    const auto item = std::make_shared<EquipmentItem>(*items.at(0));
    item->listTranscendenceStat.assign(5, {.id = 1203, .stat = 0.137f});
    while (ToJson(record).size() < 500'000) items.insert(items.end(), 10, item);

    for (auto _ : state) benchmark::DoNotOptimize(ToJson(record));
    state.SetBytesProcessed(state.iterations() * int64_t(ToJson(record).size()));
}
BENCHMARK(WriteRecordOf500KB)->Unit(benchmark::kMillisecond);

double CpuOfEndedPrograms() {
    rusage used{};
    getrusage(RUSAGE_CHILDREN, &used);
    return double(used.ru_utime.tv_sec + used.ru_stime.tv_sec) +
           double(used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1e6;
}

double CpuOfLaunch(const std::string& script) {
    std::vector<std::string> words = Arguments("returning", script);
    words.insert(words.begin(), Process::Built("emberwake"));
    const double before = CpuOfEndedPrograms();
    if (Process(words).Wait() != 0) throw std::runtime_error("the game failed to play: " + script);
    return CpuOfEndedPrograms() - before;
}

// Of a returning player, in a process of its own. The shot makes it load its fonts and paint its pictures.
void StartTo(benchmark::State& state, const std::string& wait) {
    [[maybe_unused]] static const double first = CpuOfLaunch(kIntoBattle);
    for (auto _ : state) state.SetIterationTime(CpuOfLaunch(wait + "\nshot " + folder + "/shot.png"));
}
BENCHMARK_CAPTURE(StartTo, Title, "until gameName 1")->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(StartTo, Battle, "reach 1 1")->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** words) {
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 2;
    Script::Add("measure", [](std::string_view) { benchmark::RunSpecifiedBenchmarks(); });
    const std::vector<std::string> arguments = Arguments("new", kIntoBattle + "measure");
    const int status = Application::Run({arguments.begin(), arguments.end()});
    Files::DeleteFolder(folder);
    return status;
}
