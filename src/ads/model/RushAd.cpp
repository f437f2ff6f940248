/*
 * Grants rushes for an advertisement and works out when the next may follow from the stored time
 * of the last one.
 */
#include "ads/model/RushAd.h"

#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/RushFormulas.h"

int32_t RushAd::RechargeCount() { return SpecDataManager::GetOptionValue("RUSH_AD_RECHARGE_COUNT"); }

DateTime RushAd::CoolDownEnd() {
    const DateTime last = Utils::DateOf(PlayerDataManager::GetPlayerData().rushAdTime);
    return last.AddSeconds(Utils::GetRushAdCoolTime());
}

// Does not test the cool-down itself: each call adds the rushes.
void RushAd::Recharge() {
    KZ::PlayerData& record = PlayerDataManager::GetPlayerData();
    record.rushCnt += RechargeCount();
    record.rushAdTime = Timer::TimeString();
    Utils::UpdateRushCool();
}
