// The season pass's rewards. Its steps are counted from 0, and the first is reached from the start: docs/passes.md.
#pragma once

#include "engine/base/Notice.h"
#include "rules/PassSteps.h"

namespace SeasonPassRules {

inline constexpr int32_t kGemsPerGain = 50;  // so many spent gems bring points once
inline constexpr int32_t kPointsOfPurchase = 1000;
inline Notice<> OnSeasonPassBuy;

void SeasonEndCheck();  // moves the record on to the running season

// ---- Progress
int32_t StepNeed(int32_t step);  // points to the next; the levels of the chest follow the last step
int32_t ChestMaxLevel();
bool IsChestFull();
bool IsPaid();

// ---- Rewards
PassCellState GetCellState(int32_t step, bool isFree);
std::vector<PassStep> Steps();      // without those that lack a paid reward
std::vector<RewardData> Summary();  // all of both tracks, like ones added up, the finest first

// Grants those that are claimable, and answers what to show. None: there are none.
std::optional<std::vector<RewardData>> Claim(std::vector<PassCell> cells);

}  // namespace SeasonPassRules
