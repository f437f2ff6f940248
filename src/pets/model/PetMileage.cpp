/*
 * Handles the points that cages bring and the pet they can be exchanged for. ClaimMileage checks
 * the balance, draws grade and species, takes the points, then grants and shows the pet, counts
 * the claim and saves.
 */
#include "pets/model/PetMileage.h"

#include "analytics/AppEventButton.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "pets/model/CageOpening.h"
#include "pets/model/PetRecords.h"

using Player = PlayerDataManager;

static int DrawGrade() {
    constexpr int kGradeS = 4, kGradeSS = 5;
    // The first claim is certain to give SS; the counter that ClaimMileage raises ends this.
    if (Player::GetGamePlayData().petMileageRewardedCount == 0) return kGradeSS;
    const int ss = SpecDataManager::GetOptionValue("PET_MILAGE_SS_PROB");
    // The two options are weights and needn't add up to 100. With 30 for SS and 70 for S, a draw
    // of 29 gives SS and 30 gives S.
    return Random::Below(0, ss + SpecDataManager::GetOptionValue("PET_MILAGE_S_PROB")) < ss ? kGradeSS : kGradeS;
}

int Pets::MileageTarget() { return SpecDataManager::GetOptionValue("PET_MILAGE_MAX_POINT"); }

int Pets::MileageOfCage(int cageGrade) {
    return SpecDataManager::GetOptionValue(Format("PET_MILAGE_POINT_GRADE_{0}", cageGrade));
}

// Without a positive target any balance would be enough and a claim would cost nothing.
bool Pets::CanClaimMileage() { return MileageTarget() > 0 && Player::GetPetMilage() >= MileageTarget(); }

bool Pets::ClaimMileage() {
    constexpr int kPictureCage = 1201;
    if (!CanClaimMileage()) return false;
    const int grade = DrawGrade();
    const PetSpecData* species = Utils::DrawSpecies(0);
    // Leaves before anything is taken, so a failed draw costs no points and isn't counted.
    if (!species) return false;

    // Only the target is taken: 130 points against a target of 100 leave 30.
    Player::SubPetMilage(MileageTarget());
    const auto pet = std::make_shared<Pet>(species->id, grade, 0);
    Player::AddPet(pet, "shop", "pet_mileage");
    // Lends the popup its picture only; no cage is opened, so the claim brings no mileage of its
    // own.
    const CageSpecData* cage = SpecDataManager::GetCageSpec(kPictureCage);
    Announce::Reward({.type = eRewardPopupType::Pet,
                      .title = ToLocalizedString("ui_pet_milage_reward"),
                      .rewards = {RewardData(*pet)},
                      .picture = cage ? Sprite(cage->resource_key) : Sprite()});
    Player::GetGamePlayData().petMileageRewardedCount++;
    Player::GetGamePlayData().petMileageRewardedCountNew++;
    GameHost::ForceSaveUserData();
    AppEventDataContainer::LogButtonInteractionDetail("mileage_pet", "shop", "");
    return true;
}
