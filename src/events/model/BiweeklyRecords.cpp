/*
 * Keeps the player's event record in step with the schedule and fills its parts from the spec
 * tables. CheckNowOpenedEvent compares the stored row with the one open now; on a change the
 * record is reset, a new season's pass, shop, daily reward and board are built, and listeners are
 * told. The parts hold no link to their owner but reach it through Event(). They therefore work
 * for the player's own record only, and its ids and theme must be set before they are initialized.
 */
#include "events/model/BiweeklyRecords.h"

#include <algorithm>

#include "core/Lists.h"
#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "data/time/EventDay.h"
#include "engine/base/Faults.h"
#include "engine/base/Random.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/EquipmentSpecs.h"
#include "events/model/BiweeklySpecs.h"
#include "shop/model/ShopSpecs.h"

namespace {

BiweeklyEventDataSet& Event() { return PlayerDataManager::GetBiweeklyEventDataSet(); }
KeptAside& Aside() { return PlayerDataManager::GetPlayerData().biweeklyEventsAside; }

std::string EndOfDay() {
    // Without a schedule row, an empty text takes the place of the event's end.
    const BiweeklyEventSpecData* row = Event().EventSpecData();
    return EventDay::End(row ? row->event_end : "");
}

// The board's first grand prize: a good weapon of the hero's class, or what the theme names.
std::pair<std::string, int32_t> DefaultGrandReward(eBiweeklyThemeType theme) {
    if (theme == eBiweeklyThemeType::Fossil) return {"monstercard", 13};
    if (theme == eBiweeklyThemeType::Firefly) return {"pet", 1};
    if (theme != eBiweeklyThemeType::Stone) return {"equipment", 1};
    // Only the Stone theme gets this far. The second weapon counts only when the first slot is
    // empty. Equipment 5 serves both when no weapon is held and when no row fits the class, so
    // there is an id in either case.
    auto weapon = PlayerDataManager::Weapon1();
    if (!weapon) weapon = PlayerDataManager::Weapon2();
    if (!weapon) return {"equipment", 5};
    const auto rows = SpecDataManager::GetEquipmentSpecDatas(1, 5, int32_t(weapon->weaponClass));
    return {"equipment", rows.empty() ? 5 : Random::Pick(rows)->id};
}

template <class Part>
void MakeMissing(std::shared_ptr<Part>& part, void (Part::*initialize)()) {
    // A part that was loaded is left alone, so its progress survives.
    if (part) return;
    part = std::make_shared<Part>();
    (part.get()->*initialize)();
}

}  // namespace

// ---- The schedule

int32_t BiweeklyEventDataSet::GetNowOpenedKeyId() {
    const DateTime now = Timer::Time();
    // The start belongs to the event and the end does not, so when one row ends at the moment the
    // next begins, only the next is open. Where rows overlap, the first in the table wins.
    for (const BiweeklyEventSpecData& row : SpecDataManager::GetBiweeklyEventSpecs())
        if (Utils::DateOf(row.event_start) <= now && now < Utils::DateOf(row.event_end)) return row.id;
    return -1;
}

bool BiweeklyEventDataSet::CheckNowOpenedEvent() {
    const int32_t opened = GetNowOpenedKeyId();
    if (opened < 1) {
        // An empty table is not taken for the end of the event, so the record is not wiped when
        // there is no schedule to compare with.
        if (SpecDataManager::GetBiweeklyEventSpecs().empty() || _id < 1) return false;
        // The exchange puts -1 into `_id` and hands the old id to the reset, which claims the end
        // post for it. The next check then finds `_id` below 1 and returns without another notice.
        Aside().Change(*this, _id, -1, [this] { ResetEventData(std::exchange(_id, -1)); });
        OnEventStateChange();
        return false;
    }
    const BiweeklyEventSpecData* row = SpecDataManager::GetBiweeklyEventSpecsByKeyId(opened);
    // Both ids must match: a row that keeps its id but is given another event also starts a new
    // season.
    if (_id == opened && row->event_id == _eventId) return true;
    if (Aside().Change(*this, _id, opened, [this] { ResetAndUpdateToNewSeason(); }))
        PlayerDataManager::TakeBackBiweeklyEndPost();
    OnEventStateChange();
    return true;
}

