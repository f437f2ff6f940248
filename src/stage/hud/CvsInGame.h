// The controls and displays that lie over the battle: the sticks, automatic play, the weapon swap and the bars. Its
// template is hud/Hud, which is shown shortly after loading; until then the class-level operations do nothing.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/StageType.h"
#include "data/spec/WeaponClass.h"
#include "engine/base/Notice.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "rules/HeroOnField.h"
#include "stage/hud/InGameSliderType.h"

class BiweeklyEventCanvasIcon;
class Button;
class Entity;
class Group;
class Image;
class InGameSlider;
class LongPressButton;
class Particles;
class Puppet;
class SkillEntity;
class SkillRange;
class Slider;
class SpecialPackageGroup;
class Stick;
class Text;
class VariableJoystick;

class CvsInGame : public Component {
public:
    inline static Ref<CvsInGame> ins;
    inline static Ref<Node> tsGoldDropPos;        // where coins fly: the screen that has the gold counter puts it here
    inline static Ref<Node> tsSkillStoneDropPos;  // the same for skill stones
    inline static bool _auto = false;             // automatic play is on

    // ---- Skills
    static void ResetInput(VariableJoystick* stick = nullptr) { ClearInput(stick); }
    static void ClearInput(VariableJoystick* stick = nullptr);  // ends all aiming, and casts nothing
    static void RefreshSkill();                                 // the sticks take the skills of the weapon in hand
    static void RefreshUnlockSkill();
    static bool IsAllSkillCoolTimeInProgress() { return HeroOnField::IsAllSkillCoolTime; }
    static bool IsSkillUse();  // a stick is being aimed

    // ---- Weapons
    static void OnClickChangeWeapon(bool isAuto);
    static void ForceMissionWeaponChange(eWeaponClass weaponClass);  // a beginner gets to try what was just equipped

    // ---- Bars
    static InGameSlider* GetSlider(eInGameSliderType type);  // null: there is no HUD
    static void SetActiveSlider(eInGameSliderType type, bool active);
    static void ValueChangeSlider(eInGameSliderType type, float per, std::string text);
    static void AllSlderHide();
    static void SetActiveWaveBar(bool active) { SetActiveSlider(eInGameSliderType::Wave, active); }
    static void SetActiveBossHpBar(bool active) { SetActiveSlider(eInGameSliderType::Boss, active); }
    static void RefreshWaveBar(float per);
    static void SetWaveBarSubText(std::string text);
    static void RefreshBossHpBar(Entity* boss);
    static void RefreshBossThum(std::string_view name);  // of the boss's template

    // ---- The stage's title and the buttons around the battle
    static Rect Room();  // what they leave free of the canvas, wherever the player has moved them
    static void RefreshDungeonTitleUI(eStageType stageType);
    static void GoldIconScaleTween();
    static void BottomHeroIconScaleTween();
    static void ShowAutoButton(bool shown);
    static void ShowRebirthButton(bool shown);
    static bool IsRebirthButtonShown() { return ins && ins->buttonRebirthRoot->Active(); }
    static void ShowRushButton(bool shown);
    static void RefreshDailyRwdBtn();  // which buttons of rewards, passes and events show
    static void UpdateReinforceButton();
    static void UpdateCloverBuffIcon();
    static void RefreshSeassonPassText();
    static Node* SeasonPassButton();  // null: there is no HUD
    static void UpdateSeasonEventIcon();
    static void ShowPackageGroup();
    static void HidePackageGroup();
    static void PostViewCheck();
    static void NoteViewCheck();
    static void CheckPackageShow();  // makes the offers that are due, in the next free moment

    void Created() override;
    void Hidden() override { ClearInput(); }
    void EveryFrame() override;

    Ref<SkillEntity> _skillEntity;     // the hero's caster
    double _swapCoolTime = 0;          // seconds left
    std::vector<Node*> tsRealBtnList;  // the controls that the player may move and scale
    Group* controls{};                 // around all of them
    SpecialPackageGroup* specialPackageGroup{};
    Node* allButBoss{};              // what a scene of the story leaves out
    std::vector<Node*> gapsAtEdges;  // between the buttons at the left and at the right, for a sign

private:
    static constexpr double kIdle = -1;

