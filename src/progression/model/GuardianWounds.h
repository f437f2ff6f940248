// A guardian whom the hero has hurt but not felled keeps his wounds, so whoever comes back often enough gets past him.
// Before the first rebirth he recovers: there the guide teaches that a defeat asks for training.
#pragma once

#include <cstdint>

struct WaveRewardSpecData;

namespace GuardianWounds {

int64_t Of(const WaveRewardSpecData& guardian);  // the health that he lacks as he enters
void Keep(const WaveRewardSpecData& guardian, int64_t healthLost);

}  // namespace GuardianWounds
