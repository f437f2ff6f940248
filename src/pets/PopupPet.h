// The pets' window: cleansing, the team and expeditions.
#pragma once

#include "ui/PopupModel.h"

class PopupPet : public PopupModel {
    void OnOpened() override;
};
