// The skills in the hero's window: the template skills/SkillTab. All four classes are in view, the worn ones first.
#pragma once

#include "data/spec/WeaponClass.h"
#include "engine/canvas/Widgets.h"

class HeroPreview;
class Navigation;
class ProficiencyInfoBox;
class SkillDetailMiniPopup;
class SkillSetBoxUI;
class SkillSlot;

class SkillSettings : public Component {
public:
    void UpdateView();
    Navigation* GetSkillSlot(int skillId);  // null until the tab has been shown

private:
    void Created() override;
    void Shown() override { SelectedClass = eWeaponClass::None; }

    std::vector<SkillSlot*> Slots() const;
    void MarkChosenSlot();
    void OnSlotClicked(SkillSlot& slot);
    void OnClickInfo(eWeaponClass weaponClass);
    void OnClickReset();

    std::vector<SkillSetBoxUI*> skillBoxes;
    SkillDetailMiniPopup* miniPopup{};
    ProficiencyInfoBox* infoRect{};
    HeroPreview* hero{};
    Button* buttonReset{};
    SCENE(Component, skillBoxes, miniPopup, infoRect, hero, buttonReset)

    eWeaponClass SelectedClass = eWeaponClass::None;  // the hero is shown with it
};
