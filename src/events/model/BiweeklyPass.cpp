/*
 * Supplies the event's side of a pass: steps and rewards from the spec tables, chest terms from
 * options, the texts, and granting together with its reports. The progress lives in the event's
 * pass record and not in the singleton, so each method works on the event that is current when it
 * is called, and that record must exist by then. Points come in through
 * BiweeklyEventPassData::AddPoint, which climbs the steps first and puts what is left towards the
 * chest.
 */
#include "events/model/BiweeklyPass.h"

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/BiweeklyThemeLocalizer.h"
#include "events/model/PassLadder.h"
#include "events/model/PassPoints.h"
#include "rules/TimingFormulas.h"

namespace {

using Biweekly::Event;
using Rewards = BiweeklyEventRewardBase;

int32_t ChestsPerDay() { return SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_DAILY_MAX_COUNT"); }
int32_t ChestTickets() { return SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_REWARD_ITEM_COUNT"); }

// For the reports.
const char* Track() { return Event()._eventPass->IsPayedUser() ? "Activated" : "Free"; }
std::string PassKey() { return Format("biweekly_event_pass_{0}", Event()._id); }

}  // namespace

BiweeklyPass& BiweeklyPass::Get() {
    static BiweeklyPass pass;
    return pass;
}

int32_t BiweeklyPass::ChestPrice() { return SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT"); }

// Looked up at each call because a new season replaces the record object. A reference kept across
// CheckNowOpenedEvent may point to the old one.
PassRecord& BiweeklyPass::Record() const { return *Event()._eventPass; }

// A word that yields no reward leaves its cell empty but keeps the row, so the number of rows
// still equals the step count that IsChestOpened compares with.
std::vector<EventPass::Row> BiweeklyPass::StepRows() const {
    std::vector<Row> rows;
    for (const auto* row : SpecDataManager::GetBiweeklyEventPassSpecsByEventId(Event()._eventId))
        rows.push_back({row->id, row->point,
                        Rewards::StaticCreateRewardDataByString(row->free_reward_type, row->GetFreeRewardCount()),
                        Rewards::StaticCreateRewardDataByString(row->payed_reward_type, row->GetPayedRewardCount())});
    return rows;
}

// The ticket amount follows the paid state at the time of the call: with an option of 10, a free
// player's chest holds 10 and a paying player's 20.
EventPass::Chest BiweeklyPass::ChestTerms() const {
    return {ChestPrice(), ChestsPerDay(),
            RewardData(eItemType::BiweeklyEventCurrency, ChestTickets() * (Record().IsPayedUser() ? 2 : 1))};
}

const ShopSpecData* BiweeklyPass::Product() const { return SpecDataManager::GetShoptSpecData(PASS_BUY_SHOP_ID); }

std::vector<EventPass::PointSource> BiweeklyPass::PointSources() const {
    std::vector<PointSource> sources;
    for (const auto& [source, points] : Utils::BiweeklyPassPayouts()) sources.push_back({SourceText(source), points});
    return sources;
}

// Turns payouts into deeds for the text: where one payout takes 5 deeds, the default shows 5 and
// three payouts show 15.
std::string BiweeklyPass::SourceText(eBiweeklyEventPassPointRewardType source, int32_t payouts) {
    return Format(ToLocalizedString(Format("biweekly_point_reward_type_{0}", int(source))),
                  payouts * Utils::DeedsPerBiweeklyPayout(source));
}

std::string BiweeklyPass::ChestDescription() const {
    const Chest chest = ChestTerms();
    // The order of price, tickets and daily limit must match the placeholders of the localized
    // text. The tickets are the amount before the doubling for paying players.
    return Format(Biweekly::ThemeText("pass_chest_description"), chest.price, ChestTickets(), chest.dailyMax);
}

DateTime BiweeklyPass::End() const { return Timer::Time() + Event().GetLeftTimeToEnd(); }

bool BiweeklyPass::IsBoostMode() const { return BiweeklyEventPassData::isBoostMode(); }

bool BiweeklyPass::IsChestOpened() const { return Event()._eventPass->IsChestOpened(); }

// False keeps the points saved for the chest; only the day's count and its due date start anew.
void BiweeklyPass::BeginChestDay() { Event()._eventPass->InitializeChest(false); }

// Any state other than AlreadyGetMax is answered as a lack of points.
std::string BiweeklyPass::ChestRefusal(ChestRewardState state) const {
    if (state == ChestRewardState::AlreadyGetMax) return "biweekly_billboard_chest_reward_count";
    return BiweeklyThemeLocalizer::GetThemeKey("alert_chest_need_point");
}

std::vector<RewardData> BiweeklyPass::GrantStep(const PassCell& cell) {
    // The cell must hold a reward, as it is dereferenced here. The reports below name the cell's
    // reward, not the list that the grant returned.
    const auto granted = Rewards::StaticGetRewardFromList({*cell.reward}, "BiweeklyEvent", "Biweekly_pass");
    const Biweekly::ReportTags tags = Biweekly::Tags();
    AppEventManager::EVENT_PASS_GET_GIFT(std::to_string(cell.step), NameOf(cell.reward->itemType),
                                         std::to_string(cell.reward->cnt), tags.days, tags.eventKey, tags.paidPass);
    NewAppEvent::BiweeklyPassRewardEarned(Track(), PassKey(), int(Event().curEventThemeType), cell.step);
    return granted;
}

std::vector<RewardData> BiweeklyPass::GrantChest(const RewardData& reward) {
    constexpr int32_t kReportedAbove = 100;
    const auto granted = Rewards::StaticGetRewardFromList({reward}, "BiweeklyEvent", "Biweekly_piggybank");
    // The count is expected to include this opening already, hence the minus one. With a daily
    // limit of 3, the third opening has 2 before it and reports "NO"; the fourth has 3 and reports
    // "YES".
    const int32_t openedBefore = Record()._chestRewardCount - 1;
    NewAppEvent::BiweeklyPiggyRewardEarned(Track(), PassKey(), int(Event().curEventThemeType),
                                           openedBefore < ChestTerms().dailyMax ? "NO" : "YES",
                                           std::max(Record()._obscuredChestPoint - kReportedAbove, 0));
    return granted;
}

void BiweeklyPass::ShowRewards(std::vector<RewardData> granted) {
    Rewards::StaticShowRewardFromList(std::move(granted));
}

void BiweeklyEventPassData::AddPoint(int32_t point, int32_t multiple, eBiweeklyEventPassPointRewardType source,
                                     bool isShowPointUI) {
    if (!Utils::IsBiweeklyEventStageConditionOpen()) return;
    // The gauge runs from what it is told first to what comes second.
    isShowPointUI = isShowPointUI && !Billboard::isPlaying;
    if (isShowPointUI) OnShowPoint(source, multiple);
    // `_id` is 0 before the first event and -1 after one has ended. The second test covers an
    // event whose time has run out while its record is still in place.
    if (Event()._id < 1 || BiweeklyEventDataSet::GetNowOpenedKeyId() < 1) return;

    // Doubled before the multiple is applied: 10 points with a multiple of 3 give 60 in boost mode
    // and 30 otherwise.
    if (isBoostMode()) point *= 2;
    const auto steps = SpecDataManager::GetBiweeklyEventPassSpecsByEventId(Event()._eventId);
    // ClimbPass works on the step and its points, and answers what the steps did not take. The
    // cast comes before the multiplication so that the product is formed in 64 bits.
    const int64_t left = ClimbPass(steps, int64_t(point) * multiple, _step, _obscuredPoint);
    // Bought or won points are deposited without regard to the chest's price and daily limit;
    // points for deeds are deposited with both.
    if (source == eBiweeklyEventPassPointRewardType::None) Deposit(left);
    else DepositForDeed(left, BiweeklyPass::ChestPrice(), ChestsPerDay());
    if (isShowPointUI) OnShowPoint(source, multiple);
    Event().OnNeedUpdateUI();
    NewAppEvent::BiweeklyPassPointEarned(point, Format("biweekly_event_pass_{0}", Event()._eventId),
                                         int(Event().curEventThemeType), source);
}

// Changes the paid flag alone and reports the step reached at the purchase. The step stays, and no
// reward is granted here.
void BiweeklyEventPassData::ConvertToPayedUser() {
    _obsucredPayed = 1;
    NewAppEvent::BiweeklyPassPurchased(_step);
}
