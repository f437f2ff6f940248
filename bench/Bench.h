// What the benchmarks share: docs/speed.md.
#pragma once

#include <benchmark/benchmark.h>

#include <ctime>
#include <string>
#include <vector>

namespace Bench {

// The CPU time of this thread, so that a busy machine changes little.
template <class Work>
double Milliseconds(Work&& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

inline const std::string kLatePhone = "late";  // a copy of the data folder, made before anything is measured
inline const std::string kFirstDay = "2026/01/05 12:00:00";
std::string Folder(const std::string& phone);
std::vector<std::string> Arguments(const std::string& phone, const std::string& now, const std::string& script);

void MakeLateRecord();  // of a new player's, in the running game
void CloseWindows();

}  // namespace Bench
