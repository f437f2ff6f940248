// The pets that come out of cages.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/player/RewardData.h"

struct CageSpecData;

namespace Utils {

std::vector<RewardData> RollCage(const CageSpecData& cage);  // only draws: nothing is granted or counted

// Opens a cage for each entry, whose `itemIdx` is its id: grants the pets and shows them. The caller offers the
// biweekly pass its points, and saves.
void PetBoxOpen(const std::string& at, const std::string& at_detail, const std::vector<RewardData>& rewardDatas,
                std::function<void()> closeCallBack);

// Counted as opened, but the pets are not granted.
std::vector<RewardData> PetBoxOpenResultPets(int32_t cageId, int32_t count);

}  // namespace Utils
