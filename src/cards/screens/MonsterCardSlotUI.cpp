/*
 * Draws one slot of a preset and runs the panels for buying a slot and for picking one for a card.
 * UpdateView must run first, as it stores the index that the arrow and both click notices use. The
 * slot itself changes no record: it reports presses, and only the purchase panel calls
 * PurchaseSlot.
 */
#include "cards/screens/MonsterCardSlotUI.h"

#include "cards/model/CardOptions.h"
#include "cards/model/CardRecords.h"
#include "cards/widgets/MonsterCardCell.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MonsterCardSlotUI)
COMPONENT(PopupPurchaseMonsterCardSlot)
COMPONENT(PopupSelectEquipSlot)

static std::string UnlockCondition(const MonsterCardSlotInfo& info) {
    return Format(ToLocalizedString("monster_card_slot_unlock_stage"), info.unlockStage);
}

// ---- A slot. It is too small for a second touch area, so all of it is its price's button.

void MonsterCardSlotUI::TemplateFilled() {
    // The choice is made at the moment of the press, so the same button buys while the price shows
    // and selects otherwise.
    node->Get<Button>()->onClick += [this] { (price->Active() ? onPurchaseSlot : onClickSlot)(slotIndex); };
}

void MonsterCardSlotUI::UpdateView(int slot, int presetId) {
    slotIndex = slot;
    const MonsterCardSlotInfo info = CardOptions::SlotInfo(slot);
    cell->SetData(Cards::CardIn(slot, presetId));
    // Locked is tested first and wins over a card in the slot. cell->Data is read only after
    // SetData above has renewed it.
    ShowOnly(stateGroup, Cards::Slot(slot).Locked() ? kLocked : cell->Data ? kFilled : kEmpty);
    unlockConditionText->text = UnlockCondition(info);
    price->SetActive(Cards::IsForSale(slot));
    priceText->text = Utils::GetThousandCommaText(info.unlockJewel);
    leaderIcon->SetActive(info.isMasterSlot);
    burst->SetActive(false);
}

void MonsterCardSlotUI::ShowArrow(bool choosing) {
    Tweens::KillAll(arrow);
    arrow->SetActive(choosing && !Cards::Slot(slotIndex).Locked());
    // A killed tween can leave the arrow anywhere, so each start goes back to 8 before swinging to
    // -8.
    arrow->position.y = 8;
    if (arrow->ActiveSelf()) MoveYTo(arrow, -8, 0.5).Curve(Ease::InOutSine).Loop(-1, true).Real();
}

void MonsterCardSlotUI::PlayEquipped() {
    burst->SetActive(true);
    PopIn(cell->node, 0.2).Real();
}

// ---- Buying one

void PopupPurchaseMonsterCardSlot::Created() {
    PopInPanel::Created();
    purchaseButton->OnEventSubCurrency += [this](CurrencyButton&) {
        // A refused purchase leaves the panel open and tells nobody.
        if (!Cards::PurchaseSlot(slotIndex)) return;
        Close();
        onPurchased();
    };
}

void PopupPurchaseMonsterCardSlot::Open(int slot) {
    // Slots are bought in order: slot 3 needs slot 2 open, while slot 1 has none before it.
    if (slot > 1 && Cards::Slot(slot - 1).Locked()) return Announce::Alert("need_to_unlock_previous_slot");
    slotIndex = slot;
    PopInPanel::Open();
    const MonsterCardSlotInfo info = CardOptions::SlotInfo(slot);
    condition->text = UnlockCondition(info);
    leaderIcon->SetActive(info.isMasterSlot);
    purchaseButton->UpdateButton(info.unlockJewel);
}

// ---- Choosing one

void PopupSelectEquipSlot::Created() {
    PopInPanel::Created();
    onClosed += [this] { targetMonster = nullptr; };
}

// The card must not be null, since its leader flag is read here.
void PopupSelectEquipSlot::Open(Cards::CardPtr card) {
    targetMonster = std::move(card);
    monsterCardCell->SetData(targetMonster);
    leaderHint->SetActive(targetMonster->IsLeaderCard());
    PopInPanel::Open();
}
