// The game without a window.
#include <sys/resource.h>

#include "Bench.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "engine/platform/Loop.h"
#include "rules/MonsterFormulas.h"
#include "ui/stack/PopupManager.h"

namespace {

double PeakMegabytes() {
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    // Linux gives ru_maxrss in kilobytes. It is the highest mark since the process began, so it
    // includes what ran before the benchmark.
    return double(used.ru_maxrss) / 1024;
}

void LatePlay(benchmark::State& state) {
    const uint64_t first = PlayerDataManager::GetStage();
    for (auto _ : state) {
        Loop::Run(1);
        PopupManager::CloseAll();
    }
    // Each pass plays one second of the game, so passes divided by the time they took tell how
    // much faster than real time it runs: 600 passes in 6 seconds give 100.
    state.counters["timesRealTime"] = {double(state.iterations()), benchmark::Counter::kIsRate};
    // Both are made double before the subtraction, since an unsigned difference would wrap if the
    // stage had gone down.
    state.counters["stages"] = double(PlayerDataManager::GetStage()) - double(first);
    state.counters["peakMB"] = PeakMegabytes();
}
BENCHMARK(LatePlay)->Iterations(600)->Unit(benchmark::kMillisecond);

// Those that are added neither hurt nor fall, so the fight stays as it is.
void FrameWith(benchmark::State& state, size_t monsters) {
    // Adds only what is missing from the enemy list, around the place where the hero stands at
    // that moment.
    const auto fill = [&] {
        const Vec3 hero = ZTEntity::GetHeroEntity()->GetPosition();
        for (size_t count = ZTEntity::ins->_enemyTeamList.size(); count < monsters; count++)
            Utils::CreateMonster("Enemy1", 1'000'000'000'000'000, 0,
                                 hero + Vec3(Random::Real(-8, 8), Random::Real(-4, 4)));
    };
    // The whole crowd is made and given two seconds before the timed loop, so its creation does
    // not count.
    fill();
    Loop::Run(2);
    for (auto _ : state) {
        fill();  // the end of a stage clears the field
        Loop::Frame(1 / 60.0);
    }
    // The benchmarks share one running game, so the crowd must not stay for the next one.
    ZTEntity::ins->EnemyAllKill();
}

// 3600 frames of 1/60 second are one minute of the game.
void LateFrame(benchmark::State& state) { FrameWith(state, 30); }
BENCHMARK(LateFrame)->Iterations(3600)->Unit(benchmark::kMillisecond);

void FrameWith100Monsters(benchmark::State& state) { FrameWith(state, 100); }
BENCHMARK(FrameWith100Monsters)->Iterations(3600)->Unit(benchmark::kMillisecond);

void WriteLargestRecord(benchmark::State& state) {
    const KZ::PlayerData& record = PlayerDataManager::GetPlayerData();
    // Without DoNotOptimize the compiler might drop the unused text and the work behind it.
    for (auto _ : state) benchmark::DoNotOptimize(ToJson(record));
    state.counters["KB"] = double(ToJson(record).size()) / 1000;
    // Saved once, outside the timed loop, and in CPU time of this thread, so waiting for the disk
    // is not in it.
    state.counters["wholeSaveMs"] = Bench::Milliseconds(PlayerDataManager::Save);
}
BENCHMARK(WriteLargestRecord)->Unit(benchmark::kMillisecond);

}  // namespace
