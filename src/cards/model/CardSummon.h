// Summoning cards for keys, and the bonus that it earns.
#pragma once

#include <vector>

#include "cards/model/CardOptions.h"

namespace Cards {

inline constexpr int kStarGroup = 1;  // the odds of the stars, for all keys alike

int GetSummonCount(int summonType);       // 1, 5 and 20 cards for the types 0, 1 and 2
int GetRandomMonsterCardType(int grade);  // 0: the grade has no cards
uint64_t SummonCost(const MonsterCardPack& pack, int summonType);

// Draws, pays, grants and saves. Answers the cards, for showing; none when the keys do not suffice, which it says.
std::vector<RewardData> SummonMonsterCard(const MonsterCardPack& pack, int summonType);

// ---- Mileage. Its last level can be earned again and again.
int GetMaxLevel();
std::vector<MonsterCardMilageReward> MileageRewardsOf(int level);  // one of them is drawn
int MileageTarget();                                               // 0: there is nothing to earn
bool CanClaimMileage();
bool ClaimMileage();  // and shows the reward

}  // namespace Cards
