/*
 * Answers from the first row keyed card_point_stage_reward, or with UINT64_MAX, the type's largest
 * value, when there is none.
 */
#include "cards/MonsterCardSystem.h"

#include "data/spec/SpecDataManager.h"

uint64_t MonsterCardSystem::FirstRewardStage() {
    uint64_t stage = UINT64_MAX;
    if (const auto* row = FirstRow(SpecDataManager::GetMonsterCardOptionSpecDatas(), &MonsterCardOptionSpecData::key,
                                   "card_point_stage_reward"))
        Parse(row->val_1, stage);
    return stage;
}
