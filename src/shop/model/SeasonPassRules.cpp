/*
 * Keeps the season pass's progress and pays its rewards. Points climb the steps first; when these
 * are done, the rest raises the levels of the gem chest. The record holds the current step and the
 * claimed steps of each track, from which Steps builds the cells that the red dot, the summary and
 * Claim work with. SeasonEndCheck has to run before points are added, or they would land in the
 * previous season's record.
 */
#include "shop/model/SeasonPassRules.h"

#include "analytics/NewAppEvent.h"
#include "core/Lists.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Rewards.h"
#include "shop/model/PassReward.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/ShopSpecs.h"

namespace {

SeasonPassInfo& Pass() { return PlayerDataManager::GetSeasonPassInfo(); }
bool IsFinished() { return Pass().AllStepsReached() && SeasonPassRules::IsChestFull(); }

// At the rate of the chest's levels.
int32_t GemsFor(int64_t points) {
    const int32_t level = Pass()._jewelStep, need = SeasonPassInfo::GetNextNeedPointForJewelStep(level);
    // Multiplies before dividing, to keep the fraction: 1000 points at 30 gems per 400 give 75.
    // The lower limit of 1 prevents a division by zero.
    return int32_t(points * SeasonPassInfo::GetJewelReward(level) / std::max(need, 1));
}

// Answers a reference into the record, so adding to it marks a step as claimed.
std::vector<int32_t>& Claimed(bool isFree) { return isFree ? Pass()._freeRewarded : Pass()._payedRewarded; }
std::vector<RewardData> Grant(RewardData reward) { return Utils::RewardPayments(reward, "seasonPass", "SeasonPass"); }

constexpr int kPlaceOfEquipment = 0, kPlaceOfOthers = 5;

int PlaceInSummary(const RewardData& reward) {
    using enum eItemType;
    switch (reward.itemType) {
        case Eq:
            return kPlaceOfEquipment;
        case Jewel:
            return 1;
        case VipPoint:
            return 2;
        case Gold:
        case Stone:
        case EnhanceScroll:
        case SkillPoint:
            return 3;
        case Cage:
            return 4;
        default:
            return kPlaceOfOthers;
    }
}

// Within each group between equipment and the others, the later reward stands first.
void AddToSummary(std::vector<RewardData>& summary, const RewardData& reward) {
    for (RewardData& listed : summary)
        if (listed.itemType == reward.itemType && listed.itemIdx == reward.itemIdx)
            return void(listed.cnt += reward.cnt);
    const int place = PlaceInSummary(reward);
    const bool atEndOfGroup = place == kPlaceOfEquipment || place == kPlaceOfOthers;
    // Needs a list already sorted by place, and keeps it so. With places 0, 1, 3, 5, a new 3 goes
    // before the old 3, while a new 0 searches for 1 and so lands behind the old 0.
    summary.insert(std::ranges::lower_bound(summary, place + atEndOfGroup, {}, PlaceInSummary), reward);
}

}  // namespace

void SeasonPassInfo::CheckNoti() {
    GameHost::SetNotification("SeasonPass", !ClaimableCells(SeasonPassRules::Steps()).empty());
}

bool SeasonPassInfo::AllStepsReached() const {
    // The step is an index from 0, so with 30 rows the value 30 means that the last one, 29, has
    // been completed.
    return _obscuredStep >= int32_t(SpecDataManager::GetSeasonPassSpecDatas().size());
}

void SeasonPassInfo::AddCnt(int32_t cnt, int32_t type, int32_t questValue, int32_t at_detail) {
    const bool bought = eSeasonQuestType(type) == eSeasonQuestType::SeasonBuy;  // the limits are for deeds
    if (!bought && (IsFinished() || !LaddersOpen())) return;
    // Without this, leftover points would be turned into gems below along with those of the
    // purchase.
    if (IsFinished()) _obscuredCnt = 0;  // a deed may have left points beyond the last level
    _obscuredCnt += cnt;
    ProcessLevelUp();
    // Must follow the steps: it does nothing until all are reached, and then uses what they left
    // over.
    ProcessJewelLevelUp();
    // Bought points are not lost at the end of the ladder: what neither steps nor chest levels
    // took becomes gems. Emptying the count keeps them from being used twice.
    if (bought && IsFinished()) _jewelChest += GemsFor(std::exchange(_obscuredCnt, 0));
    OnShowPoint(eSeasonQuestType(type), questValue);
    OnPointAdded();
    NewAppEvent::SeasonPassPointEarned(cnt, eSeasonQuestType(type), eStageType(at_detail));
}

void SeasonPassInfo::ProcessLevelUp() {
    while (!AllStepsReached()) {
        const SeasonPassSpecData* step = SpecDataManager::GetSeasonPassSpecData(_obscuredStep);
        // One large gain can pass several steps; the loop ends at the first that PayStep refuses.
        if (!step || !PayStep(_obscuredCnt, step->condition)) return;
        _obscuredStep++;
        CheckNoti();
    }
}

