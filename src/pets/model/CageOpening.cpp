#include "pets/model/CageOpening.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/Rewards.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/PassPoints.h"
#include "events/model/SeasonEventSystem.h"
#include "pets/model/PetSpecs.h"
#include "progression/model/QuestSystem.h"
#include "rules/Chance.h"
#include "shop/model/SeasonPass.h"

namespace {

constexpr int kPetRegions = 3;

void OpenAtOnce(const CageSpecData& cage, std::vector<RewardData>& pets) {
    for (const RewardData& pet : Utils::RollCage(cage)) pets.push_back(pet);
    PlayerDataManager::AddPetMilage(SpecDataManager::GetOptionValue(Format("PET_MILAGE_POINT_GRADE_{0}", cage.grade)));
}

void CountOpenings(int32_t cages) {
    QuestSystem::OnPurificationCountAdded(cages);
    SeasonEventSystem::OnPurificationCountAdded(cages);
    Utils::TryAddSeasonEventPassPoint(SeasonEventPassPointType::purification_count, 1);
    Utils::AddSeasonPoint(eSeasonQuestType::SoulCage, cages, 0);
}

}  // namespace

std::vector<RewardData> Utils::RollCage(const CageSpecData& cage) {
    const auto& odds = SpecDataManager::GetCageProbabilitySpec(cage.probability_id);
    std::vector<RewardData> pets;
    for (int i = 0; i < cage.GetRerwardCnt(true); i++) {
        const auto* drawn = Chance::Weighted(odds, &CageProbabilitySpecData::probability);
        if (!drawn) break;
        const int region = cage.region != 0 ? cage.region : Random::Within(1, kPetRegions);
        const auto kinds = AllRows(SpecDataManager::GetPetSpecDataAll(), &PetSpecData::region, region);
        pets.emplace_back(eItemType::Pet, 0, Random::Pick(kinds)->id, (*drawn)->grade);
    }
    return pets;
}

void Utils::PetBoxOpen(const std::string& at, const std::string& at_detail, const std::vector<RewardData>& rewardDatas,
                       std::function<void()> closeCallBack) {
    RewardShowing showing{.type = eRewardPopupType::Pet,
                          .title = ToLocalizedString("reward_title_pet"),
                          .onClosed = std::move(closeCallBack)};
    for (const RewardData& entry : rewardDatas) {
        const CageSpecData* cage = SpecDataManager::GetCageSpec(entry.itemIdx);
        if (!cage) continue;
        if (!showing.picture) showing.picture = Sprite(cage->resource_key);
        OpenAtOnce(*cage, showing.rewards);
    }
    for (RewardData& pet : showing.rewards) RewardPayments(pet, at_detail, at);
    CountOpenings(int32_t(rewardDatas.size()));
    Announce::Reward(showing);
}

std::vector<RewardData> Utils::PetBoxOpenResultPets(int32_t cageId, int32_t count) {
    const CageSpecData* cage = SpecDataManager::GetCageSpec(cageId);
    if (!cage) return {};
    std::vector<RewardData> pets;
    for (int32_t i = 0; i < count; i++) OpenAtOnce(*cage, pets);
    TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::PetCageOpen, count);
    CountOpenings(count);
    return pets;
}
