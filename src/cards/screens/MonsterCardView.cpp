/*
 * Forwards a preset's update to the card inventory: first the id, then the redraw.
 */
#include "cards/screens/MonsterCardView.h"

#include "cards/screens/MonsterCardInventoryUI.h"
#include "engine/scene/Template.h"

COMPONENT(MonsterCardView)

void MonsterCardView::UpdateView(int presetId) {
    monsterCardInventoryUI->SetTargetPresetId(presetId);
    monsterCardInventoryUI->UpdateView();
}
