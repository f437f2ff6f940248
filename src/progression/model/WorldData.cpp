#include "progression/model/WorldData.h"

#include "data/spec/SpecDataManager.h"
#include "data/spec/WaveSpecs.h"
#include "pets/model/PetSpecs.h"

static RewardData RewardOf(int32_t index, int32_t count) {
    constexpr int32_t kLastItemType = 1000;  // above it stand the ids of cages
    if (index <= kLastItemType) return {eItemType(index), count};
    const CageSpecData* cage = SpecDataManager::GetCageSpec(index);
    return {eItemType::Cage, count, index, cage ? cage->grade : 0};
}

WorldData::WorldData(const WaveRewardSpecData& row) : id(row.id), wave(row.wave), monsterId(row.monster_id) {
    const auto indexes = row.GetRewardIdx(), counts = row.GetRewardCnt();
    for (size_t i = 0; i < indexes.size(); i++)
        if (indexes[i] != 0 || counts[i] != 0) rewardDatas.push_back(RewardOf(indexes[i], counts[i]));
}
