// Keeps the lists of running and ended special offers, and starts one at the event "Enroll": docs/offers.md.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Notice.h"

struct SpecialPackageHistory;
enum class SpecialPackageType : int;

struct SpecialPackageSystem {
    // The same objects as in the player's record. One whose time is up stays among the running until the next sweep.
    using Histories = std::vector<std::shared_ptr<SpecialPackageHistory>>;
    inline static Histories CurrentActivated, Expired;
    inline static Notice<> OnHistoryUpdated;  // an offer has started, ended or been bought

    static void InitializeSystem(Mortal* host);  // listens as long as the host lives
    static void RefreshData();                   // both lists anew from the record

    // ---- An offer's life
    static void Request(SpecialPackageType type);      // raises "Enroll", which passes over what is in either list
    static SpecialPackageType Untold();                // whose window is still to open by itself, or None
    static void ActiveExpiredCheck();                  // the sweep
    static void ClaimReward(SpecialPackageType type);  // it was bought
    static void Forget(SpecialPackageType type);       // as if it had never been made

    // ---- All false for an offer that was never made
    static bool IsRunning(SpecialPackageType type);
    static bool IsSpecialPackagePurchased(SpecialPackageType type);
    static bool IsSpecialPackageExpired(SpecialPackageType type);

    // ---- The ladder of starter packs, by their numbers
    static constexpr int kStarterPacks = 5, kNoStarterPack = -1;
    static SpecialPackageType StarterPack(int number);
    static int GetLastestStarterPackId();  // the middle one before any was offered
    static int GetUpperStarterPack(int from);
    static int GetLowerStarterPack(int from);

private:
    static void OnEnrollPackageEvent(SpecialPackageType type);
};
