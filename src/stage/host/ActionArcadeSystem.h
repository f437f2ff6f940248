// The host of the game scene: brings all systems up in order, keeps them ticking, and mirrors the record to the server.
// Its class-level operations may be called while there is no host; those that need one then do nothing.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/SceneSingleton.h"
#include "data/GameHost.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Button;
class HeroStatSystem;
struct ResPacketSetUserData;
struct ResPacketVersionCheck;
struct RewardData;
struct SpecialPackageHistory;
enum class SpecialPackageType : int;

class ActionArcadeSystem : public SceneSingleton<ActionArcadeSystem>, public GameHost {
public:
    // ---- The steps that fill the title screen's bar; each counts once
    static constexpr int PROGRESS_AMOUNT = 13;
    inline static std::set<std::string> listStepProgress;
    static void AddLoadingProcess(std::string id) { listStepProgress.insert(std::move(id)); }

    // ---- Saving to the server
    static void HandleResponseSetUserData(const ResPacketSetUserData* res);

    // ---- Red dots and buttons that follow the player's progress
    static void CheckReinforcePopupEvent();
    static bool ShowNewbieRankingButtonIfPossible();
    static void ShowCardPointRewardAlert(const std::vector<RewardData>& rewards, uint64_t stage);

    // ---- Special offers
    static bool IsActiveSpecialPack(SpecialPackageType type);
    static void OpenSpecialPackage(SpecialPackageType type);
    static const std::vector<std::shared_ptr<SpecialPackageHistory>>& GetCurrentActivatedSpecialPackages();
    static const std::vector<std::shared_ptr<SpecialPackageHistory>>& GetExpiredSpecialPackages();
    static void RefreshSpecialPackagesData();  // ends those whose time is up

    // ---- The screen
    static void SetInputLock(bool on);  // no touch reaches anything
    static bool IsInputLocked() { return Instance && Instance->inputLock->ActiveSelf(); }
    static bool IsTutorial();  // a dialogue runs or is about to

    ActionArcadeSystem();
    ~ActionArcadeSystem() override;
    void Created() override;
    void FirstFrame() override { InitializeSystem(); }

private:
    // ---- The boot
    Routine InitializeSystem();
    Routine LoadUserData();
    bool TryLoadingStep(const std::function<void()>& step);  // false: it failed, and the player is told
    void StartHud();
    void InitializeDataSets(bool olderThanSkillReset);
    void BeginPlay();
    void CatchUp();
    static void RewardDataSync();
    void CheckPostBox();
    static void CheckRewardedWave();
    static void CheckMonsterCardPointReward();

    // ---- What goes on for as long as the scene lives
    void StartPeriodicRoutines();
    Routine EverySecond(void (*work)());
    Routine EveryRealSecond(void (*work)());
    Routine UpdatePetQuestNotifications();
    Routine SavePeriodically();
    Routine RepeatOwedSave();
    void ListenForSaves();
    void SaveNow();
    Routine SaveLater(float minimumInterval, float delay);
    static void SaveWhenServerIsOpen();
    static void HandleVersionCheckBeforeSave(const ResPacketVersionCheck* res);

    Node *cvsIngame{}, *inputLock{}, *loadFailed{};
    Button* buttonExit{};
    SCENE(Component, cvsIngame, inputLock, loadFailed, buttonExit)

    std::unique_ptr<HeroStatSystem> heroStatSystem;
    bool recordLoaded = false;
    double lastSaveRequested = 0;  // game time of the last forced save
    Routine requestWaitCoroutine;
};
