// The game of the biweekly event: each pick costs tickets and wins one of the board's prizes that are left.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/player/RewardData.h"
#include "engine/base/Notice.h"

namespace Billboard {

// From a pick until the board is drawn again or hidden. Meanwhile nothing may give the prize away, or pick again.
inline bool isPlaying = false;
inline bool isRollImadiatelyForTest = false;  // the roll is skipped; for this run only
inline Notice<> OnResetDone, OnGameCurrencyNeed;

int32_t Cost();
bool CheckNeedCurrency();
bool CheckNeedReset();
int32_t PrizesLeft();

// None: the cell or its row is missing. A prize that is picked at random stays what it first was.
std::optional<RewardData> PrizeOf(int32_t idx);

// A cell that is not won, by the prizes' weights; `includeIdx` counts although it is won. -1: there is none.
int32_t GetRandomIdx(int32_t exceptIdx, int32_t includeIdx);

struct Win {
    int32_t idx = 0;
    std::vector<RewardData> granted;
};
// Spends, grants and saves, and sets isPlaying; showing is up to the caller. None: a toast has said why not.
std::optional<Win> Pick();

bool IsResetFree();  // no prize is left; otherwise a new board costs an advertisement
// `grandType` and `grandId` as GrandRewards::Draw answers them.
void ResetBillboard(const std::string& grandType, int32_t grandId);

}  // namespace Billboard
