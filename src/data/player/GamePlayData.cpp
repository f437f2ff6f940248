/*
 * Keeps the player's counters, histories, dungeon difficulties and timed packages up to date
 * inside the saved record. Dungeon entries are completed whenever one is asked for, so the
 * accessors work even on a record that lacks some. Dates are stored as text and read again at each
 * use. A daily pack is spread over three arrays that share its index, and the date of its last
 * post decides which days are still owed.
 */
#include "data/player/GamePlayData.h"

#include <algorithm>
#include <stdexcept>

#include "core/Lists.h"
#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentRecords.h"
#include "shop/model/ShopSpecs.h"

namespace {

constexpr int32_t kDungeons = 4, kScrollDungeon = 3;
constexpr size_t kLongestLog = 11;

bool IsRankingReward(std::string_view key) { return key.starts_with("rank_"); }

bool IsDate(const std::string& text) {
    DateTime date;
    return Utils::TryConvertStringToDateTime(text, date);
}

}  // namespace

void GamePlayData::InitializeGamePlayData() { InitDungeonInfo(); }

// ---- Counters and histories

void GamePlayData::AddKillCount(int32_t id) {
    std::shared_ptr<KillCount> kills = GetKillCount(id);
    if (!kills) {
        kills = killCountList.emplace_back(std::make_shared<KillCount>());
        kills->id = id;
    }
    kills->value++;
    kills->OnUpdateKillCount();
    // Raised after the monster's own notice, so a listener of OnUpdateKillCount still reads the
    // old total.
    totalKillCount++;
    OnUpdateTotalKillCount();
}

std::shared_ptr<KillCount> GamePlayData::GetKillCount(int32_t id) const {
    return FindBy(killCountList, &KillCount::id, id);
}

bool GamePlayData::UpdateMaxReachedStage(int32_t stageLevel) {
    // Reaching the same stage again is no record: after 50, another 50 gives false and 51 gives
    // true.
    if (stageLevel <= maxReachedStage) return false;
    maxReachedStage = stageLevel;
    return true;
}

void GamePlayData::UpdateEquipmentCollectionsDictionary(const EquipmentItem& item) {
    AddUnique(equipmentCollections, item.CollectionKey());
}

bool GamePlayData::IsCollected(std::string_view collectionKey) const {
    return Contains(equipmentCollections, collectionKey);
}

// The entry of a ranking reward keeps it from being claimed twice, so a full log takes it all the same.
void GamePlayData::Log(std::string_view key) {
    if (playLogs.size() >= kLongestLog) {
        if (!IsRankingReward(key)) return;
        // New entries go to the end, so the first match is the oldest. With 11 entries, a ranking
        // reward replaces the oldest of its kind; if there is none, the log grows to 12.
        const auto oldest = std::ranges::find_if(playLogs, IsRankingReward, &PlayLog::key);
        if (oldest != playLogs.end()) playLogs.erase(oldest);
    }
    playLogs.push_back({std::string(key), Timer::TimeString()});
}

bool GamePlayData::CheckLog(std::string_view key) const { return FindBy(playLogs, &PlayLog::key, key); }

// ---- Difficulties of the dungeons

// The preferences held them before the record did. A damaged record may lack one.
void GamePlayData::InitDungeonInfo() {
    for (int32_t index = 0; index < kDungeons; index++) {
        // An entry in the record wins over the preferences; only missing ones are filled in.
        if (FindBy(dungeonInfos, &DungeonInfo::index, index)) continue;
        const int32_t cleared = PlayerPrefEx::getInt(Format("DungeonClearDiff{0}", index));
        // The cleared difficulty also serves as the last one entered, for which no separate
        // preference is read.
        dungeonInfos.push_back({index, PlayerPrefEx::getInt(Format("DungeonDiff{0}", index)), cleared, cleared});
    }
}

DungeonInfo& GamePlayData::Dungeon(int32_t index) {
    // Since the four entries are completed first, the exception below is left for an index outside
    // 0 to 3. The returned reference points into the vector and must not be kept while entries are
    // added or removed.
    InitDungeonInfo();
    DungeonInfo* dungeon = FindBy(dungeonInfos, &DungeonInfo::index, index);
    if (!dungeon) throw std::out_of_range(Format("there is no dungeon {0}", index));
    return *dungeon;
}

void GamePlayData::SetClearDiff(int32_t index, int32_t val) {
    DungeonInfo& dungeon = Dungeon(index);
    // Must compare before clearDiff is overwritten. Clearing 4 after 3 sets the mark, a second 4
    // does not. The scroll dungeon never gets one here.
    if (index != kScrollDungeon && val > dungeon.clearDiff) dungeon.isNew = true;
    dungeon.clearDiff = val;
}

void GamePlayData::EnterDiff(int32_t index, int32_t val) {
    DungeonInfo& dungeon = Dungeon(index);
    dungeon.lastEnteredDiff = std::max(dungeon.lastEnteredDiff, val);
}

// ---- Special offers

void GamePlayData::AddSpecialPackageHistory(std::shared_ptr<SpecialPackageHistory> history) {
    // A second history with the same id is dropped, and the first one stays as it was.
    if (!FindBy(specialPackageHistories, &SpecialPackageHistory::_id, history->_id))
        specialPackageHistories.push_back(std::move(history));
}

