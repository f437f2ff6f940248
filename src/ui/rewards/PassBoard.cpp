#include "ui/rewards/PassBoard.h"

#include "engine/canvas/Layout.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(ClaimCell)
COMPONENT(PassMarker)
COMPONENT(PassColumn)
COMPONENT(PassBoard)

void ClaimCell::Show(const RewardData& reward, PassCellState state) {
    cellReward->Init(reward);
    claimable->SetActive(state == PassCellState::Claimable);
    waiting->SetActive(state == PassCellState::Claimable);
    claimed->SetActive(state == PassCellState::Claimed);
    locked->SetActive(state == PassCellState::Locked);
}

void PassBoard::Show(const std::vector<PassStep>& steps) {
    const auto columns = BindCells(column, steps, [&](PassColumn& view, const PassStep& step) {
        Bind(*view.paidCell, step.paid);
        Bind(*view.freeCell, step.free);
        view.marker->label->text = step.label;
        view.marker->SetActiveState(step.reached);
        view.onward->node->SetActive(leadsOn || &step != &steps.back());
        view.onward->SetValue(step.onward);
    });
    paidLock->SetActive(!steps.empty() && steps.front().paid.state == PassCellState::Locked);
    nextGoal = steps.empty() ? nullptr : columns[NextGoal(steps)]->node;
    if (nextGoal && leadsOn && steps.back().reached && ClaimableCells(steps).empty())
        nextGoal = scroll->Content()->children.back().get();
}

void PassBoard::Bind(ClaimCell& view, const PassCell& cell) {
    view.node->SetActive(cell.reward.has_value());
    if (cell.reward) view.Show(*cell.reward, cell.state);
    view.button->onClick.Set([this, cell] { onTap(cell); });
}

void PassBoard::FocusNextGoal() {
    if (!nextGoal) return;
    LayoutNow(*node);
    scroll->Center(*nextGoal);
}
