// Asks for a review in the store, until the player has answered either way.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupReview : public PopupModel {
public:
    static bool WasAnswered();
    static void AskWhenCalm();

private:
    void Created() override;
    void Answer(bool accepted);

    Button *accept{}, *decline{};
    SCENE(PopupModel, accept, decline)
};
