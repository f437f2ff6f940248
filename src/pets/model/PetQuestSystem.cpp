/*
 * Carries expeditions from the daily draw to the claimed reward. UpdateData follows the tables and
 * the day, and draws new expeditions by level and grade; FillSlots then proposes pets, StartQuest
 * sends them, and an advertisement or gems move the end forward. ClaimQuestReward pays out and
 * removes the expedition. The expeditions live in the player's data, and a pet is busy simply
 * because a running one lists its uid, so nothing has to be released afterwards. Changes that
 * affect the red dots are followed by UpdateNotifications.
 */
#include "pets/model/PetQuestSystem.h"

#include <algorithm>
#include <numeric>

#include "analytics/AppEventButton.h"
#include "analytics/NewAppEvent.h"
#include "core/Lists.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetRecords.h"
#include "pets/model/PetSpecs.h"
#include "rules/Bonus.h"
#include "rules/Hastening.h"
#include "rules/Online.h"
#include "rules/Price.h"
#include "rules/Relic.h"
#include "rules/RewardFormulas.h"
#include "rules/Rewards.h"

namespace {

using Player = PlayerDataManager;
using State = PetQuest::State;

// Index 0 stands for grade 1, which is why GetRandomGrade adds 1 to the index drawn.
std::array<float, PetQuestSystem::kGrades> WeightsOf(const PetQuestLevelSpecData& level) {
    return {float(level.grade_1), float(level.grade_2), float(level.grade_3), float(level.grade_4),
            float(level.grade_5)};
}

// Higher comes first in the list: finished, then ready to start, then running, then waiting
// without enough pets.
int GetSortingOrder(PetQuest& quest) {
    if (quest.QuestState() == State::Complete) return 10;
    if (quest.QuestState() == State::InProgress) return 1;
    return PetQuestSystem::CanStart(quest) ? 5 : 0;
}

void Report(const PetQuest& quest, const char* step) {
    NewAppEvent::FairyAdventure(quest.questId, Player::GetPetQuestLevel(), step, quest.Spec()->quest_grade);
}

void ShowRewards(const std::vector<RewardData>& rewards) {
    Announce::Reward(eRewardPopupType::Quest, ToLocalizedString("pet_quest_reward_title"), "", rewards);
}

// The relic's value is a percentage: 25 gives 0.25.
float ShareSavedByRelics() { return Bonus::Of(Relic::ExpeditionTime).value / 100; }

bool IsWaiting(const std::shared_ptr<PetQuest>& quest) { return quest->QuestState() == PetQuest::State::Wait; }

}  // namespace

// ---- The offer

void PetQuestSystem::InitializeSystem() { Player::UpdatePetQuest(); }

void PetQuestSystem::OnResume() {
    Player::UpdatePetQuest();
    UpdateNotifications();
}

int PetQuestSystem::GetMaxPetQuestCount() {
    return SpecDataManager::GetOptionValue("PET_QUEST_DAILY_RESET_MAX") + Bonus::Cached().add_pet_quest_count;
}

int PetQuestSystem::GetRandomGrade(int level) {
    // A row with a level below 1 serves level 1. A level without a row gives grade 0.
    const auto* odds = FirstRow(SpecDataManager::GetPetQuestLevelSpecDatas(),
                                [&](const PetQuestLevelSpecData& row) { return std::max(row.level, 1) == level; });
    return odds ? Utils::GetRandomProbIndex(WeightsOf(*odds)) + 1 : 0;
}

const PetQuestSpecData* PetQuestSystem::GetRandomQuestSpecByGrade(int grade, const PetQuestDataSet::Quests& picked) {
    const auto& table = SpecDataManager::GetPetQuestSpecDatas();
    int highest = 0;
    for (const PetQuestSpecData& row : table) highest = std::max(highest, row.quest_grade);
    // A grade above the highest in the table is lowered to it: 5 draws from grade 4 if the table
    // stops there. Expeditions already picked are left out, which can leave no rows at all.
    const auto rows = AllRows(table, &PetQuestSpecData::quest_grade, std::min(grade, highest),
                              [&](const PetQuestSpecData& row) { return !FindBy(picked, &PetQuest::questId, row.id); });
    if (rows.empty()) return nullptr;

    std::vector<float> weights;
    for (const PetQuestSpecData* row : rows) weights.push_back(row->probability);
    // A negative index falls back to the first row; cast to size_t it would be out of range and at
    // would throw.
    return rows.at(size_t(std::max(Utils::GetRandomProbIndex(weights), 0)));
}

