#include "stage/hud/VariableJoystick.h"

#include "analytics/AppEventButton.h"
#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "rules/Bonus.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(VariableJoystick)

void VariableJoystick::ChangeSkillType(eSkillType skillType) {
    const bool isCard = Bonus::HasCardVariant(int(skillType));
    imgSkill->sprite = GameResourceManager::GetSkillIcon(int(skillType) + (isCard ? Utils::kCardVariantOffset : 0) + 1);
    goEnhanceSkillIcon->SetActive(isCard);
    _skillType = skillType;
}

void VariableJoystick::RefreshCoolTime(bool unusable, float coolTime, float maxCoolTime) {
    const bool cooling = coolTime > 0;
    txtCool->text = cooling ? NumberText(int(coolTime + 1)) : "";
    imgCool->fill = cooling ? coolTime / maxCoolTime : unusable;
}

void VariableJoystick::SetMode(JoystickType type) {
    joystickType = type;
    background->SetActive(type == JoystickType::Fixed);
}

void VariableJoystick::Pressed(Vec2 screen) {
    if (locked) return;
    background->SetActive(true);
    Stick::Pressed(screen);
    AppEventDataContainer::LogButtonInteractionDetail("use_skill", "main_ui", "skill");
}

void VariableJoystick::Dragged(Vec2 screen) {
    if (Held() && joystickType == JoystickType::Dynamic) {
        const Vec2 way = Input::Within(*node, screen) - Middle();
        if (const double beyond = way.Length() - std::abs(moveThreshold) * reach; beyond > 0)
            MoveMiddle(way.Unit() * beyond);
    }
    Stick::Dragged(screen);
}

void VariableJoystick::Released(Vec2 screen) {
    Stick::Released(screen);
    if (joystickType != JoystickType::Fixed) CloseUI();
}
