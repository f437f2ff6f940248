// The window of the monster cards.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupMonsterCard : public PopupModel {
    void OnOpened() override;
};
