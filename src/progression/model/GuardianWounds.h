// A guardian whom the hero has hurt but not felled keeps his wounds, so whoever comes back often enough gets past him.
// Before the first rebirth he recovers: there the guide teaches that a defeat asks for training.
#pragma once

#include <cstdint>

struct WaveRewardSpecData;

namespace GuardianWounds {

// The health that he lacks as he enters. After a change of the tables it may be more than he has.
int64_t Of(const WaveRewardSpecData& guardian);
void Keep(const WaveRewardSpecData& guardian, int64_t healthLost);

}  // namespace GuardianWounds
