// Measures the real game on the real content against its bounds (docs/speed.md). The program plays a first launch by
// script, and the script's last command makes a late record and runs the benchmarks in its battle.
#include <unistd.h>

#include <filesystem>

#include "Bench.h"
#include "app/Application.h"
#include "data/player/PlayerDataManager.h"
#include "engine/io/Storage.h"
#include "engine/script/Script.h"
#include "play/FirstLaunch.h"

namespace fs = std::filesystem;

std::string Bench::Folder(const std::string& phone) {
    return fs::temp_directory_path() / ("emberwake-bench-" + std::to_string(getpid())) / phone;
}

std::vector<std::string> Bench::Arguments(const std::string& phone, const std::string& now, const std::string& script) {
    const std::string data = Folder(phone);
    Files::Write(data + ".script", script);
    return {"--data", data, "--seed", "7", "--now", now, "--script", data + ".script"};
}

static void Measure(std::string_view) {
    Bench::MakeLateRecord();
    PlayerDataManager::Save();
    fs::copy(Files::Root(), Bench::Folder(Bench::kLatePhone), fs::copy_options::recursive);
    benchmark::RunSpecifiedBenchmarks();
}

int main(int count, char** words) {
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 2;
    Script::Add("measure", Measure);
    auto arguments = Bench::Arguments("own", Bench::kFirstDay, kFirstLaunch + "reach 1 10\nrun 1\nmeasure");
    arguments.push_back("--debug-menu");
    const int status = Application::Run({arguments.begin(), arguments.end()});
    Files::DeleteFolder(Bench::Folder(""));
    return status;
}
