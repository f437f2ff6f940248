/*
 * Builds a running game around a new player record: the tables and the timer first, then the event
 * bus, then the managers, which Start makes and loads. Analytics events gather in `reports` until
 * a test takes them by name. Restart drops the managers and the static state of the player, lets
 * the clock pass and calls Start again.
 */
#include "PlayerTest.h"

#include "analytics/Parameters.h"
#include "core/GameEventManager.h"
#include "core/Timer.h"
#include "engine/io/Storage.h"
#include "rules/TimerController.h"
#include "stage/host/ActionArcadeSystem.h"

PlayerTest::PlayerTest() {
    TestTables::Load();
    Timer::Start(Utils::ConvertFromUnixTimestamp(kStartDate));
    Make<GameEventManager>()->EveryFrame();
    Analytics::OnRaised.Add(GameEventManager::Instance.Get(), [this](std::string_view name, const auto& own) {
        std::string text;
        // The first value gets no comma: three values become "a,b,c", and an event without any
        // gives an empty text.
        for (const Analytics::Parameter& one : own) text += (&one == own.begin() ? "" : ",") + one.ValueText();
        reports.emplace_back(name, text);
    });
    Start();
    Record().DynamicSeasonEvent.IsShowAlert = true;  // or the festival's announcement would cover the HUD
    // Events of the start itself are dropped, so that a test finds only what came after.
    reports.clear();
}

PlayerTest::~PlayerTest() {
    EXPECT_EQ(TakeReports("SPEC_OPTION_NULL"), std::vector<std::string>()) << "tests/tables/Options.cpp lacks these";
    GameEventManager::Instance->Destroy();  // its listener must not outlive `reports`
}

void PlayerTest::Start() {
    managers = Make<PlayerDataManager>()->node;
    managers->Add<TimerController>();
    Player::LoadForAccount();
    Player::Initialize();
    ActionArcadeSystem::Initialized = true;
}

void PlayerTest::Restart(double secondsAway) {
    managers->Destroy();
    // Static state survives the managers and would carry the old game into the new one.
    ActionArcadeSystem::Initialized = Player::saveCalled = false;
    Player::playerData = nullptr;
    TimerController::periodicItems.clear();
    Files::SetDataFolder(folder);
    Clock::Sleep(secondsAway);
    Start();
}

std::vector<std::string> PlayerTest::TakeReports(std::string_view name) {
    std::vector<std::string> taken;
    for (const auto& [event, values] : reports)
        if (event == name) taken.push_back(values);
    // Reports of other names stay for later calls.
    std::erase_if(reports, [&](const auto& report) { return report.first == name; });
    return taken;
}