std::array<float, PetQuestSystem::kGrades> PetQuestSystem::GradeChances(const PetQuestLevelSpecData& level) {
    auto chances = WeightsOf(level);
    // Turns weights into shares: 30, 50, 20, 0, 0 become 0.3, 0.5, 0.2, 0, 0. If all are 0 they
    // stay so, which avoids a division by zero.
    if (const float sum = std::accumulate(chances.begin(), chances.end(), 0.f); sum > 0)
        for (float& chance : chances) chance /= sum;
    return chances;
}

// Each step between neighbouring levels has an equal share of the bar, however many stages it
// spans. With levels from stages 0, 100 and 300 and a best stage of 200, the first step is full
// and the second half full: 0.5 + 0.25 = 0.75. Two levels from the same stage count as a full
// step, since their distance of 0 can't be divided by. Fewer than two rows give 0.
double PetQuestSystem::LevelProgress() {
    const auto& levels = SpecDataManager::GetPetQuestLevelSpecDatas();
    double progress = 0;
    for (size_t i = 1; i < levels.size(); i++) {
        const double from = levels[i - 1].min_stage, to = levels[i].min_stage;
        const double step = from == to ? 1 : (double(Player::GetBestStage()) - from) / (to - from);
        progress += std::clamp(step, 0.0, 1.0) / double(levels.size() - 1);
    }
    return progress;
}

bool PetQuestSystem::IsHeld(const Quest& quest) { return Contains(Player::GetPetQuests(), quest); }

std::vector<PetQuestSystem::Quest> PetQuestSystem::Listed() {
    std::vector<Quest> quests = Player::GetPetQuests();
    // Sorts a copy by state first and grade second, both descending, so a grade 2 that can start
    // stands before a running grade 5. Equal ones keep their stored order.
    std::ranges::stable_sort(quests, std::greater(), [](const Quest& quest) {
        return std::pair(GetSortingOrder(*quest), quest->Spec()->quest_grade);
    });
    return quests;
}

// ---- Starting

std::vector<std::shared_ptr<Pet>> PetQuestSystem::GetPetsCanProcessQuest(PetCondition condition, const Uids& filter) {
    // The caller's uids are left out together with the pets under way. Pets of a finished
    // expedition are free again even before its reward is claimed.
    Uids busy = filter;
    for (const Quest& quest : Player::GetPetQuests())
        if (quest->QuestState() == State::InProgress)
            std::ranges::copy(quest->InProgressUIDs(), std::back_inserter(busy));

    std::vector<std::shared_ptr<Pet>> pets;
    for (const auto& pet : Player::GetAllPets()) {
        // The grade must match exactly; a higher one doesn't fit.
        const bool fits = pet->Grade() == condition.grade && (condition.region == 0 || pet->Area() == condition.region);
        if (fits && !Contains(busy, pet->uid)) pets.push_back(pet);
    }
    // FillSlots takes the first of these, so the lowest id is sent first.
    std::ranges::stable_sort(pets, {}, &Pet::id);
    return pets;
}

PetQuestSystem::Uids PetQuestSystem::FillSlots(const PetQuest& quest, Uids chosen) {
    const std::vector<PetCondition> conditions = quest.PetConditions();
    // Missing places are padded with 0, which means open, and surplus ones are cut off. Places
    // that the caller has filled stay as they are.
    chosen.resize(conditions.size());
    for (size_t slot = 0; slot < chosen.size(); slot++) {
        if (chosen[slot] != 0) continue;
        // Passing the choices made so far keeps a pet from being taken twice: two equal conditions
        // with pets 7 and 9 free get one each.
        if (const auto free = GetPetsCanProcessQuest(conditions[slot], chosen); !free.empty())
            chosen[slot] = free.front()->uid;
    }
    return chosen;
}

bool PetQuestSystem::CanStart(PetQuest& quest) {
    // A 0 left by FillSlots is a condition that no free pet meets.
    return quest.QuestState() == State::Wait && !Contains(FillSlots(quest), 0);
}

bool PetQuestSystem::StartQuest(const Quest& quest, const Uids& uids) {
    // A view may still show an expedition that a new offer has replaced, so being held is checked
    // as well as the state. The alert then tells an expedition that can't be started from a place
    // without a pet.
    const bool waits = IsHeld(quest) && quest->QuestState() == State::Wait;
    if (!waits || Contains(uids, 0)) {
        Announce::Alert(waits ? "popup_pet_quest_detail_failed_to_start_1"
                              : "popup_pet_quest_detail_failed_to_start_2");
        return false;
    }
    Report(*quest, "START");
    return quest->StartQuest(uids);
}

