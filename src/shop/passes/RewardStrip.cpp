/*
 * Fills a scrolling row with a cell for each reward, and shows the arrow only while the content is
 * wider than the view and the position is below the limit.
 */
#include "shop/passes/RewardStrip.h"

#include "ui/rewards/CellReward.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(RewardStrip)

void RewardStrip::Show(const std::vector<RewardData>& rewards) {
    BindCells(cell, rewards, [](CellReward& view, const RewardData& reward) { view.Init(reward); });
}

void RewardStrip::AfterFrame() {
    constexpr double kEndInView = 0.93;
    const bool overflows = scroll->Content()->Size().x > scroll->node->Size().x;
    goArrow->SetActive(overflows && scroll->Position().x < kEndInView);
}
