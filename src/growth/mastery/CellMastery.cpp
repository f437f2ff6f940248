/*
 * Draws a mastery node and marks what has changed since the last draw. RefreshCell compares the
 * new row with the remembered id and level, plays the effects, and only then stores and draws the
 * new state.
 */
#include "growth/mastery/CellMastery.h"

#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/MasteryTree.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(CellMastery)

static void Restart(Node* effect) {
    // Switched off first, as an effect still active would not start over.
    effect->SetActive(false);
    effect->SetActive(true);
}

void CellMastery::RefreshCell(const MarsterySpecData& row) {
    const int level = MasteryTree::LevelOf(row);
    const bool locked = !MasteryTree::IsLevelUpCheck(row), isMax = level >= MasteryTree::kMaxLevel;
    if (row.id == _beforeId && level > _beforeLv) {
        Restart(_fxLevelUp);
        Pulse(_icon->node, 1.2, 0.05, 0.15);
    }
    // The lock still shows the previous draw here; setting it earlier would lose the unlock
    // effect. Another id plays nothing, since a different node was selected.
    if (row.id == _beforeId && _goLock->ActiveSelf() && !locked) Restart(_fxUnlock);
    _beforeId = row.id;
    _beforeLv = level;

    _icon->sprite = GameResourceManager::GetMasteryIcon(row.icon_id);
    _icon->look = locked ? Look::Grey : Look::Normal;
    _goLock->SetActive(locked);
    _levelBg->style = isMax ? "tabSelected" : "pill";
    _txtLevel->text =
        Format(isMax ? "{0}/{1}" : "{0}<size=21><color=#9c817d>/{1}</color></size>", level, MasteryTree::kMaxLevel);
}

void CellMastery::Hidden() {
    _fxLevelUp->SetActive(false);
    _fxUnlock->SetActive(false);
}
