// The relics in the hero's window: the template growth/RelicTab.
#pragma once

#include "engine/canvas/Widgets.h"

// Declares the relic tab with its tier badge and its panel of sums. The tab redraws itself when
// shown and after the player's actions, always through UpdateView, which goes from the list to the
// header and then to the part that offers a draw or a step to the next tier. The click handlers
// change the records through the rules and do not set the widgets' values themselves.
class CellRelic;
class CurrencyButton;
class PopInPanel;

// The badge of a tier.
class RelicBgGrade : public Component {
public:
    void SetGrade(int tier);

private:
    Image *background{}, *letter{};
    SCENE(Component, background, letter)
};

// The sums of the collection.
class PopupRelicInfo : public Component {
public:
    // The sums are worked out only here, not while the panel stays open.
    void Shown() override;

private:
    Text *txtTotalLevel{}, *txtAttackSum{};
    Text* txtMultiplier{};  // what makes the sum that of the tab
    SCENE(Component, txtTotalLevel, txtAttackSum, txtMultiplier)
};

class PopupRelic : public Component {
public:
    void UpdateView();

    void Created() override;
    void Shown() override { UpdateView(); }

private:
    void SetUpList();
    void RefreshCell();
    void RefreshUI();
    void RefreshStateUI();

    void OnClickCreateRelic();
    void OnClickLevelUp(CellRelic& cell);
    void OnClickGradeUp();
    void PlayGradeUp();
    void OnClickReset();
    // Static because it uses no member, so it can be given to the button without a lambda.
    static void OnClickRelicReinforce();

    RecyclingList* relicList{};
    Node *goNoRelics{}, *goAllRelics{}, *goReinforceLock{};
    // `gradeNow` follows every refresh; the other two are set only while a step is offered.
    RelicBgGrade *gradeNow{}, *gradeBefore{}, *gradeAfter{};
    Text *txtAttack{}, *txtOwned{}, *txtNeedStage{};
    Slider* sliderOwned{};
    // `goGradeUpFx` is also a state: while it is active, UpdateView does nothing.
    Node *goDraw{}, *goGradeUp{}, *goGradeUpFx{}, *goStage{}, *goStageReached{}, *goStageNeeded{};
    Image *iconGradeNow{}, *iconGradeNext{};
    CurrencyButton *buttonDraw{}, *buttonGradeUp{};
    Button *buttonInfo{}, *buttonCollection{}, *buttonReset{}, *buttonReinforce{};
    PopInPanel* relicInfo{};
    SCENE(Component, relicList, goNoRelics, goAllRelics, goReinforceLock, gradeNow, gradeBefore, gradeAfter, txtAttack,
          txtOwned, txtNeedStage, sliderOwned, goDraw, goGradeUp, goGradeUpFx, goStage, goStageReached, goStageNeeded,
          iconGradeNow, iconGradeNext, buttonDraw, buttonGradeUp, buttonInfo, buttonCollection, buttonReset,
          buttonReinforce, relicInfo)
};
