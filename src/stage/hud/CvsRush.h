// What lies over a rush: it counts the stages and their pay up, and offers to go further for another ticket.
#pragma once

#include "engine/canvas/Widgets.h"
#include "stage/loop/RushRun.h"

class CvsRush : public Component {
public:
    static constexpr double kFadeSeconds = 0.85;

    void Init(double delay);  // begins the run; the numbers count up after `delay`
    void OnCliclkRush(RushRun::Activation activation);
    void ShowButton(bool shown) { goBtn->node->SetActive(shown); }
    void CheckRushFadeDelay(double duration, double delay);  // darkens the land behind the hero
    void FadeOut();                                          // in time: the HUD comes back in its place
    void Close();

    void Created() override;

    RushRun run;  // the stage controller pays it

private:
    void RefreshUI(const RushRun& before, double delay, RushRun::Activation activation);
    void CountUp(const RushRun& before, double delay);
    void ShowCardPoints();
    void CheckRushFade(double duration);

    Text *txtBeforeStage{}, *txtAfterStage{}, *txtGold{}, *txtSkillPoint{}, *txtExp{};
    Text *txtRushCnt{}, *txtRushCntBtn{}, *txtAddStage{}, *txtAddStageBonusRush{};
    std::vector<Text*> txtKey;
    Node* expGain{};
    Button* goBtn{};
    Group* cg{};
    Visual* rushBgFade{};
    SCENE(Component, txtBeforeStage, txtAfterStage, txtGold, txtSkillPoint, txtExp, txtRushCnt, txtRushCntBtn,
          txtAddStage, txtAddStageBonusRush, txtKey, expGain, goBtn, cg, rushBgFade)
};
