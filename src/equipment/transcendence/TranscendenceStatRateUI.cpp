/*
 * Fills the list of stats and their ranges on opening, and shows the grade odds for one number of
 * stars at a time. The two page buttons move activeGradeIdx, and ShowGradeInfo redraws the odds
 * from it. The page is not reset on opening, so the window comes back at the one last viewed.
 */
#include "equipment/transcendence/TranscendenceStatRateUI.h"

#include <algorithm>

#include "data/Localize.h"
#include "equipment/model/Transcendence.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(TranscendenceStatRateUI)

void TranscendenceStatRateUI::Created() {
    previousPage->onClick += [this] { Turn(-1); };
    nextPage->onClick += [this] { Turn(1); };
}

void TranscendenceStatRateUI::Open() {
    BindCells(statInfo, Equipment::RollableStats(), [](Node& cell, eStatType stat) {
        cell.Find("statName")->Get<Text>()->text = ToLocalizedString(NameOf(stat));
        cell.Find("range")->Get<Text>()->text = Equipment::StatRangeText(NameOf(stat));
    });
    ShowGradeInfo();
    node->Get<PopInPanel>()->Open();
}

void TranscendenceStatRateUI::Turn(int pages) {
    // Pages run from 0 to MAX_TRANSCENDENCE stars. At either end a further turn leaves the page
    // where it is.
    activeGradeIdx = std::clamp(activeGradeIdx + pages, 0, EquipmentItem::MAX_TRANSCENDENCE);
    ShowGradeInfo();
}

void TranscendenceStatRateUI::ShowGradeInfo() {
    const auto weights = Equipment::LineGradeWeights(activeGradeIdx);
    // Page 0 has no page before it and is compared with itself, so no grade is marked as new
    // there.
    const auto before = activeGradeIdx > 0 ? Equipment::LineGradeWeights(activeGradeIdx - 1) : weights;
    for (size_t i = 0; i < gradeInfos.size(); i++) {
        Node& info = *gradeInfos[i];
        // The weights are parts of a thousand: 250 is shown as 25%.
        info.Find("textRate")->Get<Text>()->text = Format("{0:0.#}%", weights.at(i) / 10);
        info.Find("goNew")->SetActive(before.at(i) == 0 && weights.at(i) > 0);
        info.Get<Group>()->look = weights.at(i) > 0 ? Look::Normal : Look::Grey;
    }
    // On page 2 the first two stars are lit and the others grey; on page 0 all are grey.
    for (int star = 1; Image * image : pageStars) image->look = star++ <= activeGradeIdx ? Look::Normal : Look::Grey;
}
