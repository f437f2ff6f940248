// Shows the terms and records the player's consent. The game does not begin without it, so it cannot be dismissed.
#pragma once

#include "ui/stack/PopupModel.h"

class TextScroller;

class PopupPrivacyAgreement : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void ShowWhetherToBegin();
    void Agree();

    TextScroller* terms{};
    CheckBox* agreement{};
    Button *webLink{}, *confirm{};
    SCENE(PopupModel, terms, agreement, webLink, confirm)
};