void PetQuestSystem::StartAll() {
    // CanStart is asked anew on each turn, because the pets just sent are busy for the expeditions
    // that follow.
    for (const Quest& quest : Player::GetPetQuests())
        if (CanStart(*quest)) StartQuest(quest, FillSlots(*quest));
    UpdateNotifications();
}

// ---- Shortening

bool PetQuestSystem::CanWatchAd(const PetQuest& quest) { return Hastening::CanWatchAd(quest.lastAccleratedTimeString); }

int PetQuestSystem::SecondsSavedByAd() { return SpecDataManager::GetOptionValue("PET_QUEST_AD_SUB_AMOUNT_SEC"); }

void PetQuestSystem::Accelerate(PetQuest& quest) {
    // Only a running expedition has an end to move. The cut may exceed the time left; the end then
    // lies in the past and the expedition is complete.
    if (quest.QuestState() != State::InProgress) return;
    quest.lastAccleratedTimeString =
        Hastening::NextAdTime(SpecDataManager::GetOptionValue("PET_QUEST_ACCELERATE_INTERVAL"));
    quest.SubRemainedTime(SecondsSavedByAd());
    UpdateNotifications();
    AppEventDataContainer::LogButtonInteractionDetail("accelerate_pet_quest", "pet", "pet_quest");
}

bool PetQuestSystem::FinishForGems(PetQuest& quest) {
    if (quest.QuestState() != State::InProgress || quest.NeedJewel() <= 0) return false;
    if (!Utils::NetWorkCheck(true)) return false;  // before the price, since the claim that follows will ask for it
    const Price price{CurrencyType::GEM, uint64_t(quest.NeedJewel()), "popup_pet", "pet_quest"};
    // Taking off the whole duration ends it whatever was saved before: with 900 of 3600 seconds
    // already off, the end falls 900 seconds before the start. The reward still has to be claimed
    // separately.
    if (!Pay(price, [&] { quest.SubRemainedTime(quest.TotalDuration()); })) return false;
    UpdateNotifications();
    AppEventDataContainer::LogButtonInteractionDetail("skip_pet_quest", "pet", "pet_quest");
    return true;
}

// ---- Claiming

bool PetQuestSystem::ClaimQuestReward(Quest quest, std::vector<RewardData>* listRewardData) {
    if (!Utils::NetWorkCheck(true)) return false;
    if (quest->QuestState() != State::Complete) {
        Announce::Alert("failed_to_claim_pet_quest");
        return false;
    }
    // One that was paid but is still in the list is removed without paying again.
    if (quest->isRewarded) {
        Announce::Alert("alert_pet_quest_already_rewareded");
        Player::CompletePetQuest(*quest);
        return false;
    }
    std::vector<RewardData> rewards = quest->Rewards(), granted;
    // Marked before the payment, so that another claim of the same expedition is turned away
    // above.
    quest->SetRewarded();
    for (RewardData& reward : rewards)
        std::ranges::copy(Utils::RewardPayments(reward, "pet_quest_reward", "PetQuest"), std::back_inserter(granted));
    // Removes it from the player's data. The quest parameter is a copy of the pointer and keeps
    // the expedition alive for the report below.
    Player::CompletePetQuest(*quest);
    // Without a list the rewards are shown at once; with one they are collected and the caller
    // shows them.
    if (!listRewardData) ShowRewards(granted);
    else
        for (const RewardData& reward : granted) {
            // Pets stay separate entries, while other rewards go through MergeReward.
            if (reward.itemType == eItemType::Pet) listRewardData->push_back(reward);
            else MergeReward(*listRewardData, reward);
        }
    Report(*quest, "End");
    UpdateNotifications();
    return true;
}

void PetQuestSystem::ClaimAll() {
    std::vector<RewardData> rewards;
    // Runs over a copy, since each claim removes its expedition from the list. Those already
    // rewarded are passed over, which spares the player their alert.
    for (const Quest& quest : std::vector(Player::GetPetQuests()))
        if (quest->QuestState() == State::Complete && !quest->isRewarded) ClaimQuestReward(quest, &rewards);
    if (!rewards.empty()) ShowRewards(rewards);
}

