/*
 * Pays out the bonus piece for collected points: CanClaimMileage compares the points with the
 * target, DrawGrade and DrawPiece choose the reward, and ClaimMileage settles it. The draw comes
 * before any change to the player's data, so an early exit costs nothing. The claim counter feeds
 * back into DrawGrade, which treats a count of 0 as the first claim.
 */
#include "equipment/model/Mileage.h"

#include "analytics/AppEventButton.h"
#include "data/GameHost.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "equipment/model/EquipmentSpecs.h"
#include "rules/Rewards.h"

namespace Equipment {
namespace {

using Player = PlayerDataManager;

int DrawGrade() {
    constexpr int kGradeS = 4, kGradeSS = 5;
    const int ss = SpecDataManager::GetOptionValue("EQ_MILAGE_SS_PROB");
    const int s = SpecDataManager::GetOptionValue("EQ_MILAGE_S_PROB");
    const bool isFirst = Player::GetGamePlayData().equipmentMileageRewardedCount == 0;
    // The conditional binds last, so isFirst overrides the draw. Otherwise the two options act as
    // weights: with ss 3 and s 7, draws of 0 to 2 give SS.
    return Random::Below(0, ss + s) < ss || isFirst ? kGradeSS : kGradeS;
}

const EquipmentSpecData* DrawPiece(int grade) {
    std::vector<const EquipmentSpecData*> rows;
    for (const EquipmentSpecData& row : SpecDataManager::GetEquipmentSpecDatas())
        if (row.grade == grade) rows.push_back(&row);
    return rows.empty() ? nullptr : Random::Pick(rows);
}

}  // namespace

int MileageTarget() { return SpecDataManager::GetOptionValue("EQ_MILAGE_MAX_POINT"); }

// A target of 0 or less turns claiming off; without that check it would be met with no points at
// all.
bool CanClaimMileage() { return MileageTarget() > 0 && Player::GetEquipmentMilage() >= MileageTarget(); }

std::vector<RewardData> ClaimMileage() {
    if (!CanClaimMileage()) return {};
    const EquipmentSpecData* piece = DrawPiece(DrawGrade());
    if (!piece) return {};

    // Only the target is taken off, so a surplus stays: with a target of 100, 130 points leave 30.
    Player::SubEquipmentMilage(MileageTarget());
    const auto rewards =
        Utils::RewardPayments(RewardData(eItemType::Eq, -1, piece->group, piece->grade), "EquipmentSummonUI", "Shop");
    Player::GetGamePlayData().equipmentMileageRewardedCount++;
    Player::GetGamePlayData().equipmentMileageRewardedCountNew++;
    GameHost::ForceSaveUserData();
    AppEventDataContainer::LogButtonInteractionDetail("mileage_equipmnet", "shop", "");
    return rewards;
}

}  // namespace Equipment
