// Four ways of growing stronger, for a beginner who keeps failing. It closes by itself.
#pragma once

#include <functional>

#include "engine/scene/Routine.h"
#include "ui/stack/PopupModel.h"

class NoviceShortcut : public Component {
public:
    void Set(bool unlocked, std::function<void()> go, std::function<void()> refuse);

private:
    Group* face{};
    Node* lock{};
    SCENE(Component, face, lock)
};

class PopupNoviceGuide : public PopupModel {
public:
    static void OfferWhenCalm();  // if he has failed often enough of late

private:
    void OnOpened() override;
    void CheckButtonLockCondition();
    Routine CloseTimer();

    NoviceShortcut *returnGuideButton{}, *reinforceGuideButton{}, *skillGuideButton{}, *shopGuideButton{};
    Text* countDownText{};
    SCENE(PopupModel, returnGuideButton, reinforceGuideButton, skillGuideButton, shopGuideButton, countDownText)
};
