/*
 * Reads the rows of one option table into typed records. RowsOf picks rows by key, and by index
 * where odds come in groups; Number and CardPointNamed turn their text columns into values. What a
 * column means depends on the key, so each function has its own mapping. No result is kept between
 * calls. ParseReward turns a mileage record into the reward itself.
 */
#include "cards/model/CardOptions.h"

#include <stdexcept>

#include "cards/model/CardRecords.h"
#include "cards/model/CardSummon.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"

namespace {

using Row = MonsterCardOptionSpecData;

template <class... Conditions>
auto RowsOf(const char* key, Conditions... conditions) {
    return AllRows(SpecDataManager::GetMonsterCardOptionSpecDatas(), &Row::key, key, conditions...);
}

template <class T = int>
T Number(const std::string& text) {
    T number{};
    ParseValue(text, number);
    return number;
}

// The suffix is one more than the array's index: card_point_1 is kCardPoints[0]. GOLD stands for
// no match, and callers have to check for it.
CurrencyType CardPointNamed(const std::string& name) {
    for (size_t i = 0; i < kCardPoints.size(); i++)
        if (name == "card_point_" + std::to_string(i + 1)) return kCardPoints[i];
    return CurrencyType::GOLD;
}

}  // namespace

RewardData MonsterCardMilageReward::ParseReward() const {
    // Each call draws anew, so a caller that pays and shows the reward must parse it once and use
    // that result for both.
    if (IsRandomCard()) {
        const int monsterType = Cards::GetRandomMonsterCardType(rewardId);
        return RewardData(MonsterCard(monsterType, rewardId, Random::Within(1, MonsterCard::MAX_STAR)));
    }
    if (rewardType == "monster_card_id") {
        // Here `rewardId` is the id of a row, which fixes type, grade and star; an unknown id
        // gives an empty reward.
        const MonsterCardSpecData* row = SpecDataManager::GetMonsterCardSpecData(rewardId);
        return row ? RewardData(MonsterCard(*row)) : RewardData();
    }
    if (rewardType == "gem") return {eItemType::Jewel, rewardAmount};
    if (rewardType == "card_point_1") return {eItemType::CardPoint1, rewardAmount};
    if (rewardType == "card_point_2") return {eItemType::CardPoint2, rewardAmount};
    if (rewardType == "card_point_3") return {eItemType::CardPoint3, rewardAmount};
    return {};
}

namespace CardOptions {

// The weights need not add up to 100: 6, 3 and 1 stand for 60, 30 and 10 percent.
std::vector<MonsterCardStarProbability> StarProbs(int group) {
    std::vector<MonsterCardStarProbability> odds;
    for (const Row* row : RowsOf("monster_star_probabilty", &Row::index, group))
        odds.push_back({Number(row->val_1), Number(row->val_2)});
    return odds;
}

std::vector<MonsterCardPackProbability> PackProbs(int group) {
    std::vector<MonsterCardPackProbability> odds;
    for (const Row* row : RowsOf("monster_pack_probabilty", &Row::index, group))
        odds.push_back({Number(row->val_1), Number(row->val_2)});
    return odds;
}

std::vector<MonsterCardPack> Packs() {
    std::vector<MonsterCardPack> packs;
    for (const Row* row : RowsOf("monster_pack")) {
        const CurrencyType currency = CardPointNamed(row->val_1);
        // One row without a valid key stops the whole list, so no pack can be offered for gold.
        if (currency == CurrencyType::GOLD) throw std::runtime_error("unhandled specdata");
        packs.push_back({row->index, currency, Number<uint64_t>(row->val_2), Number(row->val_4), Number(row->val_5)});
    }
    return packs;
}

std::vector<MonsterCardMilageReward> MilageRewards() {
    std::vector<MonsterCardMilageReward> rewards;
    for (const Row* row : RowsOf("monster_card_milage_reward"))
        rewards.push_back(
            {row->index, Number(row->val_1), row->val_2, Number(row->val_3), Number(row->val_4), Number(row->val_5)});
    return rewards;
}

MonsterCardSlotInfo SlotInfo(int slotIndex) {
    // Slot 3 takes the third row of this key, whatever its index column says. Slot 0 or one past
    // the last row throws.
    const Row* row = RowsOf("monster_card_slot").at(size_t(slotIndex - 1));
    return {row->val_1 == "1", Number<uint64_t>(row->val_2), Number<uint64_t>(row->val_3)};
}

std::vector<MonsterCardSynergyInfo> SynergyInfos(int synergyId) {
    std::vector<MonsterCardSynergyInfo> steps;
    for (const Row* row : RowsOf("synergy"))
        if (Synergy::GetSynergyId(row->val_1) == synergyId)
            steps.push_back({Number(row->val_2), row->val_3, {Number<float>(row->val_4), Number<float>(row->val_5)}});
    return steps;
}

std::vector<MonsterCardPointReward> PointRewardInfos() {
    std::vector<MonsterCardPointReward> rewards;
    // The index column is the stage itself here, not a group.
    for (const Row* row : RowsOf("card_point_stage_reward"))
        rewards.push_back({uint64_t(row->index), CardPointNamed(row->val_1), Number<uint64_t>(row->val_2)});
    return rewards;
}

// Looks at all steps, so their order in the table does not matter. Steps at 2, 4 and 6 cards give
// 2 here and 6 in CountMax; without steps both give 0.
int CountMin(int synergyId) {
    const auto steps = SynergyInfos(synergyId);
    return steps.empty() ? 0 : std::ranges::min(steps, {}, &MonsterCardSynergyInfo::count).count;
}

int CountMax(int synergyId) {
    const auto steps = SynergyInfos(synergyId);
    return steps.empty() ? 0 : std::ranges::max(steps, {}, &MonsterCardSynergyInfo::count).count;
}

}  // namespace CardOptions

bool MonsterCardSlot::IsMasterSlot() const { return CardOptions::SlotInfo(slotIndex).isMasterSlot; }
