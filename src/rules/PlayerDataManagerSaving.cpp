// When the record is written to the device, and the count of the play time.
#include <algorithm>

#include "core/UserConfiguration.h"
#include "data/BatterySaver.h"
#include "data/GameHost.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/SaveJsonUtils.h"
#include "engine/canvas/Input.h"
#include "engine/io/Storage.h"
#include "net/protocol/NetworkManager.h"
#include "rules/TimerController.h"

namespace {

bool Suspended() { return NetworkManager::IsStopNetwork || TimerController::paused; }

}  // namespace

void PlayerDataManager::Save() {
    if (UserConfiguration::DontSave()) return;
    saveCalled = false;
    if (Suspended() || GameHost::stopSave) return;
    saveCalled = !LocalRecord::Write(SaveJsonUtils::SerializeObject(GetPlayerData()));
    Preferences().Flush();
    if (!saveCalled) OnSaved();
}

// Not every change calls for a save: a costume is put on, gear is merged. All begin with a touch, though, so the
// autosave goes on until a whole pause after the last one.
Routine PlayerDataManager::AutoSave() {
    constexpr double kPause = 8, kPauseInTheDark = 20;
    co_await Until([] { return GameHost::Initialized; });
    double lastSave = std::max(Clock::real, kPause);  // so that a launch without a touch writes nothing
    const auto wasTouched = [&] { return lastSave < Clock::real - Input::IdleSeconds() + kPause; };
    while (!GameHost::stopSave) {
        co_await Until([&] { return saveCalled || wasTouched(); });
        Save();
        lastSave = Clock::real;
        co_await RealSeconds(BatterySaver::safeMode ? kPauseInTheDark : kPause);
    }
}

void PlayerDataManager::AppendSave() {
    if (GameHost::Initialized && !GameHost::stopSave && !UserConfiguration::DontSave() && Instance)
        Instance->saveRequested = true;
}

void PlayerDataManager::AfterFrame() {
    if (std::exchange(saveRequested, false)) Save();
}

Routine PlayerDataManager::CountPlayTime() {
    while (true) {
        if (!Suspended()) GetGamePlayData().playtime++;
        co_await RealSeconds(1);
    }
}
