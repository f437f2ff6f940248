// A bar at the top of the battle screen, which swings in and out. It may stand for a stack of bars that drain one after
// the other, each in a colour of its own.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Widgets.h"
#include "engine/scene/Routine.h"
#include "stage/hud/InGameSliderType.h"

// Gives each bar of a stack its colour, and lets the next one show behind it.
class GameSliderColorChanger : public Component {
public:
    void InitFill();
    void ChangeFill(bool isLast);
    void Shown() override { InitFill(); }

private:
    Slider* mainSlider{};
    Visual* behindFillRect{};
    std::vector<Color> fillColors;
    SCENE(Component, mainSlider, behindFillRect, fillColors)

    size_t curFillIdx = 0;  // of the next change
};

class InGameSlider : public Component {
public:
    void SetActive(bool active);  // it leaves only after a second
    void SetSubDescText(std::string text);
    void ValueChangeSlider(float per, std::string text, int hpBarMultiple = 1);
    void SetValue(float per, std::string text);  // at once: for what changes in every frame
    void ForgetCrossings();                      // the stack is full again

    void TemplateFilled() override { node->position = closePos; }

private:
    static constexpr double TWEEN_TIME = 0.2;
    static constexpr int MAX_ITER = 10;  // of bars that one change animates

    void Open();
    void Close();
    void StopFilling();
    void FillTo(double goal, double seconds);
    Routine FillStack(float per, int bars);
    std::string FillId() const { return "InGameSlider" + std::to_string(node->id); }
    std::string CloseId() const { return "igs_close_" + std::string(NameOf(type)); }

    friend class BossTopSliderComponentChanger;
    eInGameSliderType type{};
    Vec2 closePos, openPos;
    Slider* sld{};
    Optional<Text> txtDesc, txtSubDesc;
    Optional<Text> txtLine;  // the number of the stack's bar
    Optional<GameSliderColorChanger> colorChanger;
    SCENE(Component, type, closePos, openPos, sld, txtDesc, txtSubDesc, txtLine, colorChanger)

    float prevPer = 1;
    int leftIter = 0;  // bars still to drain; below 0: to refill
};

// The boss's bar has two sets of widgets: the usual one, and the stack of the master dungeon.
class BossTopSliderComponentChanger : public Component {
public:
    void ChangeComponents(bool isMaster);

private:
    InGameSlider* sliderClass{};
    std::vector<Slider*> sliders;
    std::vector<Text*> textDescs, textLines;
    SCENE(Component, sliderClass, sliders, textDescs, textLines)
};