void GamePlayData::RemoveSpecialPackageHistory(std::string_view itemId) {
    std::erase(specialPackageHistories, FindBy(specialPackageHistories, &SpecialPackageHistory::_id, itemId));
}

std::shared_ptr<SpecialPackageHistory> GamePlayData::GetSpecialPackageHistory(SpecialPackageType type) const {
    return FindBy(specialPackageHistories, &SpecialPackageHistory::_id, ShopSpecData::GetPID(type));
}

// ---- Daily card point packs

void GamePlayData::SetCardDailyPackStart(int32_t packIndex, DateTime start, DateTime end) {
    // This also clears the date of the last post, so the update that follows makes the first post
    // at once, dated to the day of purchase.
    SetCardDailyPack(size_t(packIndex), start.Text(), end.Text());
    UpdateCardDailyPack();
}

void GamePlayData::UpdateCardDailyPack() {
    for (size_t pack = 0; pack < kCardDailyPacks; pack++) {
        // A pack without readable dates is emptied, which also tidies up one that was never
        // bought.
        if (HasCardDailyPack(pack)) ClaimCardDailyPack(pack);
        else SetCardDailyPack(pack, "", "");
    }
}

void GamePlayData::ResetCardDailyPack() {
    for (size_t pack = 0; pack < kCardDailyPacks; pack++) SetCardDailyPack(pack, "", "");
}

bool GamePlayData::CardDailyPackageInUse(int32_t packIndex) const {
    // The time left counts from the last post and not from the clock. A pack whose end has passed
    // therefore stays in use until its owed days are posted.
    return HasCardDailyPack(size_t(packIndex)) && CardDailyPackTimeLeft(size_t(packIndex)) > TimeSpan();
}

int32_t GamePlayData::GetRemainedDays(int32_t packIndex) const {
    return CardDailyPackTimeLeft(size_t(packIndex)).Days();
}

void GamePlayData::SetCardDailyPack(size_t pack, const std::string& purchased, const std::string& expires) {
    cardDailyPackDatePurchasedTimeStrings.at(pack) = purchased;
    cardDailyPackDateExpireTimeStrings.at(pack) = expires;
    cardDailyPackDateLastReceivedTimeStrings.at(pack).clear();
}

// A damaged date ends the pack: it could post for thousands of years. Nobody buys as many days ahead as the limit.
bool GamePlayData::HasCardDailyPack(size_t pack) const {
    constexpr int kMostDays = 100;
    // The checked access here covers the plain indexing below, as all three arrays have the same
    // size.
    const std::string& lastPost = cardDailyPackDateLastReceivedTimeStrings.at(pack);
    // The dates are tested before CardDailyPackTimeLeft calculates with them. An empty last post
    // is valid: the pack is bought but has not posted yet.
    return IsDate(cardDailyPackDatePurchasedTimeStrings[pack]) && IsDate(cardDailyPackDateExpireTimeStrings[pack]) &&
           (lastPost.empty() || IsDate(lastPost)) && CardDailyPackTimeLeft(pack).Days() <= kMostDays;
}

DateTime GamePlayData::CardDailyPackLastDay(size_t pack) const {
    return std::max(Utils::DateOf(cardDailyPackDatePurchasedTimeStrings.at(pack)),
                    Utils::DateOf(cardDailyPackDateLastReceivedTimeStrings[pack]));
}

TimeSpan GamePlayData::CardDailyPackTimeLeft(size_t pack) const {
    return Utils::DateOf(cardDailyPackDateExpireTimeStrings.at(pack)) - CardDailyPackLastDay(pack);
}

void GamePlayData::ClaimCardDailyPack(size_t pack) {
    std::string& lastPost = cardDailyPackDateLastReceivedTimeStrings[pack];
    const auto post = [&](DateTime day) {
        PlayerDataManager::AddDailyCardPointReward(int32_t(pack));
        lastPost = day.Text();
    };
    // The first post is for the day of purchase itself; later days wait for the next update.
    if (lastPost.empty()) return post(CardDailyPackLastDay(pack));
    // Each post moves lastPost, from which CardDailyPackageInUse measures, and that ends the loop.
    // A pack from day 1 to day 4, next updated on day 10, posts days 2, 3 and 4 and then has no
    // time left: four posts with the first.
    for (DateTime day = CardDailyPackLastDay(pack).AddDays(1);
         day <= Timer::Time() && CardDailyPackageInUse(int32_t(pack)); day = day.AddDays(1))
        post(day);
}

// ---- The grow-up package

void GamePlayData::SetGrowUpPackageTime(const std::string& value) {
    growUpPackageStr = value;
    // GrowUpPackageEnabled returns only the result of the last check, so a new end date needs a
    // check right away.
    CheckGrowUpPackageTime();
}

void GamePlayData::AddGrowUpPackageTime(int32_t seconds) {
    // Extends from the end of a running package, or from now if it is over. Adding 3600 seconds
    // with 10 minutes left gives 70 minutes, and after the end it gives 60.
    SetGrowUpPackageTime(GrowUpPackageExpireDate().AddSeconds(seconds).Text());
}

DateTime GamePlayData::GrowUpPackageExpireDate() const {
    return std::max(Utils::DateOf(growUpPackageStr), Timer::Time());
}
