// When the record is written to the device, and the count of the play time.
#include "core/UserConfiguration.h"
#include "data/BatterySaver.h"
#include "data/GameHost.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/SaveJsonUtils.h"
#include "engine/io/Storage.h"
#include "net/protocol/NetworkManager.h"
#include "rules/TimerController.h"

namespace {

bool DontSave() { return UserConfiguration::Instance() && UserConfiguration::Instance()->dontSave; }

bool Suspended() { return NetworkManager::IsStopNetwork || TimerController::paused; }

}  // namespace

void PlayerDataManager::Save() {
    if (DontSave()) return;
    saveCalled = false;
    if (Suspended() || GameHost::stopSave) return;
    saveCalled = !LocalRecord::Write(SaveJsonUtils::SerializeObject(GetPlayerData()));
    Preferences().Flush();
    if (!saveCalled) OnSaved();
}

Routine PlayerDataManager::AutoSave() {
    co_await Until([] { return GameHost::Initialized; });
    while (!GameHost::stopSave) {
        co_await Until([] { return saveCalled; });
        Save();
        co_await RealSeconds(BatterySaver::safeMode ? 20 : 8);
    }
}

void PlayerDataManager::AppendSave() {
    if (GameHost::Initialized && !GameHost::stopSave && !DontSave() && Instance) Instance->saveRequested = true;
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
