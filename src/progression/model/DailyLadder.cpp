/*
 * Hands out the rungs of the daily reward in order, one for each successful Collect. The number of
 * rungs collected, kept in the player's saved data, is also the index of the next row in the spec
 * table. IsDue gates Collect, which pays, renews the wait, clears the red dot and then forces a
 * save.
 */
#include "progression/model/DailyLadder.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentSpecs.h"
#include "pets/model/PetSpecs.h"
#include "rules/Rewards.h"

static DailyReward& Saved() { return PlayerDataManager::GetPlayerData().dailyReward; }

int32_t DailyLadder::Collected() { return Saved()._rewardStep; }

bool DailyLadder::IsOffered() {
    return Collected() < kRungs &&
           PlayerDataManager::GetLevel() >= SpecDataManager::GetOptionValue("DAILY_REWARD_UNLOCK_LEVEL");
}

// RewardOf is asked too, so a missing or unreadable row is never due, and Collect can dereference
// its result unchecked.
bool DailyLadder::IsDue() { return Collected() < kRungs && Saved().IsReward() && RewardOf(Collected()); }

std::optional<RewardData> DailyLadder::RewardOf(int32_t rung) {
    const auto& rows = SpecDataManager::GetDailyRewardSpecDataArray();
    // A negative rung becomes a huge size_t and ends here too.
    if (size_t(rung) >= rows.size()) return {};
    const DailyRewardSpecData& row = rows[size_t(rung)];
    const eItemType type = Utils::GetStringToItemType(row.item_1);
    if (type == eItemType::None) return {};
    if (type == eItemType::Cage) {
        const int32_t id = Utils::GetCageID(row.item_1);
        const CageSpecData* cage = SpecDataManager::GetCageSpec(id);
        return {{type, row.item_cnt_1, id, cage ? cage->grade : 0}};
    }
    if (type != eItemType::Eq) return {{type, row.item_cnt_1}};
    // For equipment the count column holds the id of a piece, whose group and grade make the
    // reward.
    const EquipmentSpecData* piece = SpecDataManager::GetEquipmentSpecData(row.item_cnt_1);
    if (!piece) return {};
    return {{type, 0, piece->group, piece->grade}};
}

bool DailyLadder::Collect() {
    if (!IsDue()) return false;
    RewardData reward = *RewardOf(Collected());
    const auto granted = Utils::RewardPayments(reward, "DailyReward", "DailyReward");
    Saved().RenewalEndTime();
    RefreshRedDot(false);
    GameHost::ForceSaveUserData();
    if (reward.itemType != eItemType::VipPoint)
        Announce::Reward(eRewardPopupType::Master, ToLocalizedString("temp8"), "", granted);
    return true;
}

void DailyLadder::RefreshRedDot(bool inWaveStage) {
    GameHost::SetNotification("MainMenu/DailyReward", inWaveStage && IsOffered() && IsDue());
}
