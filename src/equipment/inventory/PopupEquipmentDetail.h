// The equipment behind the hero's slots, a page for each: two weapons, helmet, armour, shoes, necklace and ring.
#pragma once

#include <optional>

#include "equipment/model/Bag.h"
#include "ui/stack/PopupModel.h"
#include "ui/widgets/Pagination.h"

class EquipmentBrowser;
class EquipmentInventoryModel;
class Navigation;
class SelectGroup;

class PopupEquipmentDetail : public PopupModel {
public:
    inline static eWeaponClass forceTab = eWeaponClass::None;  // the tutorial's; it wins over every choice of a class

    static PopupEquipmentDetail& Get();
    static void OpenAt(eEquipType type, int weaponSlot);

    void SetPage(int page);                     // from 1; chooses what is worn there
    void SetEqClass(eWeaponClass weaponClass);  // None: all; chooses the worn weapon of that class
    void SetReload();
    void UpdateView();

    // ---- For guides. Null: the open window lists no such piece.
    static Navigation* GetEquipmentSlot(int equipmentId);
    EquipmentInventoryModel& InventoryModel();

    void TemplateFilled() override;

private:
    void OnOpened() override;

    eEquipType PageType() const;
    int WeaponSlot() const { return pagination->Current == 2 ? 1 : 0; }
    void OnPagination();
    void ApplyFilter(eWeaponClass weaponClass);
    void UpdateTabs();
    void UpdateClassTab(Node& tab, eWeaponClass weaponClass) const;
    void ShowWornClass(int weaponSlot) const;

    EquipmentBrowser* browser{};
    Text* title{};
    Button *previousPage{}, *nextPage{};
    SelectGroup *tabGroup{}, *classGroup{};  // the first class tab stands for all classes
    SCENE(PopupModel, browser, title, previousPage, nextPage, tabGroup, classGroup)

    std::optional<Pagination> pagination;
};
