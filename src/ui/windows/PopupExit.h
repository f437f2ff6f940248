// Asks whether to leave the game, and saves to the server before it does.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupExit : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void OnClickExit();
    void Safemode();

    Node* popupRect{};
    Text* description{};
    Button *buttonExitGame{}, *buttonSafeMode{};
    SCENE(PopupModel, popupRect, description, buttonExitGame, buttonSafeMode)
};
