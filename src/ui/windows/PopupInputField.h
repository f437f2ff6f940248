// A window with one line to type in. Whoever opens it sets the title and reads the input.
#pragma once

#include "ui/stack/PopupModel.h"

class PopupInputField : public PopupModel {
public:
    void OnOpened() override;

    Node* popupRect{};
    Text* title{};
    TextInput* inputField{};
    SCENE(PopupModel, popupRect, title, inputField)
};
