#include "equipment/forge/EquipmentGrowthWindow.h"

#include "data/player/PlayerDataManager.h"
#include "equipment/model/Forging.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/StatUISet.h"

void EquipmentGrowthWindow::OpenFor(PopupType type, Equipment::Item item, std::function<void()> closed) {
    auto& window = dynamic_cast<EquipmentGrowthWindow&>(*PopupManager::GetPopup(type));
    window.SelectedItem = std::move(item);
    window.onClosedOnce = std::move(closed);
    PopupManager::Open(type);
}

void EquipmentGrowthWindow::OnOpened() {
    // Opened by its type alone, as a script does, it works on the hero's weapon.
    if (!Equipment::IsOwned(SelectedItem))
        SelectedItem = PlayerDataManager::Weapon1() ? PlayerDataManager::Weapon1() : PlayerDataManager::Weapon2();
    if (!SelectedItem) throw std::logic_error("Selected Item is NULL");
    effect->SetActive(false);
    PopIn(popupRect, 0.15).Real();
    UpdateView();
}

void EquipmentGrowthWindow::OnClosed() {
    PopupModel::OnClosed();
    if (const auto closed = std::exchange(onClosedOnce, nullptr)) closed();
}

void EquipmentGrowthWindow::ShowGain(StatUISet& rows, const EquipmentItem& grown) const {
    rows.BindedData = Equipment::OwnStat(*SelectedItem);
    rows.CompareSource = grown.equipmentStat - rows.BindedData;
    rows.UpdateGradeView();
}

void EquipmentGrowthWindow::PlayEffect() {
    effect->SetActive(false);
    effect->SetActive(true);
}
