/*
 * Gives passes their shared rules: PassCellStateOf decides a cell's state, and ClaimableCells and
 * NextGoal read the finished steps.
 */
#include "rules/PassSteps.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

uint64_t LaddersStage() { return SpecDataManager::GetStageOption("SEASONPASS_OPEN_STAGE"); }

bool LaddersOpen() { return PlayerDataManager::GetBestStage() >= LaddersStage(); }

bool PayStep(int32_t& points, int32_t need) {
    // Too few points stay untouched; exactly enough leave 0.
    if (points < need) return false;
    points -= need;
    return true;
}

PassCellState PassCellStateOf(bool trackOpen, bool reached, bool claimed) {
    // Checked first, so an unbought track shows Locked even on steps already reached.
    if (!trackOpen) return PassCellState::Locked;
    if (!reached) return PassCellState::Pending;
    return claimed ? PassCellState::Claimed : PassCellState::Claimable;
}

// A claimable state without a reward does not count, so empty places are never collected or aimed
// at.
static bool IsClaimable(const PassCell& cell) { return cell.reward && cell.state == PassCellState::Claimable; }

std::vector<PassCell> ClaimableCells(std::span<const PassStep> steps) {
    std::vector<PassCell> cells;
    for (const auto track : {&PassStep::paid, &PassStep::free})
        for (const PassStep& step : steps)
            if (IsClaimable(step.*track)) cells.push_back(step.*track);
    return cells;
}

size_t NextGoal(std::span<const PassStep> steps) {
    for (size_t i = 0; i < steps.size(); i++)
        if (IsClaimable(steps[i].free) || IsClaimable(steps[i].paid)) return i;
    // Stops at the last step when all are reached. Without steps the result is 0, which is then no
    // valid position.
    size_t goal = 0;
    while (goal + 1 < steps.size() && steps[goal].reached) goal++;
    return goal;
}

std::string ClaimTimeText(TimeSpan left) {
    return Format(ToLocalizedString("pass_claim_time"), Utils::GetLeftTimeString(left));
}
