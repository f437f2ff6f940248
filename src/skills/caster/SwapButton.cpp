/*
 * Keeps the two faces of the swap button in step with the hero's weapons. Notices drive it: a
 * change of weapon or equipment assigns the faces anew, and one of proficiency plays the level-up
 * show. Level text and ring are then read afresh in each frame.
 */
#include "skills/caster/SwapButton.h"

#include <algorithm>

#include "battle/field/Motion.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"
#include "skills/model/SkillRecords.h"
#include "ui/widgets/Motions.h"

COMPONENT(SwapButtonElement)
COMPONENT(SwapButton)

using Player = PlayerDataManager;

void SwapButtonElement::SetWeapon(eWeaponClass weaponClass) {
    BindedWeaponClass = weaponClass;
    if (weaponClass == eWeaponClass::None) return;
    // Both lists begin with the class after None, hence the minus one; at() throws if a list is
    // too short.
    gaugeCircleImage->color = ringColor.at(size_t(weaponClass) - 1);
    gaugeCircleImage->fill = Player::GetWeaponProficiency(weaponClass).Proportion();
    iconImage->sprite = weaponSprite.at(size_t(weaponClass) - 1);
}

void SwapButtonElement::UpdateUI() {
    if (BindedWeaponClass == eWeaponClass::None) return;
    const WeaponProficiency& proficiency = Player::GetWeaponProficiency(BindedWeaponClass);
    weaponLevel->text = "Lv." + NumberText(proficiency.level);
    const double goal = proficiency.Proportion();
    // After a level-up the goal may fall, say from 0.9 to 0.1, and the ring drops there at once;
    // only upwards does it creep.
    gaugeCircleImage->fill = std::lerp(std::min(gaugeCircleImage->fill, goal), goal, ShareInFrame(0.04));
}

void SwapButton::Created() {
    HeroEntity::OnWeaponChanged.Add(this, [this] { SetButtons(); });
    WhenInitialized(this, [this] { Init(); });
}

void SwapButton::Init() {
    HeroEntity::OnRefreshWeaponEquipInfo.Add(this, [this] { SetButtons(); });
    // By reference, since the listeners must hang on the stored proficiencies and not on copies.
    for (WeaponProficiency& proficiency : Player::GetSkillDataSet().weaponProficiencies)
        proficiency.OnChangeWeaponProficiency.Add(this, [this] { OnLevelUp(); });
    SetButtons();
}

void SwapButton::EveryFrame() {
    for (SwapButtonElement* element : swapButtonElements) element->UpdateUI();
}

void SwapButton::SetButtons() {
    auto held = Player::Weapon1(), other = Player::Weapon2();
    if (!held && !other) return;
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    // A sole weapon always ends up as `other`, with `held` null; of two, the one whose class the
    // hero carries goes first.
    if (!other || (held && hero && hero->_weaponType == other->weaponClass)) std::swap(held, other);
    swapButtonElements.at(0)->SetWeapon(held ? held->weaponClass : eWeaponClass::None);
    swapButtonElements.at(1)->SetWeapon(other->weaponClass);
    for (Node* part : hideOnSoleWeapon) part->SetActive(bool(held));
}

void SwapButton::OnLevelUp() {
    fxLevelup->Play();
    Node* label = textLevelUp->node;
    label->position = {0, 50};
    PopIn(label, 0.15);
    Sequence(label)
        .Then(MoveYTo(label, 100, 0.8).Curve(Ease::OutCirc))
        .Then(MoveYTo(label, 110, 0.8).Curve(Ease::Linear));
    // Runs beside the rise and ends with it: 0.05 + 0.75 + 0.8 is 1.6 seconds, as is 0.8 + 0.8.
    Sequence(label).Then(FadeTo(textLevelUp, 1, 0.05)).Wait(0.75).Then(FadeTo(textLevelUp, 0, 0.8).Curve(Ease::Linear));
}
