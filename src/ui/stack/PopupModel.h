// Base of every window of the popup stack: docs/windows.md.
#pragma once

#include <string>

#include "engine/canvas/Widgets.h"
#include "ui/stack/PopupType.h"

class PopupModel : public Component {
public:
    const std::string& PopupKey() const { return node->name; }  // the name of its PopupType
    bool IsOpened() const;
    bool HeldByTutorial() const;  // the dialogue on the screen depends on it: nothing closes it

    virtual void Open();  // only onto the stack: PopupManager::Open(PopupType) tells the bars too
    virtual bool MayClose() const { return true; }  // false: it shows what the player has to see out
    virtual void Close();
    virtual void OnClickBackKey() { Close(); }

    // The stack calls these once it is in order again. OnClosed also comes when the window was not open.
    virtual void OnOpened();
    virtual void OnClosed() { OnPopupClosed(); }
    Notice<> OnPopupClosed;

    void TemplateFilled() override;

    bool showBounceAnimation = false;    // it slides in from below
    bool ignoreChangeHierarchy = false;  // the stack leaves it where it stands in the tree
    bool backBlockEnabled = true;        // what lies behind it is dimmed and takes no touches
    bool closeByBackBlock = true;        // a tap there closes it
    Optional<Button> close;              // wired to Close
    SCENE(Component, showBounceAnimation, ignoreChangeHierarchy, backBlockEnabled, closeByBackBlock, close)

private:
    void SlideIn();
};
