// The picture of one rune, or the place for one: the template skills/RuneSlot.
#pragma once

#include "engine/canvas/Widgets.h"

class NotificationUI;
class Rune;

class RuneSlot : public Component {
public:
    void SetData(Rune* rune, bool redDot = false);  // null: empty
    void SetBarred();                               // empty, and no slot is free for it
    bool SetToLock(size_t index, int skillLevel);   // says when this rune opens; true: it has, and can be added
    void SetSelected(bool on) { outLine->SetActive(on); }
    void PlayEquipEffect();

    Rune* BindedData = nullptr;
    ControlNotice<RuneSlot&> OnSlotClicked;

private:
    void TemplateFilled() override;

    Image* icon{};
    Text* txtUnlockLv{};
    Node *addSlotIcon{}, *lockIcon{}, *outLine{};
    Particles* eqFx{};
    NotificationUI* notificationUI{};
    SCENE(Component, icon, txtUnlockLv, addSlotIcon, lockIcon, outLine, eqFx, notificationUI)
};
