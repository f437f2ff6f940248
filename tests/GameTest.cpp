#include "GameTest.h"

#include <cstdlib>
#include <vector>

#include "engine/Random.h"
#include "engine/Storage.h"

static std::string NewFolder() {
    std::string name = testing::TempDir() + "emberwake-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("cannot make " + name);
    return name;
}

GameTest::GameTest() : folder(NewFolder()), root(Scenes::Root()) {
    Files::SetDataFolder(folder);
    Clock::Drive(kStartDate);
    Random::Seed(1);
}

GameTest::~GameTest() {
    while (!root.children.empty()) root.children.back()->Destroy();
    Frame();
    EXPECT_EQ(Faults::logged, std::vector<std::string>());
    Files::DeleteFolder(folder);
}

std::string GameTest::TakeFault() {
    if (Faults::logged.empty()) return "no fault";
    std::string fault = Faults::logged.front();
    Faults::logged.erase(Faults::logged.begin());
    return fault;
}
