/*
 * Keeps the slots, the held cages and the offer of a further slot in step with the data. Events of
 * PetDataSet and Purification, and the closing of the detail, lead to UpdateView, which redraws
 * all three; a click on a held cage redraws only the list.
 */
#include "pets/cages/PurificationView.h"

#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "pets/cages/PetBox.h"
#include "pets/cages/PurificationSlotModel.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PurificationView)

void PurificationView::Created() {
    const auto refresh = [this] {
        // The events can also arrive while the view is hidden; they are ignored then.
        if (Active()) UpdateView();
    };
    PetDataSet::OnUpdatePetBox.Add(this, refresh);
    Purification::OnChanged.Add(this, refresh);

    petBoxDetail->onClosed += refresh;

    for (PurificationSlotModel* slot : purificationSlotModels)
        slot->OnClickBuyPurificationSlot += [this] {
            RefreshSlotPrice();
            purchaseSlotPopup->Open();
        };
    purchaseSlotButton->onClick += [this] { OnClickBuySlot(); };
}

void PurificationView::UpdateView() {
    for (PurificationSlotModel* slot : purificationSlotModels) slot->UpdateView();
    ShowHeldCages();
    RefreshSlotPrice();
}

void PurificationView::ShowHeldCages() {
    const auto held = Purification::HeldCages();
    showOnEmpty->SetActive(held.empty());
    BindCells(petBoxes, held, [this](PetBox& cell, const Purification::Cage& cage) {
        cell.SetData(cage, cage == petBoxDetail->Selected());
        // Set replaces the handler of the last binding. Adding one would let a reused cell also
        // select its former cage.
        cell.node->Get<Button>()->onClick.Set([this, cage] { OnClickBox(cage); });
    });
}

void PurificationView::OnClickBox(Purification::Cage cage) {
    petBoxDetail->SetSelected(cage);
    // Must follow the selection, because the cells compare their cage with Selected().
    ShowHeldCages();
}

void PurificationView::RefreshSlotPrice() {
    const uint64_t price = Purification::SlotPrice();
    slotPrice->UpdateBox(price);
    purchaseSlotButton->style = CanPay(CurrencyType::GEM, price) ? "primary" : "unaffordable";
}

void PurificationView::OnClickBuySlot() {
    // A refused purchase leaves the popup open.
    if (!Purification::BuySlot()) return;
    purchaseSlotPopup->Close();
    ZTSound::PlaySound("sfx_item_buy");
}
