// The server's side of saving: the record is sent only after the server has said that it is open.
#include "data/player/PlayerDataManager.h"
#include "data/player/ServerStamp.h"
#include "data/spec/SpecDataManager.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Tween.h"
#include "net/login/ServerOptions.h"
#include "net/protocol/AccountPackets.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/SavePackets.h"
#include "net/protocol/Succeeded.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/frame/GameUIManager.h"

// As "Save and quit" does, but no server that is silent keeps the window open.
static void SaveAndQuit() {
    constexpr double kLongestWait = 3;
    if (!GameHost::Initialized || GameHost::stopSave) return Loop::Quit();
    Loop::Resume();  // a minimised game would hear no answer
    GameUIManager::ShowAlert("exit_save_desc");
    NetRequestSetUserData::Request([](const ResPacketSetUserData*) { Loop::Quit(); });
    After(kLongestWait, Loop::Quit).Real();
}

void ActionArcadeSystem::ListenForSaves() {
    Loop::close = SaveAndQuit;
    OnSaveForced.Add(this, [this] { SaveNow(); });
    OnSaveRequested.Add(this, [this](float minimumInterval, float delay) {
        requestWaitCoroutine.Stop();
        requestWaitCoroutine = SaveLater(minimumInterval, delay);
    });
}

void ActionArcadeSystem::SaveNow() {
    if (!recordLoaded) return;
    PlayerDataManager::AppendSave();
    SaveWhenServerIsOpen();
    lastSaveRequested = Clock::game;
}

Routine ActionArcadeSystem::SaveLater(float minimumInterval, float delay) {
    co_await RealSeconds(delay);
    if (Clock::game - lastSaveRequested >= minimumInterval) ForceSaveUserData();
}

Routine ActionArcadeSystem::SavePeriodically() {
    constexpr int32_t kUsualInterval = 600;
    const int32_t interval = SpecDataManager::GetOptionValue("SERVER_SAVE_INTERVAL");
    while (true) {
        co_await RealSeconds(interval > 0 ? interval : kUsualInterval);
        lastSaveRequested = 0;
        SaveWhenServerIsOpen();
    }
}

// At a growing interval, so that a server in trouble is not flooded with records.
Routine ActionArcadeSystem::RepeatOwedSave() {
    constexpr double kFirstWait = 5, kLongestWait = 300;
    for (double wait = kFirstWait;;) {
        co_await Until(ServerStamp::IsSaveOwed);
        const double due = Clock::real + wait;
        co_await Until([due] { return Clock::real >= due || !ServerStamp::IsSaveOwed(); });
        const bool owed = ServerStamp::IsSaveOwed();
        wait = owed ? std::min(wait * 2, kLongestWait) : kFirstWait;
        if (owed && !stopSave && !NetworkManager::IsStopNetwork) SaveWhenServerIsOpen();
    }
}

void ActionArcadeSystem::SaveWhenServerIsOpen() {
    NetRequestVersionCheck::Request({Instance.Get(), HandleVersionCheckBeforeSave});
}

void ActionArcadeSystem::HandleVersionCheckBeforeSave(const ResPacketVersionCheck* res) {
    if (!Succeeded(res)) return;
    if (res->data->optionData) ApplyServerOptions(*res->data->optionData);
    if (IsServerClosed(res->data->status)) GameUIManager::OpenServerClosedPopup();
    // After a sync, a deletion or a failed boot this record must not take the place of the one that the server holds.
    else if (IsServerOpen(res->data->status) && !stopSave && Instance->recordLoaded)
        NetRequestSetUserData::Request({Instance.Get(), HandleResponseSetUserData});
}

void ActionArcadeSystem::HandleResponseSetUserData(const ResPacketSetUserData* res) {
    if (res && res->data && res->data->optionData) ApplyServerOptions(*res->data->optionData);
}
