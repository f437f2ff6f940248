// What the player does brings points for the passes of the running events. `Deeds::Count` calls these for the deeds
// that it lists; any other is reported here, where it is done.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "events/model/BiweeklyRecords.h"
#include "events/model/PassPointSpecs.h"

namespace Utils {

void TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType rewardType, int32_t multiple);
void TryAddSeasonEventPassPoint(SeasonEventPassPointType curType, int32_t multiple);

// Bosses and monsters are paid so many at a time.
int32_t DeedsPerBiweeklyPayout(eBiweeklyEventPassPointRewardType source);
// The sources that the biweekly event's theme counts, each with the points of one payout.
std::vector<std::pair<eBiweeklyEventPassPointRewardType, int32_t>> BiweeklyPassPayouts();

}  // namespace Utils
