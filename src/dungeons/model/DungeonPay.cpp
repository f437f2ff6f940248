// What the dungeons pay.
#include <algorithm>

#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/RewardShowing.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/model/DungeonEntry.h"
#include "dungeons/model/DungeonRecords.h"
#include "engine/base/Random.h"
#include "engine/scene/Tween.h"
#include "events/model/PassPoints.h"
#include "rules/GameConfiguration.h"
#include "rules/RewardFormulas.h"
#include "rules/Rewards.h"

namespace {

using Player = PlayerDataManager;

int OfLevel(std::string key, int level) { return SpecDataManager::GetOptionValue(key + NumberText(level + 1)); }

void NoteCleared(eDungeon dungeon, int level) {
    if (!Dungeons::IsCleared(dungeon, level)) Player::SetClearDiff(int(dungeon), level + 1);
}

RewardData Shown(eItemType type, uint64_t amount) { return {type, int32_t(std::min<uint64_t>(amount, INT32_MAX))}; }

RewardShowing Showing(eDungeon dungeon, int level, std::vector<RewardData> rewards) {
    return {.type = eRewardPopupType::Dungeon,
            .title = ToLocalizedString(TextKey::kDungeonCleared),
            .subTitle = StageTitle(Dungeons::GetStageType(dungeon), level + 1),
            .rewards = std::move(rewards)};
}

int DrawGrade(int level) {
    const auto [c, b, a] = Dungeons::GetGradeOdds(level);
    const int draw = Random::Within(1, 100);
    return draw <= a ? 3 : draw <= a + b ? 2 : 1;
}

}  // namespace

RewardShowing Dungeons::PayGold(int level, int count) {
    NoteCleared(eDungeon::Gold, level);
    const uint64_t gold = Utils::GetDungeonGold(uint64_t(count));
    Player::AddGold(gold, "dungeon_clear", "Gold");
    Player::GetGamePlayData().repeatAbleGoldDungeonClearCount++;
    return Showing(eDungeon::Gold, level, {Shown(eItemType::Gold, gold)});
}

RewardShowing Dungeons::PayGems(int level) {
    NoteCleared(eDungeon::Stone, level);
    const int32_t gems = Utils::GetStoneDungeonReward(level);
    Player::AddGem(uint64_t(gems), "main", "jewel_dungeon_reward");
    Player::GetGamePlayData().repeatAbleJewelDungeonClearCount++;
    return Showing(eDungeon::Stone, level, {RewardData(eItemType::Jewel, gems)});
}

RewardShowing Dungeons::PayEquipment(int level) {
    NoteCleared(eDungeon::Equipment, level);
    std::vector<RewardData> rewards;
    int32_t taken = 0;  // a posted piece earns its pass points when it is claimed
    for (int left = GetPieceCount(level); left > 0; left--) {
        const int series = Random::Within(1, GameConfiguration::EQUIPMNET_SERIES), grade = DrawGrade(level);
        taken += Utils::GiveEquipment(series, grade, "main", "equipment_dungeon");
        rewards.emplace_back(eItemType::Eq, -1, series, grade);
    }
    if (const int dice = GetDiceCount(level)) {
        Player::AddTranscendenceDice(uint64_t(dice), "main", "equipment_dungeon");
        rewards.emplace_back(eItemType::TranscendenceDice, dice);
    }
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::EquipmentSummon, taken);
    Player::GetGamePlayData().repeatAbleEquipmentDungeonClearCount++;
    return Showing(eDungeon::Equipment, level, std::move(rewards));
}

RewardShowing Dungeons::PayScrolls(int floor) {
    const uint64_t scrolls = Utils::GetEnhanceScroll(floor);
    Player::AddEquipmentStone(scrolls, "dungeon_clear", "Relics");
    GetFloor(floor).ResetData();
    GamePlayData& play = Player::GetGamePlayData();
    play.repeatAbleScrollDungeonClearCount++;
    RewardShowing showing = Showing(eDungeon::Scroll, floor, {Shown(eItemType::EnhanceScroll, scrolls)});
    if (play.scrollDungeonClearCount++ == 0) showing.onClosed = AnnounceScrolls;
    return showing;
}

void Dungeons::AnnounceScrolls() {
    After(3, [] { GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstCurrencyAcquisition, "scroll"); });
}

// ---- What the equipment dungeon pays

int Dungeons::GetPieceCount(int level) { return OfLevel("DUNGEON_EQ_REWARD_CNT_", level); }

int Dungeons::GetDiceCount(int level) {
    return level >= Utils::EQ_DUNGEON_DICE_START ? OfLevel("DUNGEON_EQ_REWARD_DICE_CNT_", level) : 0;
}

// Both options are bounds for one draw from 1 to 100, so that of B includes the share of A.
std::array<int, 3> Dungeons::GetGradeOdds(int level) {
    const int upToA = std::clamp(OfLevel("DUNGEON_EQ_GRADE_A_PER_", level), 0, 100);
    const int upToB = std::clamp(OfLevel("DUNGEON_EQ_GRADE_B_PER_", level), upToA, 100);
    return {100 - upToB, upToB - upToA, upToA};
}
