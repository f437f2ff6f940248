// The first tab of the hero's window: what he wears, how strong that makes him, and the ways to all else about gear.
#pragma once

#include "engine/canvas/Widgets.h"
#include "equipment/model/EquipmentSpecs.h"

class CommonButton;
class EquipmentItemSlot;
class HeroPreview;
class PopInPanel;
class SelectGroup;
class SetBuffPanel;
class StatUISet;
class TitleDataItem;

class HeroStatus : public Component {
public:
    void UpdateView();
    Node& SlotOf(eEquipType type) const;

    int SelectedWeaponIndex = 0;  // the weapon slot that is shown, whichever is in hand

private:
    void Created() override;
    void Shown() override { shownPower = 0; }

    void UpdateStats();
    void UpdateTitleUI();
    void ShowLocks();
    void RefreshSkin();

    void OnClickChangeWeaponIndex(int index);
    void OnClickAutoEquip();
    void OnClickSpineAttack();
    static void OnClickOpenSmithyPopup();
    static void OnClickOpenTitlePopup();

    std::vector<EquipmentItemSlot*> equipmentSlots;  // by type, from the weapon to the ring
    SelectGroup* weaponGroup{};
    HeroPreview* figure{};
    Text *heroForce{}, *weaponSlotName{};
    StatUISet* statUISet{};
    SetBuffPanel* setBuff{};
    TitleDataItem* titleDataItem{};
    Node *rectTitleLocked{}, *titlesLock{}, *smithyLock{}, *diceLock{};
    PopInPanel* diceInfo{};
    CommonButton* buttonAutoEquip{};
    Button *buttonFigure{}, *buttonEquipmentCollections{}, *buttonSmithy{}, *buttonOpenTitlePopup{}, *buttonDiceInfo{};
    SCENE(Component, equipmentSlots, weaponGroup, figure, heroForce, weaponSlotName, statUISet, setBuff, titleDataItem,
          rectTitleLocked, titlesLock, smithyLock, diceLock, diceInfo, buttonAutoEquip, buttonFigure,
          buttonEquipmentCollections, buttonSmithy, buttonOpenTitlePopup, buttonDiceInfo)

    int64_t shownPower = 0;  // from which the next change counts; 0: none was shown
};
