/*
 * Works out an event pass from its record and step rows: which cells can be claimed, how the chest
 * stands, and what a claim gives. Steps builds the cells for display; Claim, OpenChest and
 * ClaimEverything choose what to take and leave the rest to Take, the one place that marks,
 * grants, saves and shows. Record, rows and grants come from the derived event through virtual
 * calls, so the rules here hold for each of them.
 */
#include "events/model/EventPass.h"

#include "core/Lists.h"
#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"
#include "events/model/BiweeklyEventRewardBase.h"

std::vector<PassStep> EventPass::Steps() const {
    const PassRecord& pass = Record();
    std::vector<PassStep> steps;
    for (const Row& row : StepRows()) {
        const PassCellData marks = pass.GetRewardCellByStep(row.step);
        const bool reached = pass._step >= row.step;
        // `onward` is full for a step already passed and 0 for one still ahead; only the present
        // step measures its points against the row's.
        steps.push_back({
            .label = std::to_string(row.step),
            .reached = reached,
            .onward = pass._step == row.step ? Ratio(pass._obscuredPoint, row.point) : double(reached),
            .free = {row.step, true, row.free, PassCellStateOf(true, reached, marks._isFreeRewarded)},
            .paid = {row.step, false, row.paid, PassCellStateOf(pass.IsPayedUser(), reached, marks._isPayedRewarded)},
        });
    }
    if (!steps.empty()) steps.back().onward = IsChestOpened();  // the way to the chest costs nothing
    return steps;
}

int32_t EventPass::StepNeed() const {
    // Held in a local because StepRows answers by value and FindBy points into the list.
    const std::vector<Row> rows = StepRows();
    const Row* row = FindBy(rows, &Row::step, Record()._step);
    return row ? row->point : 0;
}

std::vector<RewardData> EventPass::PaidRewards() const {
    std::vector<RewardData> all;
    // The pass's own item is left out, so that the list shows what the purchase brings besides the
    // pass.
    for (const RewardData& reward : BiweeklyEventRewardBase::RewardsOf(*Product()))
        if (reward.itemType != eItemType::BiweeklyEventPass && reward.itemType != eItemType::SeasonEventPass)
            MergeReward(all, reward);
    for (const Row& row : StepRows())
        if (row.paid) MergeReward(all, *row.paid);
    return all;
}

ChestRewardState EventPass::GetChestState() const {
    const Chest chest = ChestTerms();
    // A price of 0 or less locks the chest, so Full also promises a price that can be divided by.
    if (chest.price <= 0 || !IsChestOpened()) return ChestRewardState::Lock;
    if (Record()._chestRewardCount >= chest.dailyMax) return ChestRewardState::AlreadyGetMax;
    return Record().CheckEnoughChestPoint(chest.price) ? ChestRewardState::Full : ChestRewardState::NeedMorePoint;
}

bool EventPass::IsExistClaimAble() const {
    return Record().IsExistRewardableCell() || GetChestState() == ChestRewardState::Full;
}

void EventPass::BringUpToDate() {
    PassRecord& pass = Record();
    // Only missing cells are added; those present keep their marks, and a second call adds
    // nothing.
    for (const Row& row : StepRows())
        if (!FindBy(pass._rewardList, &PassCellData::_stepIdx, row.step)) pass._rewardList.push_back({row.step});
    if (!pass.CheckChestDueDateValid()) BeginChestDay();
}

// The cell's shown state is not looked at here, as MarkClaimed tests the step and the track
// against the record.
void EventPass::Claim(const PassCell& cell) { Take({cell}, 0); }

void EventPass::OpenChest() {
    const ChestRewardState state = GetChestState();
    if (state == ChestRewardState::Full) Take({}, 1);
    else Announce::Alert(ChestRefusal(state));
}

void EventPass::ClaimEverything(const std::vector<PassStep>& steps) {
    std::vector<PassCell> cells;
    for (const PassStep& step : steps)
        for (const PassCell& cell : {step.free, step.paid})
            if (cell.state == PassCellState::Claimable) cells.push_back(cell);
    // Stable, so each track keeps its order: free 1, paid 1, free 2 becomes free 1, free 2, paid
    // 1.
    if (ClaimsFreeTrackFirst()) std::ranges::stable_partition(cells, &PassCell::isFree);

    const Chest chest = ChestTerms();
    const bool full = GetChestState() == ChestRewardState::Full;
    // The least of three bounds. With 730 points at a price of 100, 2 of 5 openings used today and
    // at most 10 at once, it is min(7, 3, 10) = 3.
    Take(cells, !full ? 0
                      : std::min({Record()._obscuredChestPoint / chest.price,
                                  chest.dailyMax - Record()._chestRewardCount, MostChestsAtOnce()}));
}

void EventPass::Take(const std::vector<PassCell>& cells, int32_t chests) {
    const Chest chest = ChestTerms();

    // A single claim shows all that it drew; of many, each shows its first piece.
    const bool single = cells.size() + size_t(chests) == 1;
    std::vector<RewardData> shown;
    const auto collect = [&](const std::vector<RewardData>& granted) {
        if (single) shown = granted;
        else if (!granted.empty()) MergeReward(shown, granted.front());
    };
    // Marking comes before granting, as GrantStep expects, and a cell without a reward is marked
    // all the same.
    for (const PassCell& cell : cells)
        if (MarkClaimed(cell) && cell.reward) collect(GrantStep(cell));
    for (int32_t i = 0; i < chests; i++) {
        Record().SpendChestPoint(chest.price);
        Record().AddChestRewardCount(1);
        if (chest.reward) collect(GrantChest(*chest.reward));
    }
    // One save covers all the marks, payments and grants above, and it comes before the popup.
    PlayerDataManager::AppendSave();
    if (!shown.empty()) ShowRewards(shown);
}

// The record decides, not the state that the cell was shown with.
bool EventPass::MarkClaimed(const PassCell& cell) {
    PassRecord& pass = Record();
    return cell.step <= pass._step && (cell.isFree || pass.IsPayedUser()) &&
           pass.SetRewardToCellList(cell.isFree, cell.step);
}
