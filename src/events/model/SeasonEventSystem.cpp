#include "events/model/SeasonEventSystem.h"

#include "core/Lists.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/SeasonEventPass.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonShop.h"
#include "events/model/SeasonSpecs.h"

void SeasonEventSystem::FollowSchedule() {
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    event.UpdateDateTime();
    const bool changes =
        event.IsValid() ? Timer::Time() > event.periodDate : SpecDataManager::GetCurSeasonEventSpecData() != nullptr;
    if (changes) event.CheckUpdateDynamicSeasonEvent();
    if (changes || event.IsPeriodTime()) CheckNoti();
}

void SeasonEventSystem::CheckNoti() {
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    if (!event.specData && SpecDataManager::GetCurSeasonEventSpecData()) event.CheckUpdateDynamicSeasonEvent();

    const bool runs = event.IsValid() && !event.IsPeriodTime();
    const bool game = runs && event.eventDice > 0, pass = runs && IsPassNoti();
    const bool package = runs && SeasonShop::IsAdReady();
    GameHost::SetNotification("SEASON_EVENT/EVENT_GAME", game);
    GameHost::SetNotification("SEASON_EVENT/EVENT_PASS", pass);
    GameHost::SetNotification("SEASON_EVENT/EVENT_PACKAGE", package);
    GameHost::SetNotification("SEASON_EVENT/EVENT_EXCHANGE", false);
    GameHost::SetNotification("SEASON_EVENT", game || pass || package);
}

bool SeasonEventSystem::IsPassNoti() {
    PlayerDataManager::GetDynamicSeasonEventPassData().rewardList();  // an older record may have none yet
    return SeasonEventPass().IsExistClaimAble();
}

bool SeasonEventSystem::IsNotOpenedEventSkin(int32_t skinId) {
    const int32_t offeredBy = SpecDataManager::GetLastSeasonEventIdBySkinId(skinId);
    if (offeredBy == 0) return false;
    const auto begun = SpecDataManager::GetBeforeSeasonEventSpecDataList();
    return !FindBy(begun, &SeasonEventSpecData::id, offeredBy);
}

std::string SeasonEventSystem::GetThemeKey(std::string_view key) {
    const auto* row = SpecDataManager::GetCurSeasonLocalizingSpecData(key);
    return row ? row->call_localizing : std::string(key);
}
