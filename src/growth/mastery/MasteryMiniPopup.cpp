/*
 * Lists the nodes of all mastery tabs with their levels and total effects, the highest levels
 * first. Open restarts the unfolding of the panel and fills the list; UpdateView gathers and sorts
 * the rows anew each time, so it can also be called alone after a level changes.
 */
#include "growth/mastery/MasteryMiniPopup.h"

#include <algorithm>

#include "data/Localize.h"
#include "engine/scene/Tween.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/MasteryTree.h"
#include "rules/Mastery.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MasteryStatUIElement)
COMPONENT(MasteryMiniPopup)

static std::string WithUnit(Mastery node, float amount) {
    switch (node) {
        case Mastery::RushStages:
        case Mastery::RushTickets:
        case Mastery::RebirthStartStages:
            return Format("{0}", amount);
        case Mastery::SwapCooldown:
        case Mastery::RushCooldown:
        case Mastery::OfflineStageTime:
            return Format(ToLocalizedString("amount_seconds"), amount);
        case Mastery::DungeonTokenTime:
            return Format(ToLocalizedString("amount_minutes"), amount);
        // Whatever isn't named above is a percentage, so a new node with another unit needs its
        // own case.
        default:
            return Format("{0}%", amount);
    }
}

void MasteryStatUIElement::UpdateView(const MarsterySpecData& row) {
    const int level = MasteryTree::LevelOf(row);
    icon->sprite = GameResourceManager::GetMasteryIcon(row.icon_id);
    statName->text = ToLocalizedString(Format("mastery_name_{0}", row.id));
    // The row's id is used as the enum value. Value 2 at level 3 reads +6 with its unit; level 0
    // has no plus sign.
    statValue->text = (level > 0 ? "+" : "") + WithUnit(Mastery(row.id), row.value * float(level));
    levelRect->SetActive(level > 0);
    levelText->text = NumberText(level);
    addRect->SetActive(level == 0);
}

void MasteryMiniPopup::Open() {
    // A tween left from an earlier opening would go on changing the panel against the new one.
    Tweens::KillAll(panel->node);
    panel->node->SetActive(true);
    panel->node->scale = {1, 0, 1};
    ScaleYTo(panel->node, 1, 0.25).Curve(Ease::OutCirc).Real();
    UpdateView();
}

void MasteryMiniPopup::UpdateView() {
    std::vector<const MarsterySpecData*> rows;
    for (int tab = 1; tab <= MasteryTree::kTabs; tab++)
        std::ranges::copy(MasteryTree::NodesOf(tab), std::back_inserter(rows));
    // Stable, so nodes of equal level keep the order of their tabs: levels 0, 3, 0, 3 put the
    // second and fourth first, then the first and third.
    std::ranges::stable_sort(rows, std::greater(), [](const auto* row) { return MasteryTree::LevelOf(*row); });
    BindCells(element, rows, [](MasteryStatUIElement& line, const auto* row) { line.UpdateView(*row); });
}
