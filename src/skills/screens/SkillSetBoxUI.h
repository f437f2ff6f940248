// A weapon class in the skills tab, and the panel that lists what its proficiency brings.
#pragma once

#include "data/spec/WeaponClass.h"
#include "ui/widgets/PopInPanel.h"

class SkillSlot;
class SwapButtonElement;

// One box can show any class: UpdateBox rebinds its slots and texts, so whoever reacts to a tap
// must read the binding at that time.
class SkillSetBoxUI : public Component {
public:
    void UpdateBox(eWeaponClass weaponClass);

    // None until the first UpdateBox.
    eWeaponClass bindedWeaponClass = eWeaponClass::None;
    // In order of position. The owner of the box subscribes to their taps, and to the info button,
    // itself.
    std::vector<SkillSlot*> skillSlots;
    Button* buttonInfo{};

private:
    SwapButtonElement* swapElement{};
    Text *weaponText{}, *weaponProficiencyLevel{}, *weaponProficiencyBonus{};
    Slider* gauge{};
    std::vector<Node*> equipIndexIcon;  // of the first weapon, of the second
    SCENE(Component, skillSlots, buttonInfo, swapElement, weaponText, weaponProficiencyLevel, weaponProficiencyBonus,
          gauge, equipIndexIcon)
};

// One row of the panel. It colours itself by the level reached but leaves the highlight to the
// panel, which alone knows the neighbouring rows.
class ProficiencyDescUI : public Component {
public:
    void SetDescData(eWeaponClass weaponClass, int rowLevel);

    Node* highlight{};

private:
    Text *level{}, *desc{};
    Image* icon{};
    Color levelColor, descColor, unreachedColor;
    SCENE(Component, highlight, level, desc, icon, levelColor, descColor, unreachedColor)
};

class ProficiencyInfoBox : public PopInPanel {
public:
    void Show(eWeaponClass weaponClass);

private:
    Text* infoBoxTitle{};
    std::vector<ProficiencyDescUI*> proficiencyDescUIs;
    SCENE(PopInPanel, infoBoxTitle, proficiencyDescUIs)
};
