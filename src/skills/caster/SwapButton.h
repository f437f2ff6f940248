// The faces of the HUD's swap button: the weapon in hand and the other one, each in the ring of its proficiency.
#pragma once

#include <vector>

#include "data/spec/WeaponClass.h"
#include "engine/canvas/Widgets.h"

class SwapButtonElement : public Component {
public:
    void SetWeapon(eWeaponClass weaponClass);
    void UpdateUI();  // once a frame: the ring creeps up to the proficiency

    eWeaponClass BindedWeaponClass = eWeaponClass::None;

private:
    Image *gaugeCircleImage{}, *iconImage{};
    Text* weaponLevel{};
    std::vector<Sprite> weaponSprite;  // from the greatsword on, as are the colours
    std::vector<Color> ringColor;
    SCENE(Component, gaugeCircleImage, iconImage, weaponLevel, weaponSprite, ringColor)
};

class SwapButton : public Component {
public:
    void SetButtons();

    void Created() override;
    void EveryFrame() override;

private:
    void Init();
    void OnLevelUp();

    Particles* fxLevelup{};
    std::vector<Node*> hideOnSoleWeapon;
    std::vector<SwapButtonElement*> swapButtonElements;  // in hand; the other one, or the only one
    Group* textLevelUp{};
    SCENE(Component, fxLevelup, hideOnSoleWeapon, swapButtonElements, textLevelUp)
};
