// The battery saver: a dark screen over the running game, which is then neither drawn nor heard. A swipe, a long
// touch, Escape or Enter ends it.
#pragma once

#include <optional>
#include <vector>

#include "data/BatterySaver.h"
#include "engine/canvas/Widgets.h"

class SafeMode : public Component, public BatterySaver {
public:
    inline static Ref<SafeMode> ins;
    // Scripts leave the game alone for hours and then tap: under a driven clock it starts by itself only on demand.
    inline static bool startsWhenDriven = false;

    static void OnSafeModeTouch(bool active);
    static void SetDie();  // a stage failed: the screen says so

    void Created() override;
    void EveryFrame() override;
    void AfterFrame() override;
    void Destroyed() override;

private:
    void Switch(bool active);
    void UpdateSafe();
    void UpdateClovers();
    void FollowSwipe(Vec2 touch);
    void Reveal(double share);  // of the game below; 0: it is not drawn
    void CountIdleTime();

    double _safeModeTime = 0;                // seconds of game time without a touch
    std::optional<Vec2> firstTouchPosition;  // of the swipe that is under way
    double touchedSince = 0;                 // its beginning, in real time
    bool _die = false;

    Canvas* goSafeModeCvs{};
    Group* group{};
    Text *txtBattery{}, *txtStage{}, *txtTime{}, *txtDay{}, *txtStageStage{};
    Node* batteryRect{};
    std::vector<Node*> stageStateAnimations;  // fallen, fighting
    Button* goCloverBtn{};
    std::vector<Node*> goCloverBuffOnList, goCloverBuffLevelUpIcons;
    SCENE(Component, goSafeModeCvs, group, txtBattery, txtStage, txtTime, txtDay, txtStageStage, batteryRect,
          stageStateAnimations, goCloverBtn, goCloverBuffOnList, goCloverBuffLevelUpIcons)
};
