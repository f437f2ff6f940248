// The picture of one skill, with its level or its lock: the template skills/SkillSlot.
#pragma once

#include "engine/canvas/Widgets.h"

class NotificationUI;
class Skill;

class SkillSlot : public Component {
public:
    void SetSlot(Skill* skill);
    void UpdateSlot();
    void SetNotification(bool on);
    void SetSelected(bool on) { outLine->SetActive(on); }

    Skill* BindedData = nullptr;
    ControlNotice<SkillSlot&> OnSlotClicked;

private:
    void TemplateFilled() override;
    void Shown() override { UpdateSlot(); }

    Image *skillIcon{}, *skillCardIcon{};
    Text* skillLevel{};
    Node *levelRect{}, *lockIcon{}, *outLine{};
    NotificationUI* notificationUI{};
    SCENE(Component, skillIcon, skillCardIcon, skillLevel, levelRect, lockIcon, outLine, notificationUI)
};
