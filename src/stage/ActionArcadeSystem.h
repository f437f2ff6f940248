// The host of the running game: brings all systems up in order and keeps them going. Its class-level operations may be
// called while there is no host, and then do nothing.
#pragma once

#include <set>
#include <string>
#include <string_view>

#include "core/SceneSingleton.h"
#include "engine/Notice.h"

class Notification;

class ActionArcadeSystem : public SceneSingleton<ActionArcadeSystem> {
public:
    inline static bool Initialized = false;  // the record is loaded and the game can be played
    inline static Notice<> OnGameInitialized;
    inline static bool IsNewUser = false;  // the account was made by this sign-in
    inline static bool stopSave = false;   // the record was synced or deleted: it is not written any more

    // ---- The steps that fill the title screen's bar; each counts once
    static constexpr int PROGRESS_AMOUNT = 13;
    inline static std::set<std::string> listStepProgress;
    static void AddLoadingProcess(std::string id) { listStepProgress.insert(std::move(id)); }

    static void WhenInitialized(Mortal* owner, std::function<void()> call);  // at once, if the game is

    // ---- Saving to the server
    static void ForceSaveUserData();
    // A forced save after `delay` seconds, unless the last one is less than `minimumInterval` old or a newer request
    // takes its place.
    static void TryRequestSetUserData(float minimumInterval, float delay);

    // ---- Red dots and buttons that follow the player's progress
    static void SetNotification(std::string_view path, bool value);
    static Notification* GetNotification(std::string_view path);  // or null
    static void OnLevelUp() { SetNotification("hero/mastery", true); }
    static void CheckReinforcePopupEvent();
    static void SetInputLock(bool on);
    static bool ShowNewbieRankingButtonIfPossible();
};