void BiweeklyEventDataSet::InitializeData() {
    // Comes first because it may replace every part; the calls at the end then fill only what is
    // still null.
    const bool open = CheckNowOpenedEvent();
    curEventGameType = eBiweeklyEventGameType::Billboard;
    if (!open) {
        // With no event open, the parts are not created here and may be null.
        curEventThemeType = eBiweeklyThemeType::Stone;
        return;
    }
    // The theme is not among the saved fields, so it is worked out again after each load.
    SetEventThemeType();
    // A part that could not be read, or that an older record lacks.
    MakeMissing(_eventPass, &BiweeklyEventPassData::InitializeData);
    MakeMissing(_eventShop, &BiweeklyEventShopData::InitializeShop);
    MakeMissing(_dailyReward, &BiweeklyEventdailyRewardData::InitializeRewardCellList);
    MakeMissing(_gameBillBoard, &BiweeklyEventGameBillboardData::InitializeBillboard);
}

// The sub-records read the new event's content, row and theme from here: those come first.
void BiweeklyEventDataSet::ResetAndUpdateToNewSeason() {
    // The old id is kept because the reset claims the end post for the event left behind, at a
    // time when `_id` already names the new one.
    const int32_t previous = std::exchange(_id, GetNowOpenedKeyId());
    const BiweeklyEventSpecData* row = EventSpecData();
    _eventId = row ? row->event_id : 0;
    ResetEventData(previous);
    curEventGameType = eBiweeklyEventGameType::Billboard;
    SetEventThemeType();

    _eventPass->InitializeData();
    _eventShop->InitializeShop();
    _dailyReward->InitializeRewardCellList();
    _gameBillBoard->InitializeBillboard();
}

void BiweeklyEventDataSet::ResetEventData(int32_t prevEventId) {
    PlayerDataManager::ClaimBiweeklyEndPost(prevEventId);  // unspent tickets come back as gems
    // Must follow the claim above, which deals with the tickets still held.
    _obscuredCurrency = 0;
    _accCurrencyAcquired = _accCurrencySpend = _accGameReset = 0;
    // New objects replace the old parts, so pointers into those no longer reach the record. The
    // new ones stay unfilled until their initializers run, which does not happen when an event
    // ends with none to follow.
    _gameBillBoard = std::make_shared<BiweeklyEventGameBillboardData>();
    _eventPass = std::make_shared<BiweeklyEventPassData>();
    _eventShop = std::make_shared<BiweeklyEventShopData>();
    _dailyReward = std::make_shared<BiweeklyEventdailyRewardData>();
}

void BiweeklyEventDataSet::SetEventThemeType() {
    // Any other event id, 0 included, falls to Stone.
    curEventThemeType = _eventId == 3   ? eBiweeklyThemeType::Fossil
                        : _eventId == 2 ? eBiweeklyThemeType::Firefly
                                        : eBiweeklyThemeType::Stone;
    OnThemeInitialize();
}

const BiweeklyEventSpecData* BiweeklyEventDataSet::EventSpecData() const {
    return SpecDataManager::GetBiweeklyEventSpecsByKeyId(_id);
}

// Negative once the end has passed while the row is still stored.
TimeSpan BiweeklyEventDataSet::GetLeftTimeToEnd() const {
    const BiweeklyEventSpecData* row = EventSpecData();
    return row ? Utils::DateOf(row->event_end) - Timer::Time() : TimeSpan();
}

TimeSpan BiweeklyEventDataSet::GetSpendingTimeFromStart() const {
    const BiweeklyEventSpecData* row = EventSpecData();
    return row ? Timer::Time() - Utils::DateOf(row->event_start) : TimeSpan();
}

// ---- The pass

void BiweeklyEventPassData::InitializeData() {
    *this = {};
    // The assignment above has cleared the whole record, paid state and points included. That
    // suits a new event, while InitializeChest serves a new day. Steps count from 1.
    _step = 1;
    InitializeRewardCellList();
    InitializeChestDueDate();
}

void BiweeklyEventPassData::InitializeRewardCellList() {
    _rewardList.clear();
    for (const auto* row : SpecDataManager::GetBiweeklyEventPassSpecsByEventId(Event()._eventId))
        _rewardList.push_back({row->id});
}

