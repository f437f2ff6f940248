// What the rest of the game tells the season event, and asks of it.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Notice.h"

class SeasonEventSystem {
public:
    static void FollowSchedule();  // each second, so that nothing is earned for an event that is over
    static void CheckNoti();       // all its red dots
    static uint64_t UnlockStage();
    static bool IsUnlocked();  // the player has reached that stage
    static bool IsPassNoti();
    static bool IsNotOpenedEventSkin(int32_t skinId);      // the event that offers it has yet to begin
    static std::string GetThemeKey(std::string_view key);  // of the text that stands in for it in this event

    // Raised by `Deeds::Count`, with the amount to add.
    inline static Notice<int32_t> OnNormalMonsterKillCountAdded, OnBossMonsterKillCountAdded, OnDungeonClearCountAdded,
        OnDungeonEnterCountAdded, OnReturnCountAdded, OnRushCountAdded, OnPurificationCountAdded, OnReinforceValueAdded;
    // The other kinds of quest, which nothing counts.
    inline static Notice<int32_t> OnEquipmentAcquisitionCountAdded, OnDailyQuestCompleteCountAdded,
        OnWeeklyQuestCompleteCountAdded, OnStageClearCountAdded;

    inline static Notice<> OnEventChanged;  // one may have begun or ended
    inline static Notice<> OnAlertDue;      // this event has not been announced yet
};

// Where the reports say that coins came from or went.
namespace SeasonEventCoinCategoryWhere {
inline constexpr const char *BOARD_GAME = "BOARD_GAME", *EXCHANGE = "EXCHANGE";
}
