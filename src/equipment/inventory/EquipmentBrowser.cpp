/*
 * Keeps a grid of equipment and the details of one chosen piece in step, and turns the buttons
 * into changes of what is worn, growth windows, sales or a bulk upgrade. The choice is the grid's
 * own LastSelectedItem, so the cells and the details read the same piece. A tap, an inventory
 * notice or a finished action leads to UpdateView, which first checks the choice and then
 * refreshes each part from it. The grid is arranged anew only when the reload flag is up. A preset
 * id above 0 in the grid turns equipping from the hero to that preset.
 */
#include "equipment/inventory/EquipmentBrowser.h"

#include <algorithm>

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/forge/EquipmentGrowthWindow.h"
#include "equipment/inventory/EquipmentWidgets.h"
#include "equipment/model/Forging.h"
#include "equipment/model/Wearing.h"
#include "equipment/sale/PopupSellEquipments.h"
#include "rules/HeroStatSystem.h"
#include "stage/hud/CvsInGame.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/CommonButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/StatUI.h"
#include "ui/widgets/StatUISet.h"
#include "ui/widgets/Ticker.h"

COMPONENT(EquipmentBrowser)

using Equipment::Item;
using State = CommonButton::State;

void EquipmentBrowser::Created() {
    // A tap only moves the choice. The reload flag stays as it was, so the pieces keep their order
    // and just the cells are bound again.
    equipmentInventoryModel->OnSlotClicked += [this](EquipmentItemSlot& slot) {
        Select(slot.Item());
        UpdateView();
    };
    equipButton->onClick += [this] { OnClickEquip(); };
    levelupButton->onClick += [this] { OpenGrowthWindow(PopupType::EquipmentLevelUp); };
    gradeupButton->onClick += [this] { OnClickGradeUp(); };
    transcendenceButton->onClick += [this] { OnClickGradeUp(); };
    transcendenceStatButton->onClick += [this] { OpenGrowthWindow(PopupType::Transcendence); };
    sellButton->onClick += [this] { PopupSellEquipments::OpenFor(equipmentInventoryModel->filter); };
    autoUpgradeButton->onClick += [this] { OnClickAutoUpgrade(); };

    // A sale or an automatic upgrade removes hundreds of pieces in one frame.
    EquipmentInventory::OnUpdateInventory.Add(this, [this] {
        // A hidden browser can skip the notice, because Shown raises the reload flag and the next
        // UpdateView arranges the grid from scratch.
        if (Active()) OncePerFrame(this, "reload", [this] { ReloadAndUpdateView(); });
    });
    EquipmentInventory::OnUpdateEquipInfo.Add(this, [this](const auto&) {
        if (Active()) OncePerFrame(this, "hero_stats", [this] { UpdateHeroStatView(); });
    });
}

// The exchange hands back the old filter, so setting the same one again does not cost a new
// arrangement. Nothing is drawn here: the caller follows with UpdateView.
void EquipmentBrowser::SetFilter(Equipment::Filter filter) {
    if (std::exchange(equipmentInventoryModel->filter, filter) != filter) SetReload();
}

void EquipmentBrowser::Select(Item item) { equipmentInventoryModel->LastSelectedItem = std::move(item); }

// Its callers check first that a piece is chosen; a null choice would be passed on as a null
// pointer.
bool EquipmentBrowser::IsSelectedWorn() const {
    if (PresetId() > 0) return PlayerDataManager::IsEquippedOnPreset(SelectedItem().get(), PresetId());
    return EquipmentInventory::IsEquipped(SelectedItem().get());
}

// ---- Showing

void EquipmentBrowser::ReloadAndUpdateView() {
    SetReload();
    UpdateView();
}

void EquipmentBrowser::UpdateView() {
    EquipmentInventoryModel& grid = *equipmentInventoryModel;
    // The choice may have been sold or used up, or belong to the type shown before. It is dropped
    // first, since the steps below read it. Only the type is compared: a weapon stays chosen when
    // the filter moves to another weapon class.
    if (!Equipment::IsOwned(SelectedItem()) || SelectedItem()->equipType != grid.filter.type) Select(nullptr);
    sssCaution->Close();
    UpdateHeroStatView();
    UpdateEquipmentStatView();
    UpdateButtons();
    // Reading the flag also clears it, so one request gives one arrangement. It must come before
    // ProcessUpdate, which shows whatever list is there.
    if (std::exchange(reload, false)) grid.Arrange(false);
    grid.ProcessUpdate();
    itemCountText->text =
        Format("{0}/{1}", PlayerDataManager::GetEquipmentInventory().itemList.size(), EquipmentInventory::Capacity);
    // Comes last, so that listeners find the filter, the choice and the grid already settled.
    OnUpdated();
}

