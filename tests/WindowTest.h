// Base of the tests of windows: a running game with the popup stack and the red dots, but no battle. Texts show as
// their keys until UseLanguage is called.
#pragma once

#include "PlayerTest.h"
#include "ui/stack/PopupManager.h"

class WindowTest : public PlayerTest {
protected:
    WindowTest();

    // Opens it, and waits until it has come to rest.
    template <class T = PopupModel>
    T& Open(PopupType type) {
        PopupManager::Open(type);
        Settle();
        return *PopupManager::GetPopup<T>(type);
    }
    void Settle() { Run(0.45); }

    Node* Add(std::string_view name);  // a template with a canvas or without a place, beside what is there
    void TapBehindWindows();           // in a corner of the screen
    void UseLanguage(int language);    // with the game's own texts
};
