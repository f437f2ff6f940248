#include "pets/model/PetQuestSystem.h"

#include <algorithm>

#include "core/Lists.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetSpecs.h"
#include "rules/Bonus.h"
#include "rules/RewardFormulas.h"
#include "rules/Stat.h"

int PetQuestSystem::GetMaxPetQuestCount() {
    return SpecDataManager::GetOptionValue("PET_QUEST_DAILY_RESET_MAX") + Bonus::Cached().add_pet_quest_count;
}

int PetQuestSystem::GetRandomGrade(int level) {
    const auto* odds = FirstRow(SpecDataManager::GetPetQuestLevelSpecDatas(),
                                [&](const PetQuestLevelSpecData& row) { return std::max(row.level, 1) == level; });
    if (!odds) return 0;
    const float weights[] = {float(odds->grade_1), float(odds->grade_2), float(odds->grade_3), float(odds->grade_4),
                             float(odds->grade_5)};
    return Utils::GetRandomProbIndex(weights) + 1;
}

const PetQuestSpecData* PetQuestSystem::GetRandomQuestSpecByGrade(int grade, const PetQuestDataSet::Quests& picked) {
    const auto& table = SpecDataManager::GetPetQuestSpecDatas();
    int highest = 0;
    for (const PetQuestSpecData& row : table) highest = std::max(highest, row.quest_grade);
    const auto rows = AllRows(table, &PetQuestSpecData::quest_grade, std::min(grade, highest),
                              [&](const PetQuestSpecData& row) { return !FindBy(picked, &PetQuest::questId, row.id); });
    if (rows.empty()) return nullptr;

    std::vector<float> weights;
    for (const PetQuestSpecData* row : rows) weights.push_back(row->probability);
    return rows.at(size_t(std::max(Utils::GetRandomProbIndex(weights), 0)));
}
