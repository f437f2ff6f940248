/*
 * Turns cages into pets along three paths that all draw through RollCage. PetBoxOpen and
 * PetBoxOpenResultPets go through OpenAtOnce, which also adds mileage, but the second hands the
 * pets back instead of paying them out. OpenPurifiedCage pays out the pets of one held cage,
 * removes it and saves. Each path reports to CountOpenings, and the bonuses on a cage's time and
 * pet count are worked out at the end.
 */
#include "pets/model/CageOpening.h"

#include <algorithm>

#include "analytics/AppEventManager.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/StageType.h"
#include "data/Stat.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Tween.h"
#include "pets/model/PetMileage.h"
#include "pets/model/PetRecords.h"
#include "progression/model/Deeds.h"
#include "rules/Bonus.h"
#include "rules/Chance.h"
#include "rules/Rewards.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"

namespace {

constexpr int kPetRegions = 3;

// Appends to the list, so that several cages can share one popup. The points are for the cage,
// however many pets it gave.
void OpenAtOnce(const CageSpecData& cage, std::vector<RewardData>& pets) {
    for (const RewardData& pet : Utils::RollCage(cage)) pets.push_back(pet);
    PlayerDataManager::AddPetMilage(Pets::MileageOfCage(cage.grade));
}

void CountOpenings(int32_t cages) {
    Deeds::Count(Deed::purification_count, cages);
    Utils::AddSeasonPoint(eSeasonQuestType::SoulCage, cages, int(eStageType::Wave));
}

// The count already includes the cage whose pets were just seen. With 3 the offer is therefore
// first requested after the fourth cage, and it is requested again after later ones.
void OfferAfter(int32_t openedCages, SpecialPackageType offer) {
    if (PlayerDataManager::GetGamePlayData().petOpenCnt <= openedCages) return;
    After(0.5, [offer] { SpecialPackageSystem::Request(offer); });
}

void OnPurifiedPetsSeen() {
    OfferAfter(3, SpecialPackageType::Pet1);
    OfferAfter(8, SpecialPackageType::Pet2);
}

void ShowPets(RewardShowing showing) {
    showing.type = eRewardPopupType::Pet;
    showing.title = ToLocalizedString("reward_title_pet");
    Announce::Reward(showing);
}

}  // namespace

const PetSpecData* Utils::DrawSpecies(int region) {
    // The region is drawn before the species, so a species' chance depends on how many others
    // share its region.
    if (region == 0) region = Random::Within(1, kPetRegions);
    const auto species = AllRows(SpecDataManager::GetPetSpecDataAll(), &PetSpecData::region, region);
    return species.empty() ? nullptr : Random::Pick(species);
}

std::vector<RewardData> Utils::RollCage(const CageSpecData& cage) {
    const auto& odds = SpecDataManager::GetCageProbabilitySpec(cage.probability_id);
    std::vector<RewardData> pets;
    // Each pet draws its grade and its species separately. Odds without a result end the roll,
    // while a region without species skips just that pet, so the list can be shorter than the
    // count.
    for (int i = 0; i < cage.GetRerwardCnt(true); i++) {
        const auto* drawn = Chance::Weighted(odds, &CageProbabilitySpecData::probability);
        if (!drawn) break;
        if (const PetSpecData* species = DrawSpecies(cage.region))
            pets.emplace_back(eItemType::Pet, 0, species->id, (*drawn)->grade);
    }
    return pets;
}

void Utils::PetBoxOpen(const std::string& at, const std::string& at_detail, const std::vector<RewardData>& rewardDatas,
                       std::function<void()> closeCallBack) {
    RewardShowing showing{.onClosed = std::move(closeCallBack)};
    for (const RewardData& entry : rewardDatas) {
        const CageSpecData* cage = SpecDataManager::GetCageSpec(entry.itemIdx);
        if (!cage) continue;
        // The first cage with a known row gives the popup its picture.
        if (!showing.picture) showing.picture = Sprite(cage->resource_key);
        OpenAtOnce(*cage, showing.rewards);
    }
    // RewardPayments takes the detail before the place, the reverse of this function's own
    // parameters.
    for (RewardData& pet : showing.rewards) RewardPayments(pet, at_detail, at);
    CountOpenings(int32_t(rewardDatas.size()));
    ShowPets(std::move(showing));
}

std::vector<RewardData> Utils::PetBoxOpenResultPets(int32_t cageId, int32_t count) {
    const CageSpecData* cage = SpecDataManager::GetCageSpec(cageId);
    if (!cage) return {};
    std::vector<RewardData> pets;
    for (int32_t i = 0; i < count; i++) OpenAtOnce(*cage, pets);
    CountOpenings(count);
    return pets;
}

void Utils::OpenPurifiedCage(const std::shared_ptr<PetBoxItem>& cage) {
    constexpr int kStarterPet = 1;
    RewardShowing showing{.onClosed = OnPurifiedPetsSeen};
    if (const CageSpecData* row = cage->CageSpec()) {
        showing.rewards = RollCage(*row);
        showing.picture = Sprite(row->resource_key);
    }
    for (RewardData& pet : showing.rewards) {
        // The starter cage keeps the number of pets rolled, but each becomes the same species at
        // grade 1.
        if (cage->id == kStarterCageId) pet = RewardData(eItemType::Pet, 0, kStarterPet, 1);
        RewardPayments(pet, "pet_box", "popup_pet");
    }
    PlayerDataManager::RemovePetBox(cage);
    AppEventManager::AttributionCustomEvent::FairyUnlock();
    CountOpenings(1);
    // Raised before the popup is shown, since OnPurifiedPetsSeen reads it on closing. The save
    // comes first as well, so the grant doesn't depend on the popup.
    PlayerDataManager::GetGamePlayData().petOpenCnt++;
    GameHost::ForceSaveUserData();
    ShowPets(std::move(showing));
}

// ---- What bonuses change of a cage

int CageSpecData::GetTime() const {
    // A speed of 50 turns 3600 into 1800. From 90 upwards the factor stays at 0.1, so a cage
    // always keeps a tenth of its time.
    return Truncate<int>(float(time) * std::max(0.1f, 1 - 0.01f * Bonus::Cached().pet_cage_speed));
}

int CageSpecData::GetRerwardCnt(bool realData) const {
    // These four ids keep the count of the table whatever the bonus. For others a reward_count of
    // 3 with a bonus of 1.8 gives 4, as the fraction is dropped.
    const bool isFixed = id >= 2001 && id <= 2004;
    return reward_count + (realData && !isFixed ? Truncate<int>(Bonus::Cached().pet_cage_add_cnt) : 0);
}
