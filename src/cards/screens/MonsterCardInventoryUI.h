// The slots and synergies of one preset beside the list of all cards: the template cards/Inventory.
#pragma once

#include "cards/model/CardDeck.h"
#include "engine/canvas/Widgets.h"

class CardFilterBar;
class MonsterCardSlotUI;
class PopupMonsterCardDetail;
class PopupPurchaseMonsterCardSlot;
class PopupSelectEquipSlot;
class SelectGroup;
class SynergyIcon;
class SynergyInfoRect;

class MonsterCardInventoryUI : public Component {
public:
    inline static Cards::Filter filter;  // one for the cards' window and the dungeon presets

    void SetTargetPresetId(int presetId) { targetPresetId = presetId; }
    void UpdateView();

private:
    void Created() override;
    void WireList();
    void WireSlots();
    void ShowSynergies();
    void ClosePanels();

    void OnClickCell(const Cards::CardPtr& card);
    void OnClickSlot(int slotIndex);
    void OnStartEquip(const Cards::CardPtr& card);
    void Equip(int slotIndex);
    void OnChangePreset(int id);
    void OnClickAutoUpgrade();

    std::vector<MonsterCardSlotUI*> monsterCardSlotUIs;
    SynergyIcon* synergy{};  // the others are its clones
    Node *noSynergies{}, *noCards{};
    Optional<SelectGroup> presetButtons;
    CardFilterBar* filterBar{};
    RecyclingList* cardList{};
    Button *buttonCollections{}, *autoUpgradeButton{};
    PopupMonsterCardDetail* detailPopup{};
    PopupSelectEquipSlot* selectPopup{};
    PopupPurchaseMonsterCardSlot* purchasePopup{};
    SynergyInfoRect* synergyInfoRect{};
    SCENE(Component, monsterCardSlotUIs, synergy, noSynergies, noCards, presetButtons, filterBar, cardList,
          buttonCollections, autoUpgradeButton, detailPopup, selectPopup, purchasePopup, synergyInfoRect)

    int targetPresetId = 1;
    std::vector<Cards::CardPtr> _cards;  // of the list
};
