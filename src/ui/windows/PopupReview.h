// Asks for a review in the store, once: closing it with the back key is an answer, too.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupReview : public PopupModel {
public:
    static bool WasShown();
    static void AskWhenCalm();

private:
    void Created() override;
    void OnOpened() override;
    void Answer(bool accepted);

    Button *accept{}, *decline{};
    SCENE(PopupModel, accept, decline)
};
