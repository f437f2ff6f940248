// What every floor may ask of the game's host: whether the game is ready, saves to the server, and red dots.
// ActionArcadeSystem derives from it and carries the saves out; while there is no host they do nothing.
#pragma once

#include <functional>
#include <string_view>

#include "engine/base/Notice.h"

class Notification;

class GameHost {
public:
    inline static bool Initialized = false;  // the record is loaded and the game can be played
    inline static Notice<> OnGameInitialized;
    inline static bool IsNewUser = false;  // the account was made by this sign-in
    inline static bool stopSave = false;   // the record was synced or deleted: it is not written any more

    // ---- Saving
    // On the device, and on the server while that is open.
    static void ForceSaveUserData() { OnSaveForced(); }
    // A forced save after `delay` real seconds, unless the last one is less than `minimumInterval` seconds of game time
    // old or a newer request takes its place.
    static void TryRequestSetUserData(float minimumInterval, float delay) { OnSaveRequested(minimumInterval, delay); }

    // ---- Red dots
    static void SetNotification(std::string_view path, bool value);
    static Notification* GetNotification(std::string_view path);  // null: there is no such dot
    static void OnLevelUp();                                      // there are points for the mastery tree

protected:
    inline static Notice<> OnSaveForced;
    inline static Notice<float, float> OnSaveRequested;
};

// Now if the game is initialised, else once when it is, unless the owner is gone by then.
void WhenInitialized(Mortal* owner, std::function<void()> call);
