/*
 * Plays the dice board on the season event's record: a throw moves the token, pays for the tile
 * where it stops, saves, and answers a BoardMove to be shown. Move does this in one call, with
 * Advance for the place, StepsOnward for the arrows and GetReward for the payment. MoveRepeatedly
 * goes through the same Move and adds the rewards up. Move itself takes no die, so a throw that is
 * to cost one needs a successful SpendDie before it.
 */
#include "events/model/DiceBoard.h"

#include <algorithm>

#include "analytics/AppEventManager.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Lists.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonSpecs.h"
#include "rules/Online.h"

namespace {

using Player = PlayerDataManager;
using Kind = eEventBoardRewardType;

DynamicSeasonEventData& Event() { return Player::GetDynamicSeasonEventData(); }

struct Prize {
    Kind kind;
    eItemType item;
    decltype(&Player::AddGem) add = nullptr;  // of those that are a currency of the player's record
};
// A kind that is missing here, such as START, FORWARD or BACK, has no prize: PrizeOf answers null,
// the tile pays nothing, and RewardOf says None.
const std::vector<Prize> kPrizes = {
    {Kind::GEM, eItemType::Jewel, Player::AddGem},
    {Kind::SCROLL, eItemType::EnhanceScroll, Player::AddEquipmentStone},
    {Kind::RELIC_STONE, eItemType::Stone, Player::AddReinforceStone},
    {Kind::SKILL_POINT, eItemType::SkillPoint, Player::AddSkillStone},
    {Kind::EVENT_COIN, eItemType::EventCoin},
    {Kind::CARD_POINT_1, eItemType::CardPoint1, Player::AddCardPoint1},
    {Kind::CARD_POINT_2, eItemType::CardPoint2, Player::AddCardPoint2},
    {Kind::CARD_POINT_3, eItemType::CardPoint3, Player::AddCardPoint3},
    {Kind::VIP, eItemType::VipPoint},
    {Kind::DICE_TRANSCENDENCE, eItemType::TranscendenceDice, Player::AddTranscendenceDice},
};

const Prize* PrizeOf(const SeasonEventBoardSpecData& tile) { return FindBy(kPrizes, &Prize::kind, tile.RewardType()); }

// 0: the token stays on this tile.
int32_t StepsOnward(const SeasonEventBoardSpecData* tile) {
    if (!tile) return 0;
    const Kind kind = tile->RewardType();
    // A FORWARD tile with a count of 3 gives 3, a BACK tile with the same count gives -3.
    return kind == Kind::FORWARD ? tile->GetRewardCnt() : kind == Kind::BACK ? -tile->GetRewardCnt() : 0;
}

// Answers the coins that it paid, or 0 if the board has no START tile; Move then shows no bonus
// line.
int32_t PayStartBonus() {
    const auto tiles = SpecDataManager::GetSeasonEventBoardSpecDatas(Event().id);
    const auto* start = FindBy(tiles, &SeasonEventBoardSpecData::RewardType, Kind::START);
    if (!start) return 0;
    Event().AddEventCoin(uint32_t(start->GetRewardCnt()), "board_start_reward");
    AppEventManager::EVENT_CURRENCY_EARNED(SeasonEventCoinCategoryWhere::BOARD_GAME, "START",
                                           NumberText(start->GetRewardCnt()));
    return start->GetRewardCnt();
}

RewardData GetReward(const SeasonEventBoardSpecData& tile, const Prize& prize) {
    const std::string at = "popup_season_event", event = NumberText(Event().id);
    const int32_t count = tile.GetRewardCnt();
    // A currency goes through its own function in the table. The two kinds without one part here:
    // VIP adds to the VIP points, and what remains, EVENT_COIN, goes to the event's record.
    if (prize.add) prize.add(uint64_t(count), at, prize.kind == Kind::DICE_TRANSCENDENCE ? "spring_event" : event);
    else if (prize.kind == Kind::VIP) Player::GetVipInfo().AddPoint(count, at, event, false);
    else Event().AddEventCoin(uint32_t(count), "board_position_" + NumberText(tile.id));
    return {prize.item, count};
}

}  // namespace

