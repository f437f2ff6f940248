/*
 * Supplies the mileage gauge of MilageUI with the player's pet mileage, its target and the claim,
 * and redraws it when that mileage is updated.
 */
#include "pets/cages/PetSummonUI.h"

#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "pets/model/PetMileage.h"
#include "ui/rewards/CellReward.h"

COMPONENT(PetSummonUI)

void PetSummonUI::Created() {
    MilageUI::Created();
    PlayerDataManager::OnUpdatePetMilage.Add(this, [this] { UpdateView(); });
    buttonDetail->onClick += [this] { ShowAlert(); };
}

void PetSummonUI::Shown() {
    const auto points = [](int cageGrade) { return NumberText(Pets::MileageOfCage(cageGrade), "N0"); };
    descText->text = Format(ToLocalizedString("cage_mileage_desc_001"), NumberText(Pets::MileageTarget(), "N0"),
                            points(1), points(2), points(3));
    // Without a PlayerDataManager instance only the description is filled in.
    if (PlayerDataManager::Instance) UpdateView();
}

float PetSummonUI::Current() const { return float(PlayerDataManager::GetPetMilage()); }

float PetSummonUI::Target() const { return float(Pets::MileageTarget()); }

bool PetSummonUI::IsRewardable() const { return Pets::CanClaimMileage(); }

void PetSummonUI::ProcessReward() {
    // Set before the claim, so that it already holds while ClaimMileage runs. A refused claim
    // clears it again; after a successful one it stays set.
    CellReward::fxGradeChangeLock = true;
    if (Pets::ClaimMileage()) ZTSound::PlaySingleSound("sfx_item_spawn");
    else CellReward::fxGradeChangeLock = false;
}
