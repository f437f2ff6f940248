/*
 * Decides when the stage pass shows, describes its steps and pays out its rewards. All of it works
 * on the pass record in the player's data, with steps numbered from 1 in table order. CanShow
 * activates the pass, Steps and GetCellState give the cells, and Claim grants them and marks them
 * in the record. Once the free track is done the record holds a start time, from which the offer
 * of the paid track runs until purchase or Withdraw.
 */
#include "shop/model/StagePassRules.h"

#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Rewards.h"
#include "shop/model/PassReward.h"
#include "shop/model/ShopRecords.h"
#include "shop/model/ShopSpecs.h"

static StagePassDataSet& Pass() { return PlayerDataManager::GetStagePassDataSet(); }

namespace StagePassRules {

bool CanShow() {
    StagePassDataSet& pass = Pass();
    // A paid pass shows until both tracks are claimed. An unpaid one shows until the free track is
    // claimed, and after that while the offer runs.
    if (pass.isActivated) return IsPaid() ? !pass.IsAllClaimed() : IsOfferRunning() || !pass.IsAllFreeRewardClaimed();
    const uint64_t best = PlayerDataManager::GetBestStage();
    // Asking also writes: the flag lands in the record and the stage range, both ends included, is
    // not tested again. A pass activated at the maximum stage stays when the player moves on.
    pass.isActivated = best >= SpecDataManager::GetStageOption("STAGE_PASS_ENABLE_MIN_STAGE") &&
                       best <= SpecDataManager::GetStageOption("STAGE_PASS_ENABLE_MAX_STAGE");
    return pass.isActivated;
}

void UpdateNotification() {
    const int32_t count = int32_t(SpecDataManager::GetStagePassSpecDatas().size());
    bool waiting = false;
    // IsRewardable ignores payment, so the paid track is asked only for a paid pass. The first hit
    // ends the loop.
    for (int32_t step = 1; step <= count && !waiting; step++)
        waiting = Pass().IsRewardable(step, true) || (IsPaid() && Pass().IsRewardable(step, false));
    GameHost::SetNotification("stagepass", waiting);
}

int32_t NextFreeStage() {
    int32_t step = 0;
    // The step number advances with the row. The stage returned may be one already reached but
    // unclaimed; 0 means nothing is left.
    for (const SeasonPassSpecData* row : SpecDataManager::GetStagePassSpecDatas())
        if (!Pass().IsRewarded(++step, true)) return row->condition;
    return 0;
}

bool IsPaid() { return Pass().IsPaid(); }

PassCellState GetCellState(int32_t step, bool isFree) {
    return PassCellStateOf(isFree || IsPaid(), StagePassDataSet::CanClaim(step), Pass().IsRewarded(step, isFree));
}

std::vector<PassStep> Steps() {
    const auto& rows = SpecDataManager::GetStagePassSpecDatas();
    // As a double, so that a best stage below a step's condition gives a negative difference
    // instead of wrapping round.
    const double best = double(PlayerDataManager::GetBestStage());
    std::vector<PassStep> steps;
    for (size_t i = 0; i < rows.size(); i++) {
        const SeasonPassSpecData& row = *rows[i];
        const int32_t step = int32_t(i) + 1;
        // The last step has no next row to measure against. For others, conditions 100 and 150
        // with a best stage of 120 pass 20 and 50 to Ratio.
        const bool isLast = i + 1 == rows.size();
        steps.push_back({
            .label = isLast ? ToLocalizedString("popup_stage_pass_complete") : NumberText(row.condition),
            .reached = StagePassDataSet::CanClaim(step),
            .onward = isLast ? 0 : Ratio(best - row.condition, rows[i + 1]->condition - row.condition),
            .free = {step, true, Utils::GetRewardData(row.free_reward, row.GetFreeReward()), GetCellState(step, true)},
            .paid = {step, false, Utils::GetRewardData(row.payed_reward, row.GetPayedReward()),
                     GetCellState(step, false)},
        });
    }
    return steps;
}

std::optional<std::vector<RewardData>> Claim(std::vector<PassCell> cells) {
    // The cells may have been built earlier, so their state is asked again now. Cells without a
    // reward go too, since the reward is dereferenced below.
    std::erase_if(cells, [](const PassCell& cell) {
        return !cell.reward || GetCellState(cell.step, cell.isFree) != PassCellState::Claimable;
    });
    // No value means nothing could be claimed; an empty list means that just VIP points were
    // granted.
    if (cells.empty()) return std::nullopt;

    auto shown = ClaimAll(cells, [](PassCell& cell) {
        const auto granted = Utils::RewardPayments(*cell.reward, "stagePass", "StagePass");
        // Marking the last free step also starts the paid offer, inside SetRewarded.
        Pass().SetRewarded(cell.step, cell.isFree);
        return granted;
    });
    std::erase_if(shown, [](const RewardData& reward) { return reward.itemType == eItemType::VipPoint; });
    OnEventClaim();
    return shown;
}

// Does not look at the clock: it stays true past OfferEnd until the start time is cleared.
bool IsOfferRunning() { return !Pass()._timeStringClaimedAllFreeRewards.empty(); }

DateTime OfferEnd() {
    // Has a meaning only while IsOfferRunning, since it counts from the start time.
    return Pass().GetDateClaimedAllFree().AddSeconds(SpecDataManager::GetOptionValue("STAGE_PASS_OFFER_DURATION"));
}

void Withdraw() {
    // CanShow goes back to testing the stage range, so a player still within it gets the pass
    // again. Claims and payment are kept.
    Pass().isActivated = false;
    Pass().SetTimeClaimedAllFreeRewards(false);
    OnEventClaim();  // whoever shows the pass follows it
}

}  // namespace StagePassRules