void EquipmentBrowser::UpdateHeroStatView() {
    if (!HeroStatSystem::Instance) return;
    heroStatUISet->BindedData = HeroStatSystem::Instance->GetStatPreview(weaponSlot);
    heroStatUISet->UpdateView();
    // Both sets start from the same preview; the second one also gets the difference that wearing
    // the piece would make.
    changedStatUISet->BindedData = heroStatUISet->BindedData;
    changedStatUISet->CompareSource = Equipment::ChangeIfWorn(SelectedItem(), weaponSlot);
    changedStatUISet->UpdateView();
    // Asks for the row's own flag, as the set around it may still be hidden from the last refresh.
    // UpdateView must have run before, because the rows it leaves active are what counts as a
    // change.
    const auto isShown = [](const StatUI* row) { return row->node->ActiveSelf(); };
    const bool changes = std::ranges::any_of(changedStatUISet->statUIList, isShown);
    changedStatUISet->node->SetActive(changes);
    // For a worn piece without changes both the set and this note stay hidden; the note is for a
    // piece that could be put on to no effect.
    nothingChanges->SetActive(SelectedItem() && !IsSelectedWorn() && !changes);
}

void EquipmentBrowser::UpdateEquipmentStatView() {
    const Item& item = SelectedItem();
    nothingSelected->SetActive(!item);
    chosenPiece->SetActive(item != nullptr);
    // The preset goes in before the piece, because SetItem works out the worn mark at once.
    selectedItemPreviewSlot->SetPreviewPreset(PresetId());
    selectedItemPreviewSlot->SetItem(item);
    ShowItemName(*itemNameText, item);
    itemGradeText->text = item ? Format("{0} · {1}", ToLocalizedString(Format("grade_{0}", item->grade)),
                                        Format(ToLocalizedString("ui_text_eq_max_level"), item->MaxLevel()))
                               : "";
    equipmentStatUISet->BindedData = item ? Equipment::OwnStat(*item) : Stat::zero;
    equipmentStatUISet->UpdateView();
}

void EquipmentBrowser::UpdateButtons() {
    const Item& item = SelectedItem();
    // Negative means that the tap takes the piece off, in line with the toggles below, which ask
    // the same IsSelectedWorn.
    equipButton->SetState(!item ? State::Disabled : IsSelectedWorn() ? State::Negative : State::Positive);
    levelupButton->SetState(item ? State::Positive : State::Disabled);
    gradeupButton->node->SetActive(item && item->IsGradeUp());
    transcendenceButton->node->SetActive(item && item->IsTranscendenceUp());
    const bool canMerge = item && Equipment::CanMerge(*item);
    // A possible merge changes only the style. Without one the buttons can still be tapped and
    // lead to the growth window.
    gradeupButton->style = transcendenceButton->style = canMerge ? "good" : "normal";
    transcendenceStatButton->node->SetActive(item && item->IsMaxGrade() && !item->listTranscendenceStat.empty());
    sellButton->node->SetActive(PresetId() == 0);
}

// ---- Acting

void EquipmentBrowser::OnClickEquip() {
    if (!SelectedItem()) return;
    const auto toggle = [this] { return PresetId() > 0 ? ToggleInPreset() : ToggleOnHero(); };
    PaidAction(this, "sfx_item_equip", toggle, [this] {
        UpdateView();
        Pulse(selectedItemPreviewSlot->node, 1.15, 0.06, 0.14);
    });
}

bool EquipmentBrowser::ToggleOnHero() {
    // A copy rather than a reference into the grid, so the piece is still there for the lines
    // below even if the choice changes during the call.
    const Item item = SelectedItem();
    if (IsSelectedWorn()) return Equipment::TakeOff(item);
    if (!Equipment::Wear(item, weaponSlot)) return false;
    // Reached only after the weapon or other piece was really put on, and only while a stage is
    // there to be told.
    if (CvsInGame::ins) CvsInGame::ForceMissionWeaponChange(item->weaponClass);
    return true;
}

bool EquipmentBrowser::ToggleInPreset() {
    if (IsSelectedWorn()) return PlayerDataManager::TryUnequipItemToPreset(*SelectedItem(), 0, PresetId());
    return PlayerDataManager::TryEquipItemToPreset(*SelectedItem(), 0, PresetId());
}

void EquipmentBrowser::OnClickGradeUp() {
    // The piece is read without a check: UpdateButtons shows the two buttons that lead here only
    // while one is chosen. A rival opens the caution in place of the growth window, and the next
    // UpdateView closes it.
    if (const Item rival = Equipment::SSSInTheWay(*SelectedItem())) sssCaution->Open(rival);
    else OpenGrowthWindow(PopupType::EquipmentGradeUp);
}

void EquipmentBrowser::OpenGrowthWindow(PopupType type) {
    // The callback raises the reload flag too, so the grid is arranged anew after growth and not
    // merely redrawn.
    if (SelectedItem())
        EquipmentGrowthWindow::OpenFor(type, SelectedItem(), ForThisLife(this, [this] { ReloadAndUpdateView(); }));
}

void EquipmentBrowser::OnClickAutoUpgrade() {
    std::vector<RewardData> raised;
    // Works on the pieces of the current filter only. By the time the list is filled the upgrade
    // is done; the rest just announces it, and an empty result announces nothing.
    for (const Item& item : Equipment::AutoUpgrade(equipmentInventoryModel->filter)) raised.emplace_back(*item);
    if (raised.empty()) return;
    if (PresetId() == 0) CellReward::fxGradeChangeLock = true;
    Announce::Reward(eRewardPopupType::Shop, ToLocalizedString("auto_upgrade_result"), "", raised);
}
