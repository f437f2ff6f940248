/*
 * Holds the rules of the board game: whether a pick is possible, which cell it wins, and what is
 * spent, granted, saved and reported. The board record stores tiers, reward ids and won marks,
 * while weights and rewards come from the spec tables through RowOf. Pick settles everything
 * before it returns, so the page can animate the result or be closed without changing it.
 */
#include "events/model/Billboard.h"

#include <algorithm>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "core/Lists.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/BiweeklyThemeLocalizer.h"
#include "rules/Chance.h"

namespace {

using Biweekly::Event;
using BoardData = BiweeklyEventGameBillboardData;
using Cell = BiweeklyEventGameBillboardCellData;

BoardData& Board() { return *Event()._gameBillBoard; }

const BiweeklyEventMinigameSpecdata* RowOf(const Cell& cell) {
    // A cell refers to its row by tier and reward id within the current event. Null means that the
    // tables no longer hold such a row, and callers must allow for it.
    for (const auto* row : SpecDataManager::GetBiweeklyEventMinigameSpecsByEventId(Event()._eventId))
        if (row->reward_tier == cell._tier && row->reward_id == cell._rewardId) return row;
    return nullptr;
}

bool CheckCanPick() {
    // The first obstacle found is the only one announced. Missing tickets come last, so
    // OnGameCurrencyNeed is raised only when the board itself could be played.
    if (Billboard::isPlaying) {
        Announce::Alert("biweekly_billboard_alert_rolling");
    } else if (Billboard::CheckNeedReset()) {
        Announce::Alert("biweekly_billboard_alert_need_reset");
    } else if (Billboard::CheckNeedCurrency()) {
        Announce::Alert(BiweeklyThemeLocalizer::GetThemeKey("billboard_alert_need_currency"));
        Billboard::OnGameCurrencyNeed();
    } else {
        return true;
    }
    return false;
}

void Report(const RewardData& prize) {
    const Biweekly::ReportTags tags = Biweekly::Tags();
    AppEventManager::EVENT_RANDOM_BOARD_GET_GIFT(
        NameOf(prize.itemType), std::to_string(prize.cnt == -1 ? 1 : prize.cnt), std::to_string(Event()._accGameReset),
        tags.days, tags.eventKey, tags.paidPass);
    NewAppEvent::PlayingTicketSpent(Billboard::Cost(), "BiweeklyEvent", "Biweekly_minigame", "Biweekly_ticket");
}

}  // namespace

int32_t Billboard::Cost() { return SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_NEED_CURRENCY_FOR_GAME"); }

// Without a cost there would be no end of picks.
bool Billboard::CheckNeedCurrency() { return Cost() < 1 || Event()._obscuredCurrency < Cost(); }

bool Billboard::CheckNeedReset() {
    constexpr size_t kCells = BoardData::GRAND_CELL_SIZE + BoardData::RARE_CELL_SIZE + BoardData::NORMAL_CELL_SIZE;
    // A board with the wrong number of cells counts as unusable too, as does one without a grand
    // reward or with nothing left to win.
    return !Board().HasGrandReward() || Board()._boardList.size() != kCells || Board().IsFull();
}

int32_t Billboard::PrizesLeft() { return int32_t(std::ranges::count(Board()._boardList, 0, &Cell::_isRewarded)); }

std::optional<RewardData> Billboard::PrizeOf(int32_t idx) {
    const Cell* cell = FindBy(Board()._boardList, &Cell::_idx, idx);
    const auto* row = cell ? RowOf(*cell) : nullptr;
    if (!row) return std::nullopt;
    int32_t pick = cell->_rewardSubId;
    const auto prize = BiweeklyEventRewardBase::CreateRewardDataByString(row->reward_type, row->GetRewardCount(), pick);
    // The stored sub id goes in, and the one used is written back, so a random prize is the same
    // when it is drawn on the page and when it is won. Merely showing a board can therefore change
    // the record.
    Board().SetSubIdToBoardList(idx, pick);
    return prize;
}

int32_t Billboard::GetRandomIdx(int32_t exceptIdx, int32_t includeIdx) {
    std::vector<Cell> candidates;
    for (const Cell& cell : Board()._boardList)
        if ((!cell._isRewarded && cell._idx != exceptIdx) || cell._idx == includeIdx) candidates.push_back(cell);
    const Cell* drawn = Chance::Weighted(candidates, [](const Cell& cell) {
        const auto* row = RowOf(cell);
        return row ? row->probability : 0;
    });
    if (drawn) return drawn->_idx;
    return candidates.empty() ? -1 : candidates.front()._idx;  // only cells without weight are left
}

std::optional<Billboard::Win> Billboard::Pick() {
    if (!CheckCanPick()) return std::nullopt;
    // No cell is excepted or added here, so only prizes still to be won take part.
    const int32_t idx = GetRandomIdx(-1, -1);
    const auto prize = PrizeOf(idx);
    // The prize is resolved before anything is spent, so a missing row costs no tickets.
    if (!prize) {  // the tables have changed under the board
        Announce::Alert("biweekly_billboard_alert_need_reset");
        return std::nullopt;
    }
    isPlaying = true;
    Event().SpendCurrency(Cost());
    Board().SetRewardToBoardList(idx);
    Win win{idx, BiweeklyEventRewardBase::StaticGetRewardFromList({*prize}, "BiweeklyEvent", "Biweekly_minigame")};
    // Saved only after the spending, the mark on the cell and the grant, so that the stored record
    // has all three together.
    GameHost::ForceSaveUserData();
    Report(*prize);
    return win;
}

bool Billboard::IsResetFree() { return Board().IsFull(); }

void Billboard::ResetBillboard(const std::string& grandType, int32_t grandId) {
    Board().ResetBillboardData(grandType, grandId, true);
    // The save comes before the notice, so the new board is stored before listeners redraw.
    GameHost::ForceSaveUserData();
    OnResetDone();
}
