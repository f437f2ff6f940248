/*
 * Draws a rune in one of two ways: SetData shows a given rune, as the lines of a list need it, and
 * ShowPlace shows the state of one position of a skill. ShowPlace builds on SetData and then adds
 * its own marks. ShowRunePlaces does this for a whole row, asking for the states once so that all
 * slots agree.
 */
#include "skills/screens/RuneSlot.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "skills/model/SkillRecords.h"
#include "skills/model/SkillSpecs.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(RuneSlot)

void RuneSlot::TemplateFilled() {
    // The button is optional, and its presence decides later whether an unfilled place invites a
    // tap or shows a lock.
    if (auto* button = node->Get<Button>()) button->onClick += [this] { OnSlotClicked(*this); };
}

void RuneSlot::SetData(Rune* rune, bool redDot) {
    BindedData = rune;
    // Both marks are cleared here, so ShowPlace must set its own after this call, not before.
    for (Node* mark : {lockIcon, addSlotIcon}) mark->SetActive(false);
    notificationUI->UpdateView(redDot);

    const RuneSpecData* row = rune ? SpecDataManager::GetRuneSpecdata(rune->id) : nullptr;
    icon->enabled = row != nullptr;
    // An empty slot keeps its former sprite, which does not show because the icon is disabled.
    if (!row) return;
    icon->sprite = GameResourceManager::GetRuneIcon(row->icon_id);
    icon->look = rune->Locked() ? Look::Grey : Look::Normal;
}

// A slot that takes taps leads to the rune window, which sells the missing ones.
void RuneSlot::ShowPlace(Skill& skill, size_t index, SkillGrowth::RunePlace place) {
    using enum SkillGrowth::RunePlace;
    const bool takesTaps = node->Get<Button>() != nullptr;
    // Only an equipped rune is bound. For every other place BindedData is null, even though a rune
    // belongs to that position.
    SetData(place == Equipped ? &skill.runes.at(index) : nullptr, place == Free && takesTaps);
    addSlotIcon->SetActive(takesTaps && (place == Free || place == NoSlot));
    // A position without a slot shows the plus sign where it can be tapped and the lock where it
    // cannot. The level text below belongs to locked runes alone.
    lockIcon->SetActive(place == RuneLocked || (place == NoSlot && !takesTaps));
    txtUnlockLv->node->SetActive(place == RuneLocked);
    txtUnlockLv->text = "Lv." + NumberText(Rune::UnlockLevels.at(index));
}

bool ShowRunePlaces(const std::vector<RuneSlot*>& slots, Skill& skill) {
    const auto places = SkillGrowth::RunePlaces(skill);
    // There must be no more slots than places, or at() throws.
    for (size_t i = 0; i < slots.size(); i++) slots[i]->ShowPlace(skill, i, places.at(i));
    return std::ranges::count(places, SkillGrowth::RunePlace::Free) > 0;
}

void RuneSlot::PlayEquipEffect() {
    eqFx->node->SetActive(true);
    eqFx->Play();
    PopIn(icon->node, 0.25).Real();
}
