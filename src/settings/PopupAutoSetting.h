// Held open from the HUD's AUTO button: what the automatic play may do with the two weapons that the hero carries. The
// settings have the same for all four.
#pragma once

#include <array>
#include <vector>

#include "data/spec/WeaponClass.h"
#include "ui/stack/PopupModel.h"

class SkillSlot;
class SliderToggle;
class SwapButtonElement;

class PopupAutoSetting : public PopupModel {
public:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void RefreshSkillThumUI();
    void OnSetToggleSkill(size_t toggle, bool on);
    void OnSetToggleAutoSwap(bool on);

    std::vector<Node*> weaponRows;
    std::vector<SwapButtonElement*> weapons;
    std::vector<SkillSlot*> skillThumImageList;  // four for each weapon
    std::vector<SliderToggle*> toggleList;       // below them
    Node* swapRow{};
    SliderToggle* autoSwapToggle{};
    SCENE(PopupModel, weaponRows, weapons, skillThumImageList, toggleList, swapRow, autoSwapToggle)

    std::array<eWeaponClass, 2> carried{};  // None: an empty slot
};
