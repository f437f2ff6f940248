// Lets the player choose the language. A panel inside another screen (ui/Language).
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class Button;

class PopupLanguage : public Component {
public:
    void Open();
    static void SetLanguage(int language);  // stores it, and shows every text anew

private:
    void Created() override;
    void UpdateView();
    size_t Count() const;

    std::vector<int> languages;  // in the order of the buttons
    std::vector<Button*> languageButtons;
    SCENE(Component, languages, languageButtons)
};
