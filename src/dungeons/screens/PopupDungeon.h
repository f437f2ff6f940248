// The door to the dungeons.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupDungeon : public PopupModel {
    void OnOpened() override;
};
