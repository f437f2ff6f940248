// The season pass's calendar, and what brings points for it. A season is a month of game time.
#pragma once

#include <cstdint>

#include "core/DateText.h"
#include "data/player/PassRecords.h"

namespace Utils {

int32_t NowSeason();  // 1 in the first month, less before it
DateTime SeasonEndTime();
void AddSeasonPoint(eSeasonQuestType type, int32_t questValue, int32_t dungeonType);
void BuySeasonPass();
void GrantSeasonPass();  // the same as a gift: no purchase is reported

}  // namespace Utils
