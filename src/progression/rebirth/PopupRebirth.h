// Shows what a rebirth would give and take, and starts it.
#pragma once

#include "engine/scene/Routine.h"
#include "ui/stack/PopupModel.h"

class PopupRebirth : public PopupModel {
public:
    void Created() override;
    void OnOpened() override;
    void EveryFrame() override;

private:
    void OnClickRebirth();
    Routine CloseWhenReleased();

    Node *alertRect{}, *goTimeWait{};
    Text *stageReached{}, *rewardText{}, *txtStartStage{}, *txtRebirthLevel{}, *txtTime{}, *txtGold{};
    Button *buttonInfo{}, *buttonRebirth{};
    SCENE(PopupModel, alertRect, goTimeWait, stageReached, rewardText, txtStartStage, txtRebirthLevel, txtTime, txtGold,
          buttonInfo, buttonRebirth)
};

// Explains the rebirth: by itself over the first opening of that window on this device, and later on request.
class PopupRebirthTutorial : public PopupModel {
public:
    void Created() override;
    void OnOpened() override;

private:
    Text *txt1{}, *txt2{};
    Button* buttonOk{};
    SCENE(PopupModel, txt1, txt2, buttonOk)
};
