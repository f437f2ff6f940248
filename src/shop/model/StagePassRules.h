// Who is offered the stage pass, and its rewards. Its steps are counted from 1: docs/passes.md.
#pragma once

#include <array>

#include "core/DateText.h"
#include "engine/base/Notice.h"
#include "rules/PassSteps.h"

namespace StagePassRules {

inline constexpr std::array<int32_t, 3> kSuperPremiumSkins{4, 9, 14};
inline Notice<> OnEventClaim, OnPassPurchased;

bool CanShow();             // notes that the pass has been offered, once the best stage calls for it
void UpdateNotification();  // the red dot
int32_t NextFreeStage();    // of the first free reward that is not claimed; 0: there is none
bool IsPaid();

// ---- Rewards
PassCellState GetCellState(int32_t step, bool isFree);
std::vector<PassStep> Steps();

// Grants those that are claimable, and answers what to show. None: there are none.
std::optional<std::vector<RewardData>> Claim(std::vector<PassCell> cells);

// ---- The last offer, which begins when a player without the paid track claims the last free reward
bool IsOfferRunning();  // until it is bought or withdrawn, even past its end
DateTime OfferEnd();
void Withdraw();

}  // namespace StagePassRules
