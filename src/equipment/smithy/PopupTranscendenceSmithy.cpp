/*
 * Shows the ladder of the kind chosen in the tabs and releases its next step. UpdateData builds
 * one SmithyLadder from the player's record and passes it to the slots, the step cells and the
 * release button, so that all of them show the same state. Opening the window, changing the tab
 * and a successful release all go through it.
 */
#include "equipment/smithy/PopupTranscendenceSmithy.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/IgnorePresses.h"
#include "equipment/inventory/EquipmentItemSlot.h"
#include "equipment/inventory/EquipmentKindTabs.h"
#include "equipment/model/Transcendence.h"
#include "ui/widgets/CommonButton.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(CellTranscendenceSmithy)
COMPONENT(PopupTranscendenceSmithy)

using Equipment::SmithyLadder;

// ---- A step

void CellTranscendenceSmithy::SetData(const SmithyData& step, int sumLevel) {
    const SmithySpecData& row = *step.SpecData();
    // A step is in one of three states: open, ready to release, or locked because the level sum is
    // too low. An open step stays open even if the sum later falls below its level.
    const bool locked = !step.isOpen && sumLevel < row.level;
    stepId = step.id;
    levelText->text = Format("Lv.{0}", row.level);
    statText->text =
        Format("{0} +{1}", ToLocalizedString(row.stat_key), Equipment::StatValueText(row.stat_key, row.stat_value));
    statText->color = Theme::Colour(step.isOpen ? "good" : locked ? "muted" : "text");
    back->style = step.isOpen ? "card" : locked ? "inset" : "selected";
    released->SetActive(step.isOpen);
    notReleased->SetActive(!step.isOpen && !locked);
    notReached->SetActive(locked);
    // With a sum of 24 and a needed level of 30 the bar stands at 0.8. The cast keeps the
    // fraction, which whole-number division would cut to 0. A step that is not locked has a full
    // bar.
    reach->SetValue(locked ? double(sumLevel) / row.level : 1);
}

void CellTranscendenceSmithy::ShowOpenEffect() {
    // Switching the effect off first makes it start over when it is still on from an earlier
    // release.
    effect->SetActive(false);
    effect->SetActive(true);
    Pulse(node, 1.04, 0.08, 0.25);
}

// ---- The window

void PopupTranscendenceSmithy::Created() {
    kindTabs->OnChanged += [this] { UpdateData(); };
    releaseButton->onClick += [this] { OnClickRelease(); };
    infoButton->onClick += [this] { info->Open(); };
}

void PopupTranscendenceSmithy::OnOpened() {
    PopupModel::OnOpened();
    UpdateData();
}

void PopupTranscendenceSmithy::UpdateData() {
    const SmithyLadder ladder(PlayerDataManager::GetSmithyDataSet(), kindTabs->Kind());
    info->Close();
    UpdateSlot(ladder);
    // The cells are kept so that OnClickRelease can look up the one whose step was released.
    cells = BindCells(stepCell, ladder.steps, [&](auto& cell, auto& step) { cell.SetData(step, ladder.sumLevel); });
    UpdateRelease(ladder);
}

void PopupTranscendenceSmithy::UpdateSlot(const SmithyLadder& ladder) {
    const size_t counted = ladder.pieces.size();
    // Slots beyond the counted pieces get null, so that no piece of the tab shown before stays in
    // them.
    for (size_t i = 0; i < pieceSlots.size(); i++) pieceSlots[i]->SetItem(i < counted ? ladder.pieces[i] : nullptr);
    // The level sum is shown only when all the needed pieces are there. With two of them the text
    // gives a red 2 out of 3 instead.
    sumLevelText->text =
        counted == SmithyLadder::kPiecesNeeded
            ? Format(ToLocalizedString("sum_level"), ladder.sumLevel)
            : Format(ToLocalizedString("equipment_get"), Format("<color=red>{0}</color> / 3", counted));
    // Appears when the player owns more pieces than the ladder counts, for example four owned and
    // three counted.
    countedText->node->SetActive(ladder.owned > counted);
    countedText->text = Format(ToLocalizedString("ui_eq_smithy_best"), ladder.owned);
}

void PopupTranscendenceSmithy::UpdateRelease(const SmithyLadder& ladder) {
    const SmithySpecData* next = ladder.Releasable();
    // A cost of 0 means either that nothing can be released or that the next step is free. The
    // emblem takes the place of the price in both cases, and the state of the button tells them
    // apart.
    const uint64_t releaseCost = next ? next->need_scroll : 0;
    cost->node->SetActive(releaseCost != 0);
    emblem->SetActive(releaseCost == 0);
    cost->UpdateBox(releaseCost);
    releaseButton->SetState(next ? CommonButton::State::Enabled : CommonButton::State::Disabled);
    // Once the ladder is complete, the button gives way to the mark that all is released.
    releaseButton->node->SetActive(!ladder.IsComplete());
    allReleased->SetActive(ladder.IsComplete());
}

void PopupTranscendenceSmithy::OnClickRelease() {
    int released = 0;
    // ReleaseStat returns the id of the released step, or 0 for none. The id is kept outside the
    // lambda because the effect needs it after PaidAction has returned.
    const auto release = [&] { return (released = Equipment::ReleaseStat(kindTabs->Kind())) != 0; };
    if (!PaidAction(this, "sfx_item_transcend", release)) return;
    Input::IgnorePresses();  // the first step may be free, and the button now names the next one's price
    UpdateData();
    // The search has to follow UpdateData, which binds the cells anew. An effect started earlier
    // could sit on a cell that is then given other data.
    for (CellTranscendenceSmithy* cell : cells)
        if (cell->StepId() == released) cell->ShowOpenEffect();
}
