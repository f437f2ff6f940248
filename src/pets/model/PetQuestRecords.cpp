/*
 * Works out what an expedition is at this moment from its saved fields, its row in the tables and
 * the clock. No state is stored: QuestState derives it from the start time and the pets sent, and
 * the texts and proportions build on that. The set of expeditions adds the level they are drawn at
 * and the day they belong to. Starting, pricing and drawing are done in PetQuestSystem.cpp.
 */
#include "pets/model/PetQuestRecords.h"

#include <algorithm>
#include <stdexcept>

#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/RewardData.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentSpecs.h"
#include "pets/model/PetSpecs.h"

namespace {

// Answers with a default reward when the type is unknown or the id has no row, so Rewards always
// holds exactly one entry.
RewardData RewardOf(const PetQuestSpecData& row) {
    const auto reward = [](eItemType type, int index, int grade, int count) {
        RewardData made;
        made.itemType = type;
        made.itemIdx = index;
        made.grade = grade;
        made.cnt = count;
        return made;
    };
    if (row.reward_type == "gem") return reward(eItemType::Jewel, 0, 0, row.reward_count);
    if (row.reward_type == "random_pet")
        return reward(eItemType::RandomPet, row.reward_id, row.reward_grade, row.reward_count);
    // The id is looked up before the type is compared, and an id meant for another type may match
    // a cage by chance, so both tests are needed.
    if (const CageSpecData* cage = SpecDataManager::GetCageSpec(row.reward_id); cage && row.reward_type == "cage")
        return reward(eItemType::Cage, cage->id, cage->grade, row.reward_count);
    if (const auto* item = SpecDataManager::GetEquipmentSpecData(row.reward_id); item && row.reward_type == "equipment")
        return reward(eItemType::Eq, item->group, item->grade, 0);
    return {};
}

}  // namespace

// ---- An expedition

PetQuest::PetQuest(const PetQuestSpecData& spec) : questId(spec.id) {}

const PetQuestSpecData* PetQuest::Spec() const { return SpecDataManager::GetPetQuestSpecData(questId); }

// For callers that can't go on without the row; Spec is for those that test for null.
const PetQuestSpecData& PetQuest::Row() const {
    if (const PetQuestSpecData* row = Spec()) return *row;
    throw std::out_of_range(Format("there is no expedition {0}", questId));
}

std::string PetQuest::Name() const { return ToLocalizedString(Format("pet_quest_item_name_{0}", questId)); }

std::vector<PetCondition> PetQuest::PetConditions() const {
    // A grade of 0 marks an unused place. Grades 1, 0, 3 with regions 2, 0, 0 give two conditions:
    // region 2 at grade 1, and any region at grade 3. The pets sent follow this shortened order.
    const auto grades = Row().Grades(), regions = Row().Region();
    std::vector<PetCondition> conditions;
    for (size_t slot = 0; slot < grades.size(); slot++)
        if (grades[slot] != 0) conditions.push_back({regions[slot], grades[slot]});
    return conditions;
}

std::vector<RewardData> PetQuest::Rewards() const { return {RewardOf(Row())}; }

// Not const, because asking can put the expedition back to waiting: if three pets were sent and
// the row now has two conditions, the start and the pets are cleared. The empty start is tested
// first, since TargetTime throws on it.
PetQuest::State PetQuest::QuestState() {
    if (startTimeString.empty()) return State::Wait;
    if (inProgress.size() == PetConditions().size())
        return TargetTime() <= Timer::Time() ? State::Complete : State::InProgress;
    startTimeString.clear();
    inProgress.clear();
    return State::Wait;
}

std::vector<int> PetQuest::InProgressUIDs() const {
    std::vector<int> uids;
    for (const InProgressPetInfo& pet : inProgress) uids.push_back(pet.uid);
    return uids;
}

DateTime PetQuest::StartTime() const {
    if (startTimeString.empty()) throw std::logic_error("not started");
    return Utils::DateOf(startTimeString);
}

TimeSpan PetQuest::RemainedTimeSpan() const { return Timer::GetRemainedSpan(TargetTime()); }

int PetQuest::TotalDuration() const { return Row().duration; }

std::string PetQuest::RemainedTimeSpanText() {
    const State state = QuestState();
    if (state == State::Complete) return ToLocalizedString("pet_quest_completed");
    return Utils::GetClockText(state == State::Wait ? TimeSpan::Seconds(CalculatedTotalDuration())
                                                    : RemainedTimeSpan());
}

float PetQuest::ProgressProportion() {
    if (QuestState() != State::InProgress) return 0;
    // Measured against the full duration, not the shortened one: with 900 of 3600 seconds taken
    // off at the start, it begins at 0.75.
    return float(std::clamp(RemainedTimeSpan().TotalSeconds() / TotalDuration(), 0.0, 1.0));
}

TimeSpan PetQuest::RemainedTimeForAcclerate() const { return Timer::GetRemainedSpan(NextAcceleratedDateTime()); }

// ---- The day's offer

int PetQuestDataSet::Level() {
    // Worked out on first use and then kept, so a better stage counts only after UpdateLevel.
    if (!level) UpdateLevel();
    return *level;
}

void PetQuestDataSet::UpdateLevel() {
    level = 1;
    // Takes the highest level reached, whatever the order of the rows. With levels 1, 2, 3 from
    // stages 0, 100, 300, a best stage of 250 gives 2.
    for (const PetQuestLevelSpecData& row : SpecDataManager::GetPetQuestLevelSpecDatas())
        if (row.min_stage <= int64_t(PlayerDataManager::GetBestStage())) level = std::max(*level, row.level);
}

DateTime PetQuestDataSet::LastResetDate() const {
    // A date this old makes a set that never had an offer due for one at once.
    return lastResetDateString.empty() ? DateTime(1970, 1, 1) : Utils::DateOf(lastResetDateString);
}

TimeSpan PetQuestDataSet::TimeToReset() const { return Timer::GetRemainedSpan(LastResetDate().AddDays(1)); }

void PetQuestDataSet::Complete(const PetQuest& quest) {
    // Compared by address, because a new offer may repeat the questId of one under way. This can
    // release the last owner, so a caller that still needs the expedition must hold a pointer to
    // it.
    std::erase_if(petQuests, [&](const auto& held) { return held.get() == &quest; });
    OnUpdatePetQuestList();
}
