/*
 * Ranks accounts by best stage, among newcomers or among all. Ladder collects and sorts the rows,
 * Placed derives rank, percent and reward of one row from that ladder, and both the daily posts
 * and the ranking screen are built from these two. The time is a parameter throughout, which lets
 * CloseEndedDays ask who was a newcomer when a past day ended.
 */
#include "server/RankingService.h"

#include <algorithm>
#include <cmath>

namespace {

using Rows = std::vector<RankingCellData>;

constexpr int32_t kNewcomerDays = 7, kRefreshSeconds = 60;
constexpr double kDaySeconds = 86'400;

double AgeOf(const Account& account, double now) { return std::max(now - account.created, 0.0); }
// Cuts off to whole days: 6.9 days give 6, which is still a newcomer.
int32_t EndedDays(const Account& account, double now) { return int32_t(AgeOf(account, now) / kDaySeconds); }
bool IsNewcomer(const Account& account, double now) { return EndedDays(account, now) < kNewcomerDays; }

struct SavedStage {
    int64_t _bestStageObscured = 0;
    FIELDS(_bestStageObscured)
};

// The game posts scores only for newcomers; after that its save tells the best stage.
int32_t ScoreOf(const Account& account, double now) {
    if (IsNewcomer(account, now) || !account.HasSave()) return account.score;
    try {
        SavedStage saved;
        FromJson(account.userData.text, saved);
        return std::max(account.score, Fit<int32_t>(saved._bestStageObscured));
    } catch (const std::exception&) {
        return account.score;  // one odd save does not take the ranking from everybody
    }
}

RankingCellData RowOf(const std::string& nickname, int32_t stage, const EquipmentData& look = {0, 1, {}}) {
    return {.stage = stage, .nickName = nickname, .equipments = look};
}

RankingCellData RowOf(const Account& account, double now) {
    const int32_t score = ScoreOf(account, now);
    return account.score > 0 ? RowOf(account.nickname, score, account.equipments) : RowOf(account.nickname, score);
}

// Best first. The ranking screen needs five rows, however few play here.
Rows Ladder(const Accounts& accounts, bool ofNewcomers, double now) {
    Rows rows = {RowOf("Cinder", 400, {0, 4, {}}), RowOf("Ashen", 250, {0, 2, {}}), RowOf("Flint", 150),
                 RowOf("Tinder", 90), RowOf("Wick", 55)};
    for (const Account& account : accounts.list)
        if (!ofNewcomers || IsNewcomer(account, now)) rows.push_back(RowOf(account, now));
    // The fixed rows survive this, so the ladder is never empty and Placed can divide by its size.
    std::erase_if(rows, [](const RankingCellData& row) { return row.stage <= 0; });
    std::ranges::stable_sort(rows, std::greater(), &RankingCellData::stage);
    return rows;
}

// Counts strictly better rows, so equals share a rank. With stage 150 in a ladder of six where two
// are better: rank 3, percent 3 * 100 / 6 = 50, reward 110 - 30 = 80. A player without a stage is
// not in the ladder and can come out above 100 percent, hence the clamp.
RankingCellData Placed(RankingCellData row, const Rows& ladder, bool paid) {
    row.rank = 1 + int32_t(std::ranges::count_if(ladder, [&](const auto& other) { return other.stage > row.stage; }));
    row.percent = std::clamp(row.rank * 100 / int32_t(ladder.size()), 1, 100);
    row.reward = paid ? std::max(10, 110 - 10 * row.rank) : 0;
    return row;
}

}  // namespace

void RankingService::CloseEndedDays(const Accounts& accounts, Account& player, double now) {
    while (player.closedRankingDays < std::min(EndedDays(player, now), kNewcomerDays)) {
        // Counted before anything is paid, so a day is closed once, even when there is no score to
        // pay for.
        const int32_t day = ++player.closedRankingDays;
        if (player.score <= 0) continue;
        // One second before the end of day 7 the age is 604799 seconds, so the player still ranks
        // as a newcomer. Only the ages go back to that moment; the scores are the present ones.
        const double lastSecond = player.created + day * kDaySeconds - 1;
        ResPacketGetPostData post;
        post.item_type = "gem";
        post.item_count = Placed(RowOf(player, lastSecond), Ladder(accounts, true, lastSecond), true).reward;
        post.message = "mail_ranking_reward";
        post.flag = {day};
        player.AddPost(post);
    }
}

RankingDataContainer RankingService::ViewOf(const Accounts& accounts, const Account& player, double now) {
    const bool newcomer = IsNewcomer(player, now);
    const Rows ladder = Ladder(accounts, newcomer, now);
    Rows placed;
    for (const RankingCellData& row : ladder) placed.push_back(Placed(row, ladder, newcomer));
    // Days are shown from 1. The time left runs from 86400 at a day's start down to 1, and ceil
    // keeps it from showing 0.
    return {.day = EndedDays(player, now) + 1,
            .rankType = newcomer ? "nru" : "global",
            .remainDayRewardTime = int32_t(std::ceil(kDaySeconds - std::fmod(AgeOf(player, now), kDaySeconds))),
            .remainRefreshTime = kRefreshSeconds,
            .rankingList = placed,
            .myRanking = Placed(RowOf(player, now), ladder, newcomer)};
}
