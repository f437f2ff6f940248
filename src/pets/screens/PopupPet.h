// The pets' window: cleansing, the team and expeditions.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupPet : public PopupModel {
    void OnOpened() override;
};
