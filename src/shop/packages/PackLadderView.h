// The block of a package that pays step by step: what it gives in all, its steps along a bar, and the button that buys
// it or claims all that is due.
#pragma once

#include "engine/canvas/Widgets.h"
#include "shop/model/PackLadder.h"
#include "shop/screens/ShopSection.h"

class CellReward;
class StepBar;

class PackStepCell : public Component {
public:
    void Show(const PackLadder& ladder, const PackLadder::Step& step);

    Button* button{};

private:
    CellReward* reward{};
    Text* txtThreshold{};
    Node *goLock{}, *goReceived{}, *goDue{};
    SCENE(Component, button, reward, txtThreshold, goLock, goReceived, goDue)
};

class PackLadderView : public ShopSection {
public:
    void UpdateView() override;
    void LevelPackRefresh(bool tween) override;
    void Created() override;

private:
    void ShowOffer(const PackLadder& pack);
    void ShowSteps(const PackLadder& pack);
    void ScrollToProgress();

    ePackLadder ladder{};
    Text *txtDesc1{}, *txtDesc2{}, *txtValue{}, *txtAllReceive{};
    Node *goBuy{}, *goValue{};
    Button* buttonAllReceive{};
    PackStepCell* stepCell{};  // the others are its clones
    StepBar* stepBar{};
    ScrollView* stepsView{};
    SCENE(ShopSection, ladder, txtDesc1, txtDesc2, txtValue, txtAllReceive, goBuy, goValue, buttonAllReceive, stepCell,
          stepBar, stepsView)

    double progressInView = 0;  // the scroll position that shows the step under way
};
