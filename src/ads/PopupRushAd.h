// Opens when the player has no rush left: offers more for an advertisement, or shows how long until it does.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupRushAd : public PopupModel {
    void Created() override;
    void OnOpened() override;

    void UpdateView();
    void OnClickRushAd();

    Text *chargeText{}, *chargeCount{}, *leftTimeText{};
    Button* adButton{};
    Node* waitButton{};
    SCENE(PopupModel, chargeText, chargeCount, leftTimeText, adButton, waitButton)
};
