/*
 * Supplies the season event's tables, rewards and texts to the shared pass logic, and takes in the
 * points that move the pass. Both sides work on the one PassData in the player's event record, so
 * a step climbed by AddPoint is at once seen through Record. Points climb the ladder first and
 * what is left goes to the chest. Claims go through Grant, which pays, and then ShowRewards, which
 * only displays.
 */
#include "events/model/SeasonEventPass.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "events/model/PassLadder.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonSpecs.h"
#include "rules/Rewards.h"

namespace {

DynamicSeasonEventData& Event() { return PlayerDataManager::GetDynamicSeasonEventData(); }

std::optional<RewardData> RewardOf(const SeasonEventPassSpecData& row, bool isFree) {
    return BiweeklyEventRewardBase::StaticCreateRewardDataByString(
        isFree ? row.free_reward_type : row.payed_reward_type, isFree ? row.free_reward_count : row.payed_reward_count);
}

// No gauge moves for what is claimed here: the page shows the pass's points, and VIP's wait for the showing.
std::vector<RewardData> Grant(RewardData reward, const std::string& at, const std::string& at_detail) {
    // The event's own goods go through the event record, so that its rules for a finished event
    // apply and its totals count them. The rest is paid by the common reward code, whose list is
    // returned instead of the reward itself.
    switch (reward.itemType) {
        case eItemType::VipPoint:
            PlayerDataManager::GetVipInfo().AddPoint(reward.cnt, at, at_detail, false);
            break;
        case eItemType::EventCoin:
            Event().AddEventCoin(uint32_t(reward.cnt), at);
            break;
        case eItemType::SeasonEventDice:
            Event().AddEventDice(uint32_t(reward.cnt), at);
            break;
        case eItemType::SeasonEventPoint:
            // The empty quest type marks these points as won, not earned by a deed: the chest
            // takes the surplus without a daily limit, and they are kept if no event runs.
            Event().PassData.AddPoint(reward.cnt, 1, false, "");
            break;
        default:
            return Utils::RewardPayments(reward, at_detail, at);
    }
    return {reward};
}

}  // namespace

PassRecord& SeasonEventPass::Record() const { return Event().PassData; }

std::vector<EventPass::Row> SeasonEventPass::StepRows() const {
    std::vector<Row> rows;
    // The row's id serves as the step number. InitializeRewardCellList builds the claim cells from
    // the same ids, and those are compared with _step.
    for (const auto* row : SpecDataManager::GetSeasonEventPassSpecsByEventId(Event().id, true))
        rows.push_back({row->id, row->point, RewardOf(*row, true), RewardOf(*row, false)});
    return rows;
}

EventPass::Chest SeasonEventPass::ChestTerms() const {
    const auto* bank = SpecDataManager::GetCurCoinBankSpecData();
    // One chest pays either the free or the paid column, depending on whether the pass was bought.
    // Without a bank row the terms are empty.
    return bank ? Chest{bank->point, bank->coinbank_count, RewardOf(*bank, !Record().IsPayedUser())} : Chest{};
}

const ShopSpecData* SeasonEventPass::Product() const { return SpecDataManager::GetShoptSpecData(PASS_BUY_SHOP_ID); }

std::vector<EventPass::PointSource> SeasonEventPass::PointSources() const {
    std::vector<PointSource> sources;
    for (const auto* row : SpecDataManager::GetSeasonEventPassQuestSpecData(Event().id))
        sources.push_back({Format(ToLocalizedString(row->quest_type), row->target), row->reward_count});
    return sources;
}

std::string SeasonEventPass::ChestDescription() const {
    const Chest bank = ChestTerms();
    return Format(ToLocalizedSeasonString("pass_chest_description_info"), bank.price,
                  bank.reward ? bank.reward->cnt : 0, bank.dailyMax);
}

DateTime SeasonEventPass::End() const { return Event().endDate; }

bool SeasonEventPass::IsChestOpened() const { return Event().PassData.IsChestOpened(); }

void SeasonEventPass::BeginChestDay() {
    // In the grace time after the event's end the chest gets no new day, so its openings are not
    // renewed. Otherwise the count restarts while the points already saved stay.
    if (!Event().IsPeriodTime()) Event().PassData.InitializeChest(false);
}

std::string SeasonEventPass::ChestRefusal(ChestRewardState state) const {
    return SeasonEventSystem::GetThemeKey(state == ChestRewardState::AlreadyGetMax ? "pass_billboard_chest_reward_count"
                                                                                   : "pass_chest_need_point_noti");
}

std::vector<RewardData> SeasonEventPass::GrantStep(const PassCell& cell) {
    // The reward is dereferenced unchecked, so the cell must have one.
    return Grant(*cell.reward, Format("season_event_pass_{0}_reward", cell.isFree ? "free" : "pay"),
                 "SeasonEvent_pass");
}

std::vector<RewardData> SeasonEventPass::GrantChest(const RewardData& reward) {
    return Grant(reward, "season_event_pass_bank", "season_event_pass_bank");
}

void SeasonEventPass::ShowRewards(std::vector<RewardData> granted) {
    // Removes one kind from the local copy and tells whether there was any, so the caller's list
    // is untouched.
    const auto drop = [&](eItemType type) {
        return std::erase_if(granted, [type](const RewardData& reward) { return reward.itemType == type; }) > 0;
    };
    drop(eItemType::BiweeklyEventPass);
    drop(eItemType::BiweeklyEventPoint);
    // Grant added these points without moving the gauge; it moves now, in place of a line in the
    // popup.
    if (drop(eItemType::VipPoint)) VipInfo::OnShowPoint();
    if (granted.empty()) return;
    Announce::Reward(eRewardPopupType::SeasonEvent, ToLocalizedSeasonString("season_event_pass_popup_reward_title"), "",
                     granted);
}

void SeasonEventPassData::ConvertToPayedUser() {
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    // After the end date, grace time included, the purchase is not lost: it waits in forNextEvent
    // until GiveWhatWaited calls this again with an event running.
    if (event.IsRunning()) _obsucredPayed = 1;
    else event.KeepForNext(&SeasonEventGoods::pass, 1);
}

void SeasonEventPassData::AddPoint(int32_t point, int32_t multiple, bool isShowPointUI, const std::string& questType) {
    // An empty quest type means that the points were bought or won. This decides both what happens
    // without an event and whether the chest's daily limit holds.
    const bool isDeed = !questType.empty();
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    if (!event.IsRunning()) {
        // Points from deeds are dropped here, while bought or won ones wait for the next event,
        // already multiplied: 50 points times 2 wait as 100.
        if (!isDeed) event.KeepForNext(&SeasonEventGoods::points, point * multiple);
        return;
    }
    // Has to come before the deposit: DepositForDeed counts today's openings, and yesterday's
    // count would use up the new day's allowance. Chest points are kept.
    if (!CheckChestDueDateValid()) InitializeChest(false);

    // Taken before the climb, which changes _step, so that a rise can be noticed below.
    const int32_t before = _step;
    const int64_t left = ClimbPass(SpecDataManager::GetSeasonEventPassSpecsByEventId(Event().id, true),
                                   int64_t(point) * multiple, _step, _obscuredPoint);
    const auto* bank = SpecDataManager::GetCurCoinBankSpecData();
    if (!isDeed) Deposit(left);
    else if (bank) DepositForDeed(left, bank->point, bank->coinbank_count);
    // Comes after the deposit because the red dot is worked out from this same record, chest
    // included.
    if (_step > before || left > 0) SeasonEventSystem::CheckNoti();
    if (isShowPointUI) OnShowPoint(questType, multiple);
}