namespace DiceBoard {

// A record that still holds 0 is read as the first tile.
int32_t Position() { return std::max(int32_t(Event().boardIdx), 1); }

int32_t Advance(int32_t tile, int32_t steps) {
    // Counts from 0 inside and from 1 outside. From tile 15, 4 steps give 18, remainder 2, tile 3.
    // From tile 2, -3 steps give -2, whose remainder stays negative in C++; adding 16 makes it 14,
    // tile 15.
    return ((tile - 1 + steps) % BOARD_TILE_MAX_COUNT + BOARD_TILE_MAX_COUNT) % BOARD_TILE_MAX_COUNT + 1;
}

const SeasonEventBoardSpecData* Tile(int32_t tile) {
    const auto tiles = SpecDataManager::GetSeasonEventBoardSpecDatas(Event().id);
    return FindBy(tiles, &SeasonEventBoardSpecData::id, tile);
}

eItemType RewardOf(const SeasonEventBoardSpecData& tile) {
    const Prize* prize = PrizeOf(tile);
    return prize ? prize->item : eItemType::None;
}

bool SpendDie() {
    const char* refusal = nullptr;
    // Spending the die is the last link of the chain, so a refusal by an earlier one costs
    // nothing.
    if (!Utils::NetWorkCheck(true)) refusal = "exit_save_desc2";
    else if (Event().IsPeriodTime()) refusal = "season_event_closed";
    else if (!Event().UseEventDice(1, "board_draw_dice")) refusal = "board_not_enough_dice";
    if (refusal) Announce::Alert(SeasonEventSystem::GetThemeKey(refusal));
    return !refusal;
}

int32_t RollDie() { return Random::Within(1, 6); }

BoardMove Move(int32_t dice1, int32_t dice2) {
    BoardMove move{dice1, dice2, {}, {}};
    // Free throws earn this die too, because MoveRepeatedly comes through here.
    if (move.IsDouble()) Event().AddEventDice(1, "board_double");

    const int32_t former = Position();
    // The first leg is the sum of the dice and each later one is the push of the arrow just
    // reached; a tile that pushes by 0 ends the walk. The bound on legs lets at most 17 be walked.
    int32_t at = former, bonus = 0;
    // Arrows that point at each other would never let the token go.
    for (int32_t steps = dice1 + dice2; steps != 0 && std::ssize(move.legs) <= BOARD_TILE_MAX_COUNT;
         steps = StepsOnward(Tile(at))) {
        // Only a forward leg can exceed 16, so an arrow that leads back over the start pays
        // nothing. Stopping on the start counts as well: 14 and 3 make 17.
        if (at + steps > BOARD_TILE_MAX_COUNT) bonus = PayStartBonus();
        at = Advance(at, steps);
        move.legs.push_back(steps);
    }
    Event().boardIdx = uint32_t(at);

    if (const auto* tile = Tile(at); tile && PrizeOf(*tile)) move.rewards.push_back(GetReward(*tile, *PrizeOf(*tile)));
    if (bonus > 0)
        move.rewards.emplace_back(eItemType::EventCoin, bonus).tag = ToLocalizedSeasonString("board_bonus_reward");

    Player::Save();  // at once: ending the game in mid-walk must not undo a throw
    GameHost::ForceSaveUserData();
    SeasonEventSystem::CheckNoti();
    QuarixAnalyticsManagerWrapper::LogBoardInfo(at, former, dice1 + dice2, at < former);
    return move;
}

std::vector<RewardData> MoveRepeatedly(int32_t throws) {
    std::vector<RewardData> all;
    for (int32_t i = 0; i < throws; i++) {
        // Rolled before the call, since C++ leaves open which argument is evaluated first; this
        // way the first roll is surely dice1.
        const int32_t dice1 = RollDie();
        for (const RewardData& reward : Move(dice1, RollDie()).rewards) {
            // The tag must match too, so coins from tiles add up in one line while the start
            // bonus, which carries its own tag, stays in another.
            const auto like = std::ranges::find_if(all, [&](const RewardData& line) {
                return line.itemType == reward.itemType && line.tag == reward.tag;
            });
            if (like != all.end()) like->cnt += reward.cnt;
            else all.push_back(reward);
        }
    }
    return all;
}

void ShowReward(const std::vector<RewardData>& rewards) {
    if (FindBy(rewards, &RewardData::itemType, eItemType::VipPoint)) VipInfo::OnShowPoint();
    Announce::Reward(eRewardPopupType::SeasonEvent, ToLocalizedSeasonString("season_event_reward"), "", rewards);
    SeasonPassInfo::CheckNoti();
}

}  // namespace DiceBoard
