/*
 * Runs the card inventory window for one target preset: its slots, its synergies and the filtered
 * list of cards. Handlers are wired once in Created, and after a change UpdateView redraws the
 * whole window from the player's data. Equipping takes two steps: the detail popup hands over a
 * card, the select popup holds it as targetMonster, and the next slot clicked receives it. While
 * that target is set, slot clicks mean equipping instead of showing or buying. Switching the
 * preset changes both the player's current preset and the window's target before the redraw.
 */
#include "cards/screens/MonsterCardInventoryUI.h"

#include "cards/model/CardUpgrade.h"
#include "cards/model/MonsterCardSystem.h"
#include "cards/screens/MonsterCardSlotUI.h"
#include "cards/screens/PopupMonsterCardDetail.h"
#include "cards/widgets/CardParts.h"
#include "cards/widgets/MonsterCardCell.h"
#include "cards/widgets/SynergyInfoRect.h"
#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"
#include "progression/tutorial/TutorialImage.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MonsterCardInventoryUI)

void MonsterCardInventoryUI::Created() {
    WireList();
    WireSlots();
    detailPopup->onStartEquip += [this](Cards::CardPtr card) { OnStartEquip(card); };
    detailPopup->onUpdateEquip += [this] { UpdateView(); };
    if (presetButtons)
        presetButtons->OnEventChangeIndex += [this] { OnChangePreset(presetButtons->CurrentSelectedTabIndex); };
}

void MonsterCardInventoryUI::WireList() {
    cardList->count = [this] { return int(_cards.size()); };
    cardList->bind = [this](Node& place, int index) {
        MonsterCardCell& cell = *place.Get<MonsterCardCell>();
        cell.SetData(_cards.at(size_t(index)));
        if (index == 0) TutorialImage::AttachInView(place, "monster_card_inventory_item_1");
        cell.MarkEquipped(cell.Data->IsEquipped(targetPresetId));
        // The list reuses its places for other cards, so the handler is replaced, not added to.
        cell.onClickCell.Set([this](Cards::CardPtr card) { OnClickCell(card); });
    };
    filterBar->onChange += [this](Cards::Filter chosen) {
        filter = chosen;
        UpdateView();
    };
    buttonCollections->onClick += [] { PopupManager::Open(PopupType::MonsterCardCollections); };
    autoUpgradeButton->onClick += [this] { OnClickAutoUpgrade(); };
}

void MonsterCardInventoryUI::WireSlots() {
    for (MonsterCardSlotUI* slot : monsterCardSlotUIs) {
        slot->onClickSlot += [this](int index) { OnClickSlot(index); };
        slot->onPurchaseSlot += [this](int index) {
            // While a card waits for a slot, even a locked slot goes to Equip, which then alerts
            // that it failed instead of offering the purchase.
            if (selectPopup->targetMonster) OnClickSlot(index);
            else purchasePopup->Open(index);
        };
    }
    purchasePopup->onPurchased += [this] { UpdateView(); };
    // Tied to the popup's closing, so the arrows vanish both after equipping and when the choice
    // is dropped.
    selectPopup->onClosed += [this] {
        for (MonsterCardSlotUI* slot : monsterCardSlotUIs) slot->ShowArrow(false);
    };
}

void MonsterCardInventoryUI::UpdateView() {
    Cards::CheckMonsterCardSlots();
    // Slot numbers start at 1, as in the presets, while the vector starts at 0.
    for (int index = 1; MonsterCardSlotUI * slot : monsterCardSlotUIs) slot->UpdateView(index++, targetPresetId);
    ShowSynergies();
    // Moves the tabs only when they differ. If the move reports a change, OnChangePreset sees its
    // own target id and stops, so the two do not call each other without end.
    if (presetButtons && presetButtons->CurrentSelectedTabIndex != targetPresetId)
        presetButtons->ForceMove(targetPresetId);

    _cards = Cards::Sort(filter, targetPresetId);
    filterBar->Show(filter);
    noCards->SetActive(_cards.empty());
    // Last, because count and bind read _cards, which was replaced above.
    cardList->Reload();
}

void MonsterCardInventoryUI::ShowSynergies() {
    MonsterCardSystem* system = MonsterCardSystem::Current();
    if (!system) return;
    // The active preset is counted at every change; counting it again would hide what has just risen.
    if (targetPresetId != PlayerDataManager::GetCurrentMonsterCardPresetId()) system->UpdateSynergies(targetPresetId);
    // Pointers into the map stay valid while other entries are added, so the icons can be filled
    // from them directly.
    std::vector<Synergy*> present;
    for (auto& [id, counter] : system->GetSynergyDic(targetPresetId))
        if (counter.Count > 0) present.push_back(&counter);
    // Equal counts keep the map's order by id: counts of 2, 3 and 2 for ids 1, 2 and 3 are shown
    // as 2, 1, 3.
    std::ranges::stable_sort(present, std::greater(), &Synergy::Count);

    noSynergies->SetActive(present.empty());
    BindCells(synergy, present, [this](SynergyIcon& icon, Synergy* counter) {
        icon.ShowCount(*counter);
        icon.onClick.Set([this](int id) { synergyInfoRect->Open(id, targetPresetId); });
    });
}

void MonsterCardInventoryUI::ClosePanels() {
    detailPopup->Close();
    purchasePopup->Close();
    synergyInfoRect->Close();
    selectPopup->Close();
}

void MonsterCardInventoryUI::OnClickCell(const Cards::CardPtr& card) { detailPopup->Open(card, targetPresetId); }

void MonsterCardInventoryUI::OnClickSlot(int slotIndex) {
    if (selectPopup->targetMonster) return Equip(slotIndex);
    if (const Cards::CardPtr card = Cards::CardIn(slotIndex, targetPresetId)) OnClickCell(card);
}

void MonsterCardInventoryUI::OnStartEquip(const Cards::CardPtr& card) {
    detailPopup->Close();
    selectPopup->Open(card);
    for (MonsterCardSlotUI* slot : monsterCardSlotUIs) slot->ShowArrow(true);
}

void MonsterCardInventoryUI::Equip(int slotIndex) {
    const bool equipped = PaidAction(this, "sfx_card_equip", [&] {
        return PlayerDataManager::TryEquipMonsterCard(*selectPopup->targetMonster, slotIndex, targetPresetId);
    });
    // Closes only after the attempt, which still reads targetMonster. It closes on failure too, so
    // the player has to start the choice again.
    selectPopup->Close();
    UpdateView();
    // Played after UpdateView, so the slot already shows its new card.
    if (equipped) monsterCardSlotUIs.at(size_t(slotIndex - 1))->PlayEquipped();
    else Announce::Alert("failed_to_equip_monstercard");
}

void MonsterCardInventoryUI::OnChangePreset(int id) {
    if (id == targetPresetId) return;
    // Taken before the preset changes, while Show comes after it, so the old hero force is there
    // to compare with.
    PowerTextUI::UpdateLatestHeroForce();
    Cards::ChangePreset(id);
    SetTargetPresetId(id);
    UpdateView();
    PowerTextUI::Show();
}

void MonsterCardInventoryUI::OnClickAutoUpgrade() {
    // On false nothing is redrawn and open panels stay as they are.
    if (!Cards::AutoUpgrade(filter, targetPresetId)) return;
    ClosePanels();  // their card may be gone
    UpdateView();
}
