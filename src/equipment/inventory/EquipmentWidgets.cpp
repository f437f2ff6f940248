/*
 * Fills the info panel of a piece, colours its name, and runs a picture that changes by time.
 */
#include "equipment/inventory/EquipmentWidgets.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "equipment/model/Forging.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/StatUISet.h"

COMPONENT(EquipmentInfoUI)
COMPONENT(EquipRandomIcon)

void ShowItemName(Text& text, const Equipment::Item& item) {
    text.text = item ? item->Name() : "";
    text.color = GameResourceManager::GetGradeColor(item ? item->grade : 0);
}

void EquipmentInfoUI::Open(const Equipment::Item& item) {
    slot->SetItem(item);
    ShowItemName(*equipmentName, item);
    // Needs a piece: unlike the slot and the name above, this reads it without a check.
    statUISet->BindedData = Equipment::OwnStat(*item);
    statUISet->UpdateView();
    node->Get<PopInPanel>()->Open();
}

void EquipmentInfoUI::Close() { node->Get<PopInPanel>()->Close(); }

void EquipRandomIcon::Shown() {
    index = 0;
    ShowNext();
}

void EquipRandomIcon::EveryFrame() {
    constexpr double kSecondsShown = 1;
    // Counts game time and starts again from 0 at each picture, so what runs over the second is
    // dropped.
    elapsed += Clock::gameFrame;
    if (elapsed >= kSecondsShown) ShowNext();
}

void EquipRandomIcon::ShowNext() {
    elapsed = 0;
    if (listIconSprite.empty()) return;
    // The index only grows and the remainder wraps it: with three pictures, index 3 shows the
    // first again. The check above keeps the division from meeting a size of 0.
    imageRandom->sprite = listIconSprite[index++ % listIconSprite.size()];
    PopIn(imageRandom->node, 0.1);
}
