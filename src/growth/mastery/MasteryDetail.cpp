/*
 * Describes the selected mastery node and shows its level-up button or one of three notes in its
 * place.
 */
#include "growth/mastery/MasteryDetail.h"

#include <algorithm>

#include "data/Localize.h"
#include "growth/mastery/CellMastery.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/MasteryTree.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MasteryDetail)

void MasteryDetail::Init(const MarsterySpecData& row) {
    _cell->RefreshCell(row);
    // The state's number picks from this list, so the order must match the enum.
    ShowOnly({_goMaxLv, _goNo, _goNeedLevel, _goLevelUpBtn->node}, int(MasteryTree::StateOf(row)));
    RefreshText(row);
}

// A node without a level is described as it will be at its first.
void MasteryDetail::RefreshText(const MarsterySpecData& row) {
    const int level = std::max(MasteryTree::LevelOf(row), 1);
    const std::string key = Format("mastery_desc_{0}", row.id);
    _txtName->text = ToLocalizedString(Format("mastery_name_{0}", row.id));
    // With value 2, level 3 reads 6 now and 8 next; level 0 reads 2 and 4, like level 1.
    _txtDesc->text = DescribeWith(key, row.value * float(level));
    _txtNextDesc->text =
        Format(ToLocalizedString(key), Format("<color=#5ee6dd>{0:,}</color>", row.value * float(level + 1)));
    _goNext->SetActive(level < MasteryTree::kMaxLevel);
}
