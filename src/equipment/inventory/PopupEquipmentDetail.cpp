/*
 * Puts pages and class tabs around an equipment browser. A page leads through OnPagination to a
 * class, the class to a choice and a filter, and ApplyFilter hands these to the browser and has it
 * refresh. The browser's OnUpdated then brings the tabs in line, so they follow the filter really
 * in use, also where the tutorial has overruled the one asked for.
 */
#include "equipment/inventory/PopupEquipmentDetail.h"

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "equipment/inventory/EquipmentBrowser.h"
#include "equipment/model/Wearing.h"
#include "progression/tutorial/TutorialManager.h"
#include "ui/stack/Navigation.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(PopupEquipmentDetail)

using Equipment::Item;

// Not in Created: the tutorial prepares the window before its first opening.
void PopupEquipmentDetail::TemplateFilled() {
    constexpr int kPages = 7;
    PopupModel::TemplateFilled();
    // Made here and not earlier, as it takes the two page buttons, which the template fills in.
    pagination.emplace(1, kPages, previousPage, nextPage, [this] { OnPagination(); });
    tabGroup->OnEventChangeIndex += [this] { SetPage(tabGroup->CurrentSelectedTabIndex); };
    // Selected indices count from 1 and None is 0, so the first tab, index 1, gives None and with
    // it all classes. UpdateTabs adds the 1 back.
    classGroup->OnEventChangeIndex += [this] { SetEqClass(eWeaponClass(classGroup->CurrentSelectedTabIndex - 1)); };
    browser->OnUpdated += [this] { UpdateTabs(); };
}

PopupEquipmentDetail& PopupEquipmentDetail::Get() {
    return *PopupManager::GetPopup<PopupEquipmentDetail>(PopupType::EquipmentDetail);
}

void PopupEquipmentDetail::OpenAt(eEquipType type, int weaponSlot) {
    PopupEquipmentDetail& window = Get();
    PopupManager::Open(PopupType::EquipmentDetail);
    // The reverse of PageType: weapon slots 0 and 1 are pages 1 and 2, and type 2 is page 3. It
    // follows the opening because FindSlot below finds nothing in a grid that is not shown.
    window.SetPage(type == eEquipType::Weapon ? 1 + weaponSlot : int(type) + 1);

    const Item worn = Equipment::WornAt(type, weaponSlot);
    if (!worn) return window.SetEqClass(eWeaponClass::None);
    const auto ofItsSeries = [&](const EquipmentItem& item) { return item.id == worn->id; };
    // Takes the first piece of the worn one's id in the grid's order, which may be another than
    // the worn one. It goes through a real tap, so the browser chooses it as usual and its red dot
    // goes out. If none is found, the worn piece stays chosen.
    if (EquipmentItemSlot* best = window.InventoryModel().FindSlot(ofItsSeries)) best->OnClickSlot();
}

void PopupEquipmentDetail::OnOpened() {
    PopupModel::OnOpened();
    OnPagination();
}

// ---- Pages and classes

eEquipType PopupEquipmentDetail::PageType() const { return eEquipType(std::max(pagination->Current - 1, 1)); }

void PopupEquipmentDetail::SetPage(int page) {
    pagination->SetPage(page);
    OnPagination();
}

void PopupEquipmentDetail::OnPagination() {
    // The worn piece decides the class to list. With nothing worn there, the class of the last
    // filter stays.
    if (const Item worn = Equipment::WornAt(PageType(), WeaponSlot())) SetEqClass(worn->weaponClass);
    else UpdateView();
}

void PopupEquipmentDetail::SetEqClass(eWeaponClass weaponClass) {
    if (forceTab != eWeaponClass::None) weaponClass = forceTab;
    const bool ofWeapons = PageType() == eEquipType::Weapon;
    // Chosen before ApplyFilter, whose refresh already draws the choice. WornWeapon looks by
    // class, so the choice may be the weapon of the other slot.
    browser->Select(ofWeapons ? Equipment::WornWeapon(weaponClass) : Equipment::WornAt(PageType(), 0));
    SetReload();
    ApplyFilter(weaponClass);
}

void PopupEquipmentDetail::SetReload() { browser->SetReload(); }
void PopupEquipmentDetail::UpdateView() { ApplyFilter(InventoryModel().filter.weaponClass); }

void PopupEquipmentDetail::ApplyFilter(eWeaponClass weaponClass) {
    if (TutorialManager::equipmentTutorialType != eEquipType::None)
        weaponClass = TutorialManager::equipmentTutorialClass;
    // Stands after the tutorial's class, so that a page without weapons ends with None in any
    // case.
    if (PageType() != eEquipType::Weapon) weaponClass = eWeaponClass::None;
    browser->SetFilter({PageType(), weaponClass});
    // The slot must be set before UpdateView, which previews the hero's stats with it.
    browser->weaponSlot = WeaponSlot();
    browser->UpdateView();
}

void PopupEquipmentDetail::UpdateTabs() {
    title->text = ToLocalizedString(Format("eq_type_{0}", pagination->Current));
    previousPage->interactable = !pagination->IsFirst();  // hidden, it would let the next tap close the window
    nextPage->interactable = !pagination->IsLast();
    tabGroup->CurrentSelectedTabIndex = pagination->Current;

    classGroup->CurrentSelectedTabIndex = int(InventoryModel().filter.weaponClass) + 1;
    // Starts at 1 to leave out the tab for all classes. The rects count from 0, unlike the
    // selected index, so here the position equals the class: class 2 is rect 2 but index 3.
    for (size_t tab = 1; tab < classGroup->selectButtonRects.size(); tab++)
        UpdateClassTab(*classGroup->selectButtonRects[tab], eWeaponClass(tab));
    for (const int slot : {0, 1}) ShowWornClass(slot);
}

// On the tab of that weapon's page. Without a weapon it keeps its picture.
void PopupEquipmentDetail::ShowWornClass(int weaponSlot) const {
    const Item worn = Equipment::WornAt(eEquipType::Weapon, weaponSlot);
    if (!worn) return;
    const auto pictureOn = [](const Node& tab) { return tab.Find("picture")->Get<Image>(); };
    const Node& classTab = *classGroup->selectButtonRects.at(size_t(worn->weaponClass));
    pictureOn(*tabGroup->selectButtonRects.at(size_t(weaponSlot)))->sprite = pictureOn(classTab)->sprite;
}

// Its tags say in which slot a weapon of its class is worn.
void PopupEquipmentDetail::UpdateClassTab(Node& tab, eWeaponClass weaponClass) const {
    tab.SetActive(PageType() == eEquipType::Weapon);
    for (const int slot : {0, 1}) {
        const Item worn = Equipment::WornAt(eEquipType::Weapon, slot);
        // Both tags show when the two slots hold weapons of one class.
        tab.Find(Format("weaponIndexTag{0}", slot + 1))->SetActive(worn && worn->weaponClass == weaponClass);
    }
}

// ---- For guides

EquipmentInventoryModel& PopupEquipmentDetail::InventoryModel() { return *browser->equipmentInventoryModel; }

// Looking also scrolls the grid to the piece, so that a guide can point at it.
Navigation* PopupEquipmentDetail::GetEquipmentSlot(int equipmentId) {
    const EquipmentItemSlot* slot =
        Get().InventoryModel().FindSlot([&](const EquipmentItem& item) { return item.id == equipmentId; });
    return slot ? slot->node->Get<Navigation>() : nullptr;
}
