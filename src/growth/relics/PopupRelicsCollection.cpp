/*
 * Fills the book of relics, page by page, with the number owned of each tier and of all. One tab
 * stacks the pages of all tiers, the others show a single tier. The whole view is redrawn when the
 * window opens and when the tab changes.
 */
#include "growth/relics/PopupRelicsCollection.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/Rows.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/RelicRules.h"
#include "growth/relics/CellRelic.h"
#include "growth/relics/PopupRelic.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(RelicTierPage)
COMPONENT(PopupRelicsCollection)

static constexpr int kAllTiersTab = 1;

void RelicTierPage::Show(int tier, bool lastFirst) {
    auto rows = AllRows(SpecDataManager::GetRelicsArray(), &RelicsSpecData::grade, tier);
    if (lastFirst) std::ranges::reverse(rows);
    int owned = 0;
    BindCells(cell, rows, [&](CellRelic& card, const RelicsSpecData* row) {
        const auto relic = PlayerDataManager::GetRelicsDataSet().GetRelicData(row->id);
        card.Init(*row, relic.get());
        if (relic) owned++;
    });
    // The header is written after BindCells, whose callback does the counting.
    tierBadge->SetGrade(tier);
    txtTierOwned->text = Format("{0}/{1}", owned, SpecDataManager::GetRelicsSpecCnt(tier));
}

void PopupRelicsCollection::Created() {
    // The tab is set before the handler is added, so this move does not trigger a redraw; OnOpened
    // does the first one.
    tiers->ForceMove(kAllTiersTab);
    tiers->OnEventChangeIndex += [this] { UpdateView(); };
}

void PopupRelicsCollection::OnOpened() {
    PopupModel::OnOpened();
    UpdateView();
}

void PopupRelicsCollection::UpdateView() {
    txtTotal->text = Format("{0}/{1}", PlayerDataManager::GetRelicsDataSet().GetRelicCnt(),
                            SpecDataManager::GetRelicsArray().size());
    const int tab = tiers->CurrentSelectedTabIndex;
    const bool all = tab == kAllTiersTab;
    // Tab 1 is all tiers, starting from tier 1; the later tabs are shifted by one, so tab 4 shows
    // tier 3.
    for (int tier = all ? 1 : tab - 1; RelicTierPage * shown : ShowCells(page, all ? RelicRules::MAX_GRADE : 1))
        shown->Show(tier++, all);
    pages->SetPosition({0, 1});
}
