// The stage controller: runs the stages one after the other, each through its mode, moves the player up and down the
// ladder, and pays what the battle earns.
//
// One turn of the loop: EnterStage fades out, ResetStage sets the field up, the hero walks in, the mode plays; then
// StageClear or OnFailStage leads to the next EnterStage.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "battle/field/StageOnField.h"
#include "engine/base/Notice.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "stage/loop/Dungeon.h"

class BackgroundSpawner;
class CvsRush;
class Entity;
class HeroEntity;
class HeroFlight;
class SoulEntity;
class Tween;
class Visual;
class WeaponProficiency;
struct EnhanceDungeonData;

class ZTGame : public Component, public StageOnField {
public:
    static constexpr int kBossMusic = 1;

    inline static Ref<ZTGame> ins;
    inline static bool rushLock = false;       // a rebirth runs
    inline static Notice<> OnEventClearStage;  // a stage or a dungeon was cleared, or swept
    inline static Notice<> OnEventRebirth;     // a rebirth or a rush has been paid
    Notice<> OnEventLevelUp;                   // once for each level

    // ---- The loop
    void OnGameInitialized();                      // the first fade-in
    void EnterStage(eStageType type, bool force);  // unforced it waits for a change that is under way
    void RestartStage();                           // after a move along the ladder; a dungeon is played on
    void ResetStage(double delay, double fadeSpeed);
    void StopDungeon();
    template <class T>
    T* Mode() const {
        return node->GetBelow<T>().at(0);
    }
    static bool IsBossStage(uint64_t stage);

    // ---- How a stage ends. `state` and `amount` are a dungeon's figures for the reports; -1: none.
    void StageClear(const WaveClearInfo& waveClearInfo, int state, int amount);
    void StageClear(bool isBonus, bool fadeEffect, int state, int amount);
    void OnFailStage(eStageType stageType, std::string_view reason, int state, int amount);

    // ---- Music and screen
    void RefreshBgm(eStageType stageType);
    void InGameFade(double fadeValue, double duration, bool showBgChange = false, std::function<void()> callBack = {});
    bool HasWalkedIn() const;  // the hero stands on the new field, and the fight has not begun
    double Darkness() const;   // of the field, between two stages: 0 to 1
    bool IsFadedOut() const { return Darkness() == 1; }
    bool IsFaded() const { return Darkness() > 0; }
    void SkillFade(double fadeValue, double duration);  // the backdrop of ultimate skills

    // ---- Pay
    void AddExp(int addExp);
    void AddGold(Entity* killed);
    void AddSkillPoint(Entity* killed);
    // Pays what a clear has won, and answers what shows it: that may wait, the record may not.
    std::function<void()> PayClear(eStageType stageType, int state, int amount);
    void DungeonClearReward(eStageType stageType, int state, int amount) { PayClear(stageType, state, amount)(); }
    static void RefreshShopNoti();

    // ---- Pets
    void PetRefreshIngame();  // puts the equipped ones on the field

    // ---- The tutorial's stage
    void StartTutorialLevel();
    void ExitTutorial();

    // ---- Rebirth and rush
    bool Rebirth();  // false: the stage is not free, and nothing has changed
    void Rush();
    bool IsFlying() const override { return _isRebirthing || _isRush; }
    // The hero climbs the stages, and is not on the way into a dungeon, a rebirth or a rush.
    bool IsFree() const { return _stageType == eStageType::Wave && !_isCoroutine && !IsFlying(); }
    void ResetartRush();  // the rush goes further, so its end is put off

    // ---- As the battle sees it
    eStageType Type() const override { return _stageType; }
    bool IsPlaying() const override { return _isPlaying; }
    const EnhanceDungeonData* ScrollFloor() const override {
        return _stageType == eStageType::Relics ? _selectEnhanceData.get() : nullptr;
    }
    void HeroHasFallen() override { OnFailStage(_stageType, "player_dead", -1, -1); }
    Rect Room() const override;

    void Created() override;
    void FirstFrame() override { Start(); }
    void EveryFrame() override;

    eStageType _stageType = eStageType::Wave;
    bool _isPlaying = false;      // the mode runs
    bool _isCoroutine = false;    // a stage change, a rebirth or a rush waits for its turn
    bool _isChangeStage = false;  // from the fade-out, or the launch, until the next mode starts
    bool _isRebirthing = false, _isRush = false;
    bool lostLastFight = false;          // until a stage has been won; leaving a dungeon is no defeat
    std::string _lostName, _lostNumber;  // the change leads away from a defeat there; empty: from none
    int _targetBossIdx = 1;              // the region whose monsters come

    // ---- Set by the dungeons
    int _diff = 0;  // the level, counted from 0
    int _goldStageCount = 0;
    std::shared_ptr<EnhanceDungeonData> _selectEnhanceData;  // the chosen floor of the scroll dungeon

    // ---- What the open level-up window shows; all 0 while there is none
    int _levelUpStartLv = 0, _levelUpJewel = 0, _levelUpPoint = 0;

private:
    Routine Start();
    Routine UpdateRushCool();
    Routine ChangeStage(eStageType type, bool force);
    void EndPlay();
    void SetUpField(double fadeSpeed);
    void RefreshButtons() const;
    void RefreshBg();
    bool IsBgChangeUI();
    Routine AnnounceRegion();
    void NextWave();
    void StartMode();
    void HeroMove();
    Tween& WalkHero(double distance, double seconds, float pace = -1);
    void WalkOn(bool stand);
    bool IsInterrupted() const { return _isChangeStage || IsFlying(); }
    Tween& Later(double seconds, std::function<void()> step);
    std::string StepId(std::string_view name) const { return std::string(name) + std::to_string(node->id); }

    void LeaveStage();
    Routine AwaitStageChange();
    void SetSides(bool active);
    void Land();
    void DropNextStage();
    Routine FlyBack();
    void EndRebirth();
    void ShowRebirthReward();
    Routine FlyAhead();
    void RunRush();
    void PayRush();
    void EndRush();

    void AdvanceStage(const WaveClearInfo& waveClearInfo);
    void FailWave(std::string_view reason);
    void ReportDungeonEnd(eStageType stageType, std::string_view result, int state, int amount) const;
    Routine CountNoviceFailure();

    void LevelUp();
    static void OnWeaponLevelUp(const WeaponProficiency& proficiency);
    Routine ShowRewardByWaiting();

    HeroEntity* heroEntity{};
    Visual *sprInGameFade{}, *skillFade{};
    std::vector<Dungeon*> dungeonList;
    std::vector<SoulEntity*> petList;  // by pet id
    BackgroundSpawner* backgroundSpawner{};
    Node* goBgChangeUI{};  // names a new region
    HeroFlight* flight{};
    CvsRush* cvsRush{};
    SCENE(Component, flight, cvsRush, heroEntity, sprInGameFade, skillFade, dungeonList, petList, backgroundSpawner,
          goBgChangeUI)

    uint64_t _rebirthStoneCnt = 0;  // paid already, and still to be shown
    int _waveCnt = 0;               // modes started since the day was last counted
    int _tempBgIdx = 0;             // the region that was shown last, counted from 0
    double _startTime = 0;          // of the stage, by the device clock
    Routine cardRewards, regionName;
};
