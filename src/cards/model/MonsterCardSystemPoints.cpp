// The keys that a run earns for the stages that it reaches.
#include "cards/model/CardOptions.h"
#include "cards/model/MonsterCardSystem.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "rules/Bonus.h"
#include "rules/Relic.h"
#include "rules/SkinSkill.h"

namespace {

// Ties a kind of key to the item shown, the relic that may add keys and the function that pays.
// Rows are found by the position of the currency in kCardPoints, and the same position indexes
// MonsterCardKeyReward::keys, so all three must keep one order.
struct KeyKind {
    eItemType item;
    Relic luck;
    bool (*add)(uint64_t amount, PlayerDataManager::Text at, PlayerDataManager::Text detail);
};
constexpr KeyKind kKeyKinds[] = {{eItemType::CardPoint1, Relic::CardPoints1, PlayerDataManager::AddCardPoint1},
                                 {eItemType::CardPoint2, Relic::CardPoints2, PlayerDataManager::AddCardPoint2},
                                 {eItemType::CardPoint3, Relic::CardPoints3, PlayerDataManager::AddCardPoint3}};

// Above `from` and up to `to`. Beyond the table its last row comes again every hundred stages.
std::vector<MonsterCardPointReward> RewardsBetween(uint64_t from, uint64_t to) {
    constexpr uint64_t kRepeat = 100;
    auto rewards = CardOptions::PointRewardInfos();
    if (rewards.empty()) return {};
    MonsterCardPointReward next = rewards.back();
    // Skips whole repeats that lie behind the run. With a last row at 500 and from 730 it moves to
    // 700, and the loop then starts at 800; up to 1000 it adds 800, 900 and 1000. This relies on
    // the last row having the highest stage.
    if (from > next.stage) next.stage += (from - next.stage) / kRepeat * kRepeat;
    for (next.stage += kRepeat; next.stage <= to; next.stage += kRepeat) rewards.push_back(next);
    // The table's own rows have not been compared with the range until now.
    std::erase_if(rewards, [&](const auto& reward) { return reward.stage <= from || reward.stage > to; });
    return rewards;
}

uint64_t GetRelicBonus(Relic luck) {
    constexpr uint64_t kExtraKeys = 20;
    const Bonus percent = Bonus::Of(luck);
    // The roll is in tenths of a percent: a value of 5 becomes 50 and beats the rolls 0 to 49.
    return percent && percent.value * 10 > float(Random::Below(0, 1000)) ? kExtraKeys : 0;
}

Bonus CostumeBonusAt(uint64_t stage) {
    constexpr SkinSkill kByTwoLands[] = {SkinSkill::KeysOfFirstLands, SkinSkill::KeysOfMiddleLands,
                                         SkinSkill::KeysOfLateLands, SkinSkill::KeysOfLastLand};
    constexpr int kLands = 7;
    const auto boss = SpecDataManager::GetWaveReward(int32_t(stage));
    if (!boss || boss->monster_id < 1 || boss->monster_id > kLands) return {};
    // Ids go in pairs: 1 and 2 give index 0, 5 and 6 give 2, and 7 alone gives 3. The check above
    // keeps the index inside the four entries.
    return Bonus::Of(kByTwoLands[(boss->monster_id - 1) / 2]);
}

}  // namespace

uint64_t MonsterCardSystem::FirstRewardStage() {
    const auto& options = SpecDataManager::GetMonsterCardOptionSpecDatas();
    const auto* row = FirstRow(options, &MonsterCardOptionSpecData::key, "card_point_stage_reward");
    // Without the row the answer is the largest number, which no real stage reaches.
    return row ? uint64_t(row->index) : UINT64_MAX;
}

std::optional<MonsterCardKeyReward> MonsterCardSystem::OnUpdateNowBest(uint64_t from, uint64_t to, bool paymentReward) {
    // Nothing new was reached, which callers can tell from a range that merely holds no keys: that
    // gives a total of zeros.
    if (from >= to) return {};
    MonsterCardKeyReward total;
    std::vector<RewardData> shown;
    for (const MonsterCardPointReward& reward : RewardsBetween(from, to)) {
        const auto kind = size_t(std::ranges::find(kCardPoints, reward.currencyType) - kCardPoints.begin());
        if (kind == kCardPoints.size()) continue;
        uint64_t keys = reward.amount + (paymentReward ? GetRelicBonus(kKeyKinds[kind].luck) : 0);
        // The costume's share comes after the relic's keys and so raises them too: 100 keys plus
        // 20 at a share of 0.5 make 180.
        if (const Bonus costume = CostumeBonusAt(reward.stage))
            keys = Truncate<uint64_t>((costume.Share() + 1) * float(keys));
        if (paymentReward) kKeyKinds[kind].add(keys, "main", "stage_reward");
        total.keys[kind] += keys;
        MergeReward(shown, {kKeyKinds[kind].item, int32_t(keys)});
    }
    // One notice for the whole range, after all keys are paid.
    if (paymentReward && !shown.empty()) OnCardPointsPaid(shown, to);
    return total;
}