void BiweeklyEventPassData::InitializeChest(bool isInitializePoint) {
    if (isInitializePoint) _obscuredChestPoint = 0;
    _chestRewardCount = 0;
    InitializeChestDueDate();
}

void BiweeklyEventPassData::InitializeChestDueDate() { _chestDueDate = EndOfDay(); }

bool BiweeklyEventPassData::IsChestOpened() const {
    // Relies on steps numbered from 1 without gaps: with 20 rows, the chest opens at step 20.
    return _step >= int32_t(SpecDataManager::GetBiweeklyEventPassSpecsByEventId(Event()._eventId).size());
}

// Stays true after the end, when the time left is negative; AddPoint has returned by then because
// no row is open.
bool BiweeklyEventPassData::isBoostMode() { return Event().GetLeftTimeToEnd().TotalDays() < 2; }

// ---- The board

void BiweeklyEventGameBillboardData::InitializeBillboard() {
    const auto [type, id] = DefaultGrandReward(Event().curEventThemeType);
    // False, because the first board is not a reset and must not raise `_accGameReset`.
    ResetBillboardData(type, id, false);
}

void BiweeklyEventGameBillboardData::ResetBillboardData(const std::string& grandType, int32_t grandId,
                                                        bool isAccResetCount) {
    // Index 0 stays empty so that a tier number can serve as the index. Rows with a tier outside 1
    // to 3 are skipped below.
    Rows<BiweeklyEventMinigameSpecdata> tiers[4];  // by tier
    for (const auto* row : SpecDataManager::GetBiweeklyEventMinigameSpecsByEventId(Event()._eventId))
        if (row->reward_tier >= 1 && row->reward_tier <= 3) tiers[row->reward_tier].push_back(row);
    const auto& [none, normal, rare, grand] = tiers;
    // Checked before anything is changed, so a table with too few prizes leaves the former board
    // as it was. One normal prize is enough because normal prizes may repeat; the four rare cells
    // need four rows.
    if (grand.empty() || rare.size() < RARE_CELL_SIZE || normal.empty())
        return Faults::Log("the board of biweekly event " + std::to_string(Event()._eventId) + " lacks prizes");

    _grandType = grandType;
    _grandId = grandId;
    _boardList.clear();
    // Each cell's idx must equal its position in the list: 0 for the grand prize, 1 to 4 for the
    // rare ones, 5 to 34 for the normal ones. The setters below use idx as a position.
    AddBoardCellToList(0, 3, Random::Pick(grand)->reward_id);
    // The rare prizes are the first four in table order and are not drawn.
    for (int32_t i = 0; i < RARE_CELL_SIZE; i++) AddBoardCellToList(i + GRAND_CELL_SIZE, 2, rare[size_t(i)]->reward_id);

    // Every normal prize is used once before any is used again.
    Rows<BiweeklyEventMinigameSpecdata> left;
    for (int32_t i = 0; i < NORMAL_CELL_SIZE; i++) {
        // With 12 normal prizes the pool is refilled at i = 0, 12 and 24, so each prize appears
        // two or three times among the 30 cells.
        if (left.empty()) left = normal;
        // Must be a reference into `left`: its address gives the position to erase, and it may not
        // be used after that.
        auto& picked = Random::Pick(left);
        AddBoardCellToList(i + GRAND_CELL_SIZE + RARE_CELL_SIZE, 1, picked->reward_id);
        left.erase(left.begin() + (&picked - left.data()));
    }
    if (isAccResetCount) Event()._accGameReset++;
}

void BiweeklyEventGameBillboardData::AddBoardCellToList(int32_t idx, int32_t tier, int32_t rewardId) {
    _boardList.push_back({idx, tier, rewardId});
}

bool BiweeklyEventGameBillboardData::SetRewardToBoardList(int32_t idx) {
    // The exchange sets the flag and tests its old value in one step, so only the first call for a
    // cell answers true. An index outside the board makes at() throw.
    return std::exchange(_boardList.at(size_t(idx))._isRewarded, 1) == 0;
}

void BiweeklyEventGameBillboardData::SetSubIdToBoardList(int32_t idx, int32_t subId) {
    _boardList.at(size_t(idx))._rewardSubId = subId;
}

bool BiweeklyEventGameBillboardData::IsFull() const {
    // A board without cells counts as full, since all_of holds for an empty list.
    return std::ranges::all_of(_boardList, &BiweeklyEventGameBillboardCellData::_isRewarded);
}

