/*
 * Raises pets by consuming others of the same species and grade, either one chosen pet or as many
 * as possible in one run. Both ways compare the fighters before and after, then share one closing
 * step that awards pass points, refreshes the field if needed and saves. The single upgrade ends
 * with a notice, the run with a list of its results.
 */
#include "pets/model/PetUpgrade.h"

#include <algorithm>
#include <tuple>

#include "analytics/AppEventButton.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/PassPoints.h"
#include "rules/LikeUpgrade.h"

namespace Pets {
namespace {

using Player = PlayerDataManager;
using Run = LikeUpgrade<PetPtr>;

// Those that fight come first, then those that have not risen in this run.
std::vector<PetPtr> Candidates(std::vector<PetPtr> pets, int grade, const Run& run) {
    std::erase_if(pets, [&](const PetPtr& pet) { return pet->Grade() != grade; });
    const int fighting = Player::GetSelectedPetPresetId();
    std::ranges::stable_sort(pets, {}, [&](const PetPtr& pet) {
        // False sorts before true, so equipped pets and those not yet raised lead; the negated
        // level puts higher levels first.
        return std::tuple(!pet->IsEquipped(fighting), run.WasRaised(pet), -pet->level);
    });
    return pets;
}

std::vector<std::pair<int, int>> FightersAndGrades() {
    std::vector<std::pair<int, int>> fighters;
    // Uid and grade together show both a fighter that rose and one that was used up.
    for (const PetPtr& pet : Player::GetCurrentEquippedPetDatas()) fighters.emplace_back(pet->uid, pet->grade);
    return fighters;
}

// Once for any number of upgrades, and only when the materials are gone.
void Conclude(int upgrades, bool fightersChanged, const std::string& button) {
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::PetUpgrade, upgrades);
    if (fightersChanged) RefreshField();
    GameHost::ForceSaveUserData();
    AppEventDataContainer::LogButtonInteractionDetail(button, "pet", "upgrade");
}

}  // namespace

std::vector<PetPtr> MaterialsFor(const Pet& pet) {
    if (pet.Grade() == Pet::MAX_GRADE) return {};
    std::vector<PetPtr> alike = Player::GetPetListById(pet.id);
    // Compares addresses, so that only the pet itself is left out and its twins remain.
    std::erase_if(alike, [&](const PetPtr& other) { return other.get() == &pet || other->Grade() != pet.Grade(); });
    // Shortens a long list but never pads a short one; Upgrade detects too few by the size.
    alike.resize(std::min(alike.size(), kUpgradeMaterials));
    return alike;
}

bool Upgrade(const PetPtr& pet) {
    if (pet->Grade() == Pet::MAX_GRADE || !Contains(Player::GetAllPets(), pet)) return false;
    // Gathered before the pet rises, since materials must match its present grade.
    const std::vector<PetPtr> materials = MaterialsFor(*pet);
    if (materials.size() < kUpgradeMaterials) {
        Announce::Alert("need_pet");
        return false;
    }
    const auto before = FightersAndGrades();
    pet->Upgrade();
    for (const PetPtr& material : materials) Player::RemovePet(material);
    Conclude(1, FightersAndGrades() != before, "upgrade_pet");
    OnUpgrade();
    return true;
}

bool AutoUpgrade(int region, int presetId) {
    const auto before = FightersAndGrades();
    std::vector<PetPtr> pets = Listed(region, presetId);
    const auto mayConsume = [&](const PetPtr& target, const PetPtr& other) {
        // Pets of the given preset may rise but are never used up. Grades need no check here, as
        // each pass holds a single grade.
        return other->id == target->id && !Player::IsEquippedPet(*other, presetId);
    };
    const auto consume = [&](const PetPtr& pet) {
        Player::RemovePet(pet);
        // The local list must lose the pet too, or a later pass would offer it again.
        std::erase(pets, pet);
    };
    Run run({.mayConsume = mayConsume, .raise = [](const PetPtr& pet) { pet->Upgrade(); }, .consume = consume});
    // Going upwards lets a pet raised in one pass take part in the next: one that reaches grade 2
    // is a candidate when grade 2 is handled. The highest grade gets no pass.
    for (int grade = 1; grade < Pet::MAX_GRADE; grade++) run.Pass(Candidates(pets, grade, run));
    if (run.Upgrades() == 0) {
        Announce::Alert("auto_pet_upgrade_target_not_exist");
        return false;
    }

    Conclude(run.Upgrades(), FightersAndGrades() != before, "auto_upgrade_pet");
    std::vector<RewardData> results;
    // Built after all passes, so each pet is shown with its final grade.
    for (const PetPtr& pet : run.Results()) results.emplace_back(*pet);
    Announce::Reward(eRewardPopupType::Pet, ToLocalizedString("auto_upgrade_result"), "", results);
    return true;
}

}  // namespace Pets
