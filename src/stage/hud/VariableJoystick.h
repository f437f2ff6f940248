// One of the four skill buttons: a stick that shows the icon and the cooldown of the skill it carries.
#pragma once

#include "data/spec/SkillType.h"
#include "engine/canvas/Widgets.h"

// What its background does: it is always there; it appears below the finger; it also trails a finger that strays.
ENUM(JoystickType, Fixed, Floating, Dynamic)

class VariableJoystick : public Stick {
public:
    VariableJoystick() { floating = true; }

    void ChangeSkillType(eSkillType skillType);
    void RefreshCoolTime(bool unusable, float coolTime, float maxCoolTime);
    void SetMode(JoystickType type);
    void CloseUI() { background->SetActive(false); }

    void Created() override { SetMode(joystickType); }
    void Pressed(Vec2 screen) override;
    void Dragged(Vec2 screen) override;
    void Released(Vec2 screen) override;

    eSkillType _skillType{};  // never a card variant

private:
    JoystickType joystickType = JoystickType::Floating;
    double moveThreshold = 1;  // in reaches: from where on a dynamic one trails
    Image *imgCool{}, *imgSkill{};
    Text* txtCool{};
    Node* goEnhanceSkillIcon{};
    SCENE(Stick, joystickType, moveThreshold, imgCool, imgSkill, txtCool, goEnhanceSkillIcon)
};
