// Makes each window at its first use, and keeps the open ones in the order of their opening. Scenes get it with the
// template ui/Popups; while there is none, nothing is open.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/SceneSingleton.h"
#include "ui/stack/PopupModel.h"

class PopupManager : public SceneSingleton<PopupManager> {
public:
    // ---- By type. A type without a template is never open, and opening it throws.
    static std::string TemplateOf(PopupType type);  // "pets/Pet"; empty when no folder of windows has it
    static void Open(PopupType type);
    static void Close(PopupType type);  // open or not
    static bool IsOpened(PopupType type);
    static PopupModel* GetPopup(PopupType type);  // throws when it cannot be made
    template <class T>
    static T* GetPopup(PopupType type) {
        return dynamic_cast<T*>(GetPopup(type));
    }
    static PopupModel* GetPopup(std::string_view key);  // makes none: throws unless it has been used

    // ---- The stack
    static void Open(PopupModel& popup);
    static void Close(PopupModel& popup);  // without the window's own Close and its sound
    static void CloseAll();
    static PopupModel* LastOpened();          // the top one, or null
    static bool Covers(const Node& control);  // the top one or its shade lies over it; a tab's window has no shade
    static bool IsAnyOpened() { return LastOpened() != nullptr; }
    static bool TopPopupClose();  // for the back key; false: nothing is open
    static void OnClickBackBlocker();
    // A press beside the top window closes it only after that: it was meant for what lay there before.
    static void SparePresses(double seconds);

    inline static std::string lastOpenedPopupKey;  // of the last Open by type
    inline static bool buttonLock = false;         // a tab's window is opening: the tabs refuse presses

    // ---- For the bars and the HUD
    inline static Notice<> OnOpeningByType, OnOpening;  // before the window shows, in this order
    inline static Notice<> OnChanged;                   // after an opening by type, and after any closing
    inline static Notice<> OnEmptied;                   // a second after the last window has closed

private:
    static bool Exists(PopupType type);
    PopupModel* Create(PopupType type);
    void BlockBelowNewTop();
    void BlockBelowRemainingTop();
    void TellEmptiedSoon();

    Node *activatedPopupRoot{}, *inactivatedPopupRoot{};
    Node *backBlocker{}, *betweenBlocker{};  // behind a single window; below the top one of several
    SCENE(Component, activatedPopupRoot, inactivatedPopupRoot, backBlocker, betweenBlocker)

    std::map<std::string, PopupModel*, std::less<>> popupDic;
    std::vector<PopupModel*> opened;
    double sparedUntil = 0;  // in real time
};
