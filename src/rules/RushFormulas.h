// The two ways up the ladder without a fight: the rush with its refilling charges, and the head start of a rebirth.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Notice.h"

// What the HUD shows of the rush.
struct RushDisplay {
    int32_t count = 0;
    std::string countText;  // "2/5"
    Color countColor;
    std::string coolText;    // until the next charge; empty while all are there
    bool adOffered = false;  // an advertisement would bring a charge
};

namespace Utils {

int32_t GetRushCoolTime();  // seconds for one charge
int32_t GetRushMaxCnt();
int32_t GetRushStageCnt();  // stages of one rush
int32_t GetRushAdCoolTime();
bool IsRushAd();  // the advertisement's waiting time is over

void UpdateRushCool();  // every second: refills the charges, then tells the HUD
inline Notice<const RushDisplay&> OnUpdateRush;

uint64_t RebirthStartStage();

}  // namespace Utils
