// What the walk over all windows (WindowsTest.cpp) is told about them: docs/windows.md. Each feature has its lines in a
// file of its own beside this one.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/script/Script.h"
#include "ui/stack/PopupManager.h"

struct View {
    enum Needs { kAnyRecord, kNewRecord, kAdvancedRecord, kTitleScreen };

    std::string name;            // of a PopupType: in place of the plain opening. Any other name adds a view
    std::function<void()> open;  // leaves it on the screen; Script::Run("tap x\nrun 1") leads on to a panel
    Needs needs = kAnyRecord;
};

// const Views pets{{"PetUpgrade", [] { ... }}, {"Pet_Filter", [] { ... }}};
struct Views {
    Views(std::initializer_list<View> views) {
        for (const View& view : views) All()[view.name] = view;
    }
    static std::map<std::string, View>& All() {
        static std::map<std::string, View> all;
        return all;
    }
};

template <class Window>
Window& Opened(PopupType type) {
    PopupManager::Open(type);
    return *PopupManager::GetPopup<Window>(type);
}
