// What the player does counts for the quests, and brings points for the passes of the running events. The season pass
// has other rules: `Utils::AddSeasonPoint`.
#pragma once

#include <cstdint>

#include "events/model/PassPointSpecs.h"

using Deed = SeasonEventPassPointType;

namespace Deeds {

void Count(Deed deed, int32_t times = 1);  // called where it is done

}  // namespace Deeds
