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

using Player = PlayerDataManager;

bool Suspended() { return NetworkManager::IsStopNetwork || TimerController::paused; }

// The call for a save is over, whether one may be written now or not.
bool TakeCall() {
    if (UserConfiguration::DontSave()) return false;
    Player::saveCalled = false;
    return !Suspended() && !GameHost::stopSave;
}

std::string RecordText() { return SaveJsonUtils::SerializeObject(Player::GetPlayerData()); }

// Nothing depends on this save yet, so no frame waits for the disk. One that failed is repeated by `Save`, which tells
// the player, and `OnSaved` those who wait for it.
void SaveLater() {
    if (LocalRecord::HasFailed()) return Player::Save();
    if (!TakeCall()) return;
    LocalRecord::WriteLater(RecordText());
    Preferences().FlushLater();
}

}  // namespace

void PlayerDataManager::Save() {
    if (!TakeCall()) return;
    saveCalled = !LocalRecord::Write(RecordText());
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
        co_await Until([&] { return saveCalled || wasTouched() || LocalRecord::HasFailed(); });
        SaveLater();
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
