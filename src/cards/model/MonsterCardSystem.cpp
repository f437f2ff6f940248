#include "cards/model/MonsterCardSystem.h"

#include "data/spec/SpecDataManager.h"

uint64_t MonsterCardSystem::FirstRewardStage() {
    const auto& options = SpecDataManager::GetMonsterCardOptionSpecDatas();
    const auto* row = FirstRow(options, &MonsterCardOptionSpecData::key, "card_point_stage_reward");
    return row ? uint64_t(row->index) : UINT64_MAX;
}
