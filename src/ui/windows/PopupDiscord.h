// Invites the player to the community, with gems for the first visit.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupDiscord : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void OnClick();

    Text* txtDiscordgemCnt{};
    Button* join{};
    SCENE(PopupModel, txtDiscordgemCnt, join)
};
