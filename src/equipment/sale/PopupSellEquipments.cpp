/*
 * Holds the player's choice of pieces to sell and keeps the grid, the count, the price and the
 * sell button in step with it. Clicks on slots and on grade buttons change `chosen`, and
 * UpdateView then redraws from it. An inventory update while the window is active leads to the
 * same refresh. A sale that goes through empties the choice.
 */
#include "equipment/sale/PopupSellEquipments.h"

#include "core/Lists.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "equipment/inventory/EquipmentInventoryModel.h"
#include "equipment/model/Sale.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CommonButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupSellEquipments)

using Equipment::Item;

// The filter has to be in place before Open, because OnOpened hands it to the grid and then draws.
void PopupSellEquipments::OpenFor(Equipment::Filter filter) {
    PopupManager::GetPopup<PopupSellEquipments>(PopupType::EquipmentSell)->filter = filter;
    PopupManager::Open(PopupType::EquipmentSell);
}

void PopupSellEquipments::Created() {
    grid->isAlsoSelected = [this](const Item& item) { return Contains(chosen, item); };
    grid->OnSlotClicked += [this](EquipmentItemSlot& slot) { OnSlotClicked(slot.Item()); };
    // Grades count from 1 and buttons from 0, so button 0 chooses grade 1.
    for (size_t i = 0; i < gradeButtons.size(); i++)
        gradeButtons[i]->onClick += [this, i] { OnClickSelectGradeGroup(int(i) + 1, *gradeTicks.at(i)); };
    sellButton->onClick += [this] { OnClickSell(); };
    EquipmentInventory::OnUpdateInventory.Add(this, [this] {
        if (Active()) OncePerFrame(this, "reload", [this] { UpdateView(); });
    });
}

void PopupSellEquipments::OnOpened() {
    PopIn(popupRect, 0.15).Real();
    grid->Reset();
    grid->filter = filter;
    ClearChoice();
}

void PopupSellEquipments::UpdateView() {
    grid->ArrangeForSell(true);
    // Drops chosen pieces that the grid no longer lists, before the count and the price are taken,
    // so that neither covers a piece that is gone.
    std::erase_if(chosen, [this](const Item& item) { return !Contains(grid->Items(), item); });
    grid->ProcessUpdate();
    countText->text = Format(ToLocalizedString(TextKey::kChosenToSell), chosen.size(), grid->Items().size());
    goldText->text = Utils::GetThousandCommaText(Equipment::SalePrice(chosen));
    sellButton->SetState(chosen.empty() ? CommonButton::State::Disabled : CommonButton::State::Enabled);
}

void PopupSellEquipments::ClearChoice() {
    chosen.clear();
    ShowAll(gradeTicks, false);
    UpdateView();
}

void PopupSellEquipments::OnSlotClicked(const Item& item) {
    // std::erase returns how many it removed. Zero means the piece was not chosen yet, so this
    // click adds it; otherwise the click has just taken it out.
    if (std::erase(chosen, item) == 0) chosen.push_back(item);
    UpdateView();
}

// The tick decides the direction, not the single pieces. If it is off and two of five pieces of
// the grade were picked by hand, a click adds the other three, and AddUnique keeps the two from
// being listed twice.
void PopupSellEquipments::OnClickSelectGradeGroup(int grade, Node& tick) {
    const bool choose = !tick.ActiveSelf();
    for (const Item& item : grid->Items()) {
        if (item->grade != grade) continue;
        if (choose) AddUnique(chosen, item);
        else std::erase(chosen, item);
    }
    tick.SetActive(choose);
    UpdateView();
}

void PopupSellEquipments::OnClickSell() {
    // When the sale fails, the choice and the ticks stay as they were and no sound plays.
    if (!Equipment::Sell(chosen)) return;
    ClearChoice();
    ZTSound::PlaySingleSound("sfx_etc_coin_loop", 1, 1.5);
    ZTSound::PlaySound("sfx_item_sell");
}
