/*
 * Feeds the pass's progress to the gauge that it derives from. Current gives the step and the
 * points from the record, Need the length of a step, and ShowGrade the step's label and tickets.
 * UpdateLastPointAndGrade names the source of the latest points and then lets the gauge follow the
 * record. The pass may be absent, and the methods that read it check for that first.
 */
#include "events/biweekly/BiweeklyPointPassUI.h"

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyPass.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/PassLadder.h"
#include "events/model/PassPoints.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(BiweeklyPointPassUI)

namespace {

using Source = eBiweeklyEventPassPointRewardType;
using Biweekly::Event;

}  // namespace

// A roll's points are in the record before its marker stops. Shown sooner they would tell the prize, so the board calls
// this again then.
void BiweeklyPointPassUI::UpdateLastPointAndGrade(Source pointRewardType, int32_t multiple) {
    // During a roll even the text stays as it is, since the source alone could tell the prize.
    if (!Event()._eventPass || Billboard::isPlaying) return;
    questText->text =
        pointRewardType == Source::None ? "" : EarnedBy(BiweeklyPass::SourceText(pointRewardType, multiple));
    FollowRecord();
}

PointGauge::Standing BiweeklyPointPassUI::Current() const {
    // Without a pass the gauge gets an empty standing instead of reading through a null pointer.
    if (!Event()._eventPass) return {};
    const BiweeklyEventPassData& pass = *Event()._eventPass;
    const int32_t chest = BiweeklyPass::ChestPrice();
    // Step and points are worked out with the same chest price, which Need uses too. A different
    // price in one of them would make the points disagree with the length of the step.
    return {GetTotalStep(pass, chest), GetPoint(pass, chest)};
}

int32_t BiweeklyPointPassUI::Need(int32_t grade) const {
    return PassStepNeed(SpecDataManager::GetBiweeklyEventPassSpecDataList(), grade, BiweeklyPass::ChestPrice());
}

void BiweeklyPointPassUI::OnShowBegins() {
    // The theme is looked up each time the gauge begins to show, so the icons fit the event that
    // runs then.
    const int theme = Biweekly::ThemeIndex();
    pointIcon->sprite = GameResourceManager::GetbiweeklyEventPoint(theme);
    chestIcon->sprite = GameResourceManager::GetbiweeklyEventCurrency(theme);
}

void BiweeklyPointPassUI::ShowGrade(int32_t grade, bool) {
    // Without a pass the chest's terms are not asked for, and the step shows 0 tickets. Whether
    // the grade was just reached makes no difference here.
    const int32_t tickets = Event()._eventPass ? BiweeklyPass::Get().ChestTerms().reward->cnt : 0;
    ShowPassStep(grade, int32_t(SpecDataManager::GetBiweeklyEventPassSpecDataList().size()), tickets);
}
