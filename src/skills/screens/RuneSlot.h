// The picture of one rune, or the place for one: the template skills/RuneSlot.
#pragma once

#include "engine/canvas/Widgets.h"
#include "skills/model/SkillGrowth.h"

class NotificationUI;
class Rune;
class Skill;

class RuneSlot : public Component {
public:
    void SetData(Rune* rune, bool redDot = false);  // null: empty
    void ShowPlace(Skill& skill, size_t index, SkillGrowth::RunePlace place);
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

// One slot for each rune of the skill. True: a slot is free, and a rune waits for it.
bool ShowRunePlaces(const std::vector<RuneSlot*>& slots, Skill& skill);