    void Init();
    static bool IsReady();  // there is a HUD, and a record for it to show
    static bool InStage(eStageType type);
    static bool IsPlaying();
    bool MayPlayByItself() const;

    // ---- The buttons
    void WireButtons();
    void InitButtons();
    void RefreshRebirthStones();
    void RefreshCloverButton();
    void UpdateBiweeklyEventIcon();

    // ---- A stick from press to cast
    void ListenTo(VariableJoystick& stick);
    void CallBackOnPointerDown(VariableJoystick& stick);
    void CallBackOnPointerUp(VariableJoystick& stick, bool timeScale);
    void Cast(VariableJoystick& stick);
    void DropSkillRange();
    bool IsCharging() const;
    void UpdateAim();
    void UpdateBulletTime();
    void UpdateSkillCoolTime();
    void UpdateAutoSkill();
    bool TryAutoSkill(int stick);  // true: the pass ends here
    void OnLevelUpWeaponProficiency();

    // ---- The swap
    void UpdateSwap();
    void Swap();
    void SwapRelicSkill();

    Stick* moveJoystick{};
    std::vector<VariableJoystick*> joysticks;
    std::vector<Node*> skillLock;  // of all sticks but the first
    std::vector<Particles*> fxSkillUnlock;
    Button* swapButton{};
    LongPressButton* autoButton{};
    Image* imgSwapCool{};
    Text* txtSwapCool{};
    Node *buttonAutoRoot{}, *goAutoBtnLock{}, *goAutoBtnTxt{};
    std::vector<InGameSlider*> inGameSlider;  // by type
    Puppet* bossThum{};
    Node* room{};         // between the buttons in their usual places
    Node* goStageRoot{};  // the banner behind a dungeon's title
    Text* txtStageCount{};
    Node* goBottomRoot{};  // at the tabs; it makes way for the scroll dungeon's buffs
    Node *buttonRebirthRoot{}, *rushButtonRoot{};
    Button *reinforceButton{}, *cloverButton{}, *rebirthButton{}, *vipButton{}, *seasonPassButton{},
        *seasonEventButton{}, *biweeklyButton{}, *veskRewardButton{}, *newbieRankingButton{}, *globalRankingButton{};
    Text *txtReturnCnt{}, *txtVip{}, *txtSeasonPass{};
    Slider* sldSeasonPass{};
    Image* seasonEventImg{};
    BiweeklyEventCanvasIcon* biweeklyIcon{};
    std::vector<Node*> goCloverBuffOnList;  // by slot
    Node* goCloverBuffLevelUpIcon{};
    SCENE(Component, moveJoystick, joysticks, skillLock, fxSkillUnlock, swapButton, autoButton, imgSwapCool,
          txtSwapCool, buttonAutoRoot, goAutoBtnLock, goAutoBtnTxt, inGameSlider, bossThum, room, goStageRoot,
          txtStageCount, goBottomRoot, buttonRebirthRoot, rushButtonRoot, reinforceButton, cloverButton, rebirthButton,
          vipButton, seasonPassButton, seasonEventButton, biweeklyButton, veskRewardButton, newbieRankingButton,
          globalRankingButton, txtReturnCnt, txtVip, txtSeasonPass, sldSeasonPass, seasonEventImg, biweeklyIcon,
          goCloverBuffOnList, goCloverBuffLevelUpIcon, tsRealBtnList, controls, specialPackageGroup, allButBoss,
          gapsAtEdges)

    VariableJoystick* _curStick = nullptr;  // the one that is held
    Ref<SkillRange> _skillRange;            // its aim indicator
    double _preesTime = kIdle;              // game time since its press, as the indicator is told
    double _clickDelay = kIdle;             // the same, counted later in the frame
    bool _isCharge = false;                 // automatic play is holding it
    double _autoSkillTick = 0;
};
