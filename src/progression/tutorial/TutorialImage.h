// A control that a dialogue can point at, and whose use moves that dialogue on. It stands on the control's own node:
// <button with="TutorialImage" tutorialEventKey="tab_monster_card"/>. The navigator's targets need none.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/canvas/Input.h"
#include "engine/scene/Routine.h"

class TutorialImage : public Touchable {
public:
    static TutorialImage* Find(std::string_view key);  // or null
    // Makes the first button at or below `holder` the target of this key, in place of any other.
    static TutorialImage* Attach(Node& holder, std::string key);
    // For the first cell of a list that several windows have: it leaves the key to one that is in view.
    static void AttachInView(Node& cell, std::string_view key);

    std::string PopupDependency() const;  // the key of the outermost window around it; empty outside of windows
    bool IsFocused() const;

    void OnClickNext();  // nothing happens unless it has the focus

    // While it has the focus it hears its control's touches, and keeps a list from scrolling away below the finger.
    bool TakesTouches() const override { return IsFocused(); }
    bool GivesDragsUp() const override { return false; }
    void Released(Vec2 screen) override;
    void TemplateFilled() override;

    std::string tutorialEventKey;
    Vec2 handPositionModifier;
    SCENE(Component, tutorialEventKey, handPositionModifier)

    std::function<void()> onGetFocused;
};
