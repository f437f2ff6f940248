// The slots of a preset, and the two panels that lead to one: for buying it, and for choosing where a card goes.
#pragma once

#include "cards/model/CardDeck.h"
#include "ui/widgets/PopInPanel.h"

class CurrencyButton;
class MonsterCardCell;

class MonsterCardSlotUI : public Component {
public:
    void UpdateView(int slot, int presetId);
    void ShowArrow(bool choosing);  // only on an open slot
    void PlayEquipped();

    ControlNotice<int> onClickSlot, onPurchaseSlot;  // with its index

private:
    enum State { kLocked, kEmpty, kFilled };
    void TemplateFilled() override;

    std::vector<Node*> stateGroup;  // by State
    Text *unlockConditionText{}, *priceText{};
    Node *price{}, *leaderIcon{}, *arrow{}, *burst{};
    MonsterCardCell* cell{};
    SCENE(Component, stateGroup, unlockConditionText, priceText, price, leaderIcon, arrow, burst, cell)

    int slotIndex = 1;
};

class PopupPurchaseMonsterCardSlot : public PopInPanel {
public:
    void Open(int slot);
    ControlNotice<> onPurchased;

private:
    void Created() override;

    Text* condition{};
    Node* leaderIcon{};
    CurrencyButton* purchaseButton{};
    SCENE(PopInPanel, condition, leaderIcon, purchaseButton)

    int slotIndex = 0;
};

class PopupSelectEquipSlot : public PopInPanel {
public:
    void Open(Cards::CardPtr card);

    Cards::CardPtr targetMonster;  // empty while it is closed

private:
    void Created() override;

    MonsterCardCell* monsterCardCell{};
    Node* leaderHint{};
    SCENE(PopInPanel, monsterCardCell, leaderHint)
};