// ---- Red dots

bool PetQuestSystem::AvailableExist() {
    return std::ranges::any_of(Player::GetPetQuests(), [](const Quest& quest) { return CanStart(*quest); });
}

bool PetQuestSystem::CompletedExist() {
    return std::ranges::any_of(Player::GetPetQuests(),
                               [](const Quest& quest) { return quest->QuestState() == State::Complete; });
}

void PetQuestSystem::UpdateNotifications() {
    // Until expeditions are opened the dots are left untouched, not cleared.
    if (!Player::GetOption().petQuestOpened()) return;
    GameHost::SetNotification("pet/quest", AvailableExist());
    GameHost::SetNotification("pet_check/quest", CompletedExist());
}

// ---- An expedition's time and price

int PetQuest::CalculatedTotalDuration() const {
    // With relics worth 25 percent, 3600 seconds become 2700. This is a forecast for a waiting
    // expedition; a running one keeps what StartQuest fixed.
    return Truncate<int>((1 - ShareSavedByRelics()) * float(TotalDuration()));
}

int PetQuest::NeedJewel() const {
    // The units for the time left are multiplied by the option: 3 units at 10 cost 30 gems.
    // RemainedTimeSpan throws if there was no start, so the state has to be checked first.
    return Hastening::PriceUnits(RemainedTimeSpan()) *
           SpecDataManager::GetOptionValue("PET_QUEST_JEWEL_SUB_AMOUNT_SEC");
}

bool PetQuest::StartQuest(const std::vector<int>& uids) {
    // The uids must match the conditions in number and order, with no 0 among them. A different
    // number would make QuestState put the expedition back to waiting.
    inProgress.clear();
    for (const int uid : uids) {
        const Pet& pet = *PetDataSet::uidDic.at(uid);
        inProgress.push_back({uid, pet.id, pet.Grade()});
    }
    startTimeString = Timer::TimeString();
    // Set rather than added to, so nothing remains from an earlier run. The relics' share is fixed
    // here, and later changes to them don't touch this expedition.
    amountSubRemained = Truncate<int>(ShareSavedByRelics() * float(TotalDuration()));
    return true;
}

// ---- The day's draw

void PetQuestDataSet::UpdateData() {
    // Comes first because sorting, reporting and drawing rely on each expedition having its row.
    std::erase_if(petQuests, [](const auto& quest) { return !quest->Spec(); });
    const int dailyCount = PetQuestSystem::GetMaxPetQuestCount();
    // A raised daily count takes effect the same day: from 3 to 5 adds two expeditions. 0 means
    // there was no earlier update to compare with, and a lowered count removes nothing.
    if (LastMaxCount != 0)
        for (int count = LastMaxCount; count < dailyCount; count++) AddNewQuest();
    LastMaxCount = dailyCount;

    if (!IsDifferentDay()) return;
    // Storing today's date moves the next reset to the coming midnight, so later updates today
    // stop at the test above.
    lastResetDateString = Timer::Time().Date().Text();
    ResetDatas();
    PetQuestSystem::UpdateNotifications();
}

void PetQuestDataSet::ResetDatas() {
    // Running and unclaimed expeditions survive the new day and come on top of the daily count:
    // two of them and a count of 4 make six.
    std::erase_if(petQuests, IsWaiting);
    Quests drawn;  // these may repeat an expedition that is still under way, but not each other
    for (int i = 0; i < PetQuestSystem::GetMaxPetQuestCount(); i++) DrawInto(drawn);
    petQuests.insert(petQuests.end(), drawn.begin(), drawn.end());
    OnUpdatePetQuestList();
}

void PetQuestDataSet::AddNewQuest() {
    // Only waiting expeditions count towards the limit.
    if (std::ranges::count_if(petQuests, IsWaiting) >= PetQuestSystem::GetMaxPetQuestCount()) return;
    DrawInto(petQuests);
    OnUpdatePetQuestList();
}

void PetQuestDataSet::DrawInto(Quests& quests) {
    const int grade = PetQuestSystem::GetRandomGrade(Level());
    // The list that is added to is also the one whose expeditions are excluded. If no row is left
    // for the grade nothing is added, so an offer can be smaller than the daily count.
    if (const PetQuestSpecData* row = PetQuestSystem::GetRandomQuestSpecByGrade(grade, quests))
        quests.push_back(std::make_shared<PetQuest>(*row));
}