void SeasonPassInfo::ProcessJewelLevelUp() {
    if (!AllStepsReached()) return;
    while (!SeasonPassRules::IsChestFull() && PayStep(_obscuredCnt, GetNextNeedPointForJewelStep(_jewelStep)))
        _jewelChest += GetJewelReward(++_jewelStep);
}

namespace SeasonPassRules {

void SeasonEndCheck() {
    const int32_t season = Utils::NowSeason();
    if (season < 1 || season == Pass()._lastSeason) return;
    KeptAside& aside = PlayerDataManager::GetPlayerData().seasonPassesAside;
    if (aside.Change(Pass(), Pass()._lastSeason, season, [=] { Pass().StartSeason(season); }))
        PlayerDataManager::TakeBackJewelChest();
    // The rows are renewed before CheckNoti, which builds its cells from them.
    SpecDataManager::ResetSeasonPassSpecData();
    SeasonPassInfo::OnSeasonReset();
    SeasonPassInfo::CheckNoti();
}

int32_t StepNeed(int32_t step) {
    const auto& rows = SpecDataManager::GetSeasonPassSpecDatas();
    if (step >= 0 && step < std::ssize(rows)) return rows[size_t(step)]->condition;
    // An index outside the rows, past the end or negative, gets the need of the chest's present
    // level.
    return SeasonPassInfo::GetNextNeedPointForJewelStep(Pass()._jewelStep);
}

int32_t ChestMaxLevel() { return SpecDataManager::GetOptionValue("SEASON_PASS_JEWEL_CHEST_MAX_LEVEL"); }
bool IsChestFull() { return Pass()._jewelStep >= ChestMaxLevel(); }
bool IsPaid() { return Pass()._obscuredPayed != 0; }

PassCellState GetCellState(int32_t step, bool isFree) {
    // The current step itself counts as reached: at step 3, the cells 0 to 3 are open, those of
    // the paid track only after payment.
    return PassCellStateOf(isFree || IsPaid(), Pass()._obscuredStep >= step, Contains(Claimed(isFree), step));
}

std::vector<PassStep> Steps() {
    const int32_t current = Pass()._obscuredStep;
    std::vector<PassStep> steps;
    int32_t step = -1;
    for (const SeasonPassSpecData* row : SpecDataManager::GetSeasonPassSpecDatas()) {
        // Counted before a row can be skipped, so the remaining steps keep the numbers under which
        // claims are recorded.
        step++;
        const auto paid = Utils::GetRewardData(row->payed_reward, row->GetPayedReward());
        if (!paid) continue;
        const auto free = Utils::GetRewardData(row->free_reward, row->GetFreeReward());
        // Labels start at 1 for step 0. The way onward is full for steps already passed, empty for
        // later ones, and a share of the needed points for the current one.
        steps.push_back({.label = NumberText(step + 1),
                         .reached = current >= step,
                         .onward = step == current ? Ratio(Pass()._obscuredCnt, row->condition) : step < current,
                         .free = {step, true, free, GetCellState(step, true)},
                         .paid = {step, false, paid, GetCellState(step, false)}});
    }
    return steps;
}

std::vector<RewardData> Summary() {
    std::vector<RewardData> summary;
    for (const PassStep& step : Steps())
        for (const PassCell& cell : {step.paid, step.free})
            if (cell.reward) AddToSummary(summary, *cell.reward);
    return summary;
}

std::optional<std::vector<RewardData>> Claim(std::vector<PassCell> cells) {
    // The state is asked anew from the record, because the cells may have been built before an
    // earlier claim.
    std::erase_if(cells, [](const PassCell& cell) {
        return !cell.reward || GetCellState(cell.step, cell.isFree) != PassCellState::Claimable;
    });
    if (cells.empty()) return std::nullopt;

    int32_t vipPoints = 0;  // granted in one sum, and shown by their own gauge
    const auto shown = ClaimAll(cells, [&](const PassCell& cell) {
        std::vector<RewardData> granted;
        if (cell.reward->itemType == eItemType::VipPoint) vipPoints += cell.reward->cnt;
        else granted = Grant(*cell.reward);
        // Recorded for VIP points too, although their sum is only granted after the loop.
        Claimed(cell.isFree).push_back(cell.step);
        NewAppEvent::SeasonPassRewardEarned(IsPaid() ? "Activated" : "Free",
                                            Format("season_pass_{0}", Pass()._lastSeason), Pass()._obscuredStep);
        return granted;
    });
    // The returned list is dropped on purpose, as these points do not belong among the shown
    // rewards.
    if (vipPoints > 0) Grant({eItemType::VipPoint, vipPoints});
    SeasonPassInfo::CheckNoti();
    return shown;
}

}  // namespace SeasonPassRules