// ---- The daily reward

void BiweeklyEventdailyRewardData::InitializeRewardCellList() {
    _rewardCellList.clear();
    for (const auto* row : SpecDataManager::GetBiweeklyEventDailyRewardSpecsByEventId(Event()._eventId))
        _rewardCellList.push_back({row->id});
}

BiweeklyEventdailyRewardCellData* BiweeklyEventdailyRewardData::GetRewardCellByStep(int32_t step) {
    return FindBy(_rewardCellList, &BiweeklyEventdailyRewardCellData::_step, step);
}

bool BiweeklyEventdailyRewardData::SetRewardToCellList(int32_t step) {
    auto* cell = GetRewardCellByStep(step);
    // A step that has no cell answers false too, just like one already claimed.
    return cell && std::exchange(cell->_isRewarded, 1) == 0;
}

bool BiweeklyEventdailyRewardData::IsExistRewardableCell() const {
    // Days count from 0 and steps from 1: 30 hours after the start this is 1 + 1 = 2, so steps 1
    // and 2 can be claimed.
    const int32_t today = Event().GetSpendingDay() + 1;
    return std::ranges::any_of(_rewardCellList,
                               [=](const auto& cell) { return !cell._isRewarded && cell._step <= today; });
}

// ---- The shop

void BiweeklyEventShopData::InitializeShop() {
    InitializeShopDueDate();
    InitializeShopItemList();
}

void BiweeklyEventShopData::InitializeShopDueDate() { _shopDueDate = EndOfDay(); }

void BiweeklyEventShopData::InitializeShopItemList() {
    // Rebuilding the list also drops the purchase counts and advertisement waits, so each item
    // starts with its full limit.
    _shopItemList.clear();
    for (const auto* row : SpecDataManager::GetBiweeklyEventShopSpecsByEventId(Event()._eventId))
        _shopItemList.push_back({row->id, 0, {}});
}

bool BiweeklyEventShopData::CheckShopDueDateValid() const { return EventDay::Running(_shopDueDate); }

TimeSpan BiweeklyEventShopData::GetShopLeftTimeToEnd() const { return Utils::DateOf(_shopDueDate) - Timer::Time(); }

BiweeklyEventShopCellData* BiweeklyEventShopData::GetShopCellById(int32_t id) {
    return FindBy(_shopItemList, &BiweeklyEventShopCellData::_id, id);
}

void BiweeklyEventShopData::AddShopCellBuyCount(int32_t id, int32_t countToAdd) {
    // An unknown id is ignored.
    if (auto* cell = GetShopCellById(id)) cell->_buyCount += countToAdd;
}

void BiweeklyEventShopData::ResetItemAdTime(int32_t id, int32_t addTime) {
    if (auto* cell = GetShopCellById(id)) cell->_adEndTime = Timer::TextAfter(addTime);
}

DateTime BiweeklyEventShopData::GetAdEndTime(int32_t id) const {
    // Searched here directly because GetShopCellById is not const.
    const auto* cell = FindBy(_shopItemList, &BiweeklyEventShopCellData::_id, id);
    // An unknown id gives the earliest date, which IsAdEndTime reads as a wait that is over.
    return cell ? Utils::DateOf(cell->_adEndTime) : DateTime::Earliest();
}

bool BiweeklyEventShopData::IsAdEndTime(int32_t id) const { return GetAdEndTime(id) < Timer::Time(); }

bool BiweeklyEventShopData::IsExistBuyableAdCell() const {
    const auto rows = SpecDataManager::GetBiweeklyEventShopSpecsByEventId(Event()._eventId);
    return std::ranges::any_of(_shopItemList, [&](const BiweeklyEventShopCellData& cell) {
        const auto* row = FindBy(rows, &BiweeklyEventShopSpecData::id, cell._id);
        const ShopSpecData* product = row ? SpecDataManager::GetShoptSpecData(row->shop_id) : nullptr;
        // A limit of 0 means no limit; with a limit of 3, a count of 2 passes and 3 does not. A
        // cell whose row or product is gone does not count.
        return product && product->price_type == "ad" && IsAdEndTime(cell._id) &&
               (row->limit_count == 0 || cell._buyCount < row->limit_count);
    });
}
