// What is measured in a process of its own, by the CPU time of that.
#include <sys/resource.h>

#include "Bench.h"
#include "Process.h"
#include "play/FirstLaunch.h"

namespace {

double CpuOfEndedPrograms() {
    rusage used{};
    getrusage(RUSAGE_CHILDREN, &used);
    return double(used.ru_utime.tv_sec + used.ru_stime.tv_sec) +
           double(used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1e6;
}

double CpuOf(std::string_view program, std::vector<std::string> words) {
    words.insert(words.begin(), Process::Built(program));
    const double before = CpuOfEndedPrograms();
    if (Process(words).Wait() != 0) throw std::runtime_error(words[0] + " failed to play " + words.back());
    return CpuOfEndedPrograms() - before;
}

// From the first launch on, with the story and the tutorial.
void OrdinaryPlay(benchmark::State& state) {
    constexpr int kSeconds = 600;
    const std::string script = kFirstSignIn + "play " + std::to_string(kSeconds);
    for (auto _ : state) {
        const double cpu = CpuOf("emberwake-bot", Bench::Arguments("new", Bench::kFirstDay, script));
        state.SetIterationTime(cpu);
        state.counters["timesRealTime"] = kSeconds / cpu;
    }
}
BENCHMARK(OrdinaryPlay)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

// Of the late player, an hour later. The shot makes the game load its fonts and paint its pictures.
void StartTo(benchmark::State& state, const std::string& wait) {
    const std::string script = wait + "\nshot " + Bench::Folder("shot.png");
    for (auto _ : state)
        state.SetIterationTime(CpuOf("emberwake", Bench::Arguments(Bench::kLatePhone, "2026/01/05 13:00:00", script)));
}
BENCHMARK_CAPTURE(StartTo, Title, "until gameName 1")->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(StartTo, Battle, "reach 12000 1")->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
