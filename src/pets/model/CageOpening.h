// The pets that come out of cages.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/player/RewardData.h"

class PetBoxItem;
struct CageSpecData;
struct PetSpecData;

inline constexpr int kStarterCageId = 9999;  // always holds the first pet

namespace Utils {

const PetSpecData* DrawSpecies(int region);                  // 0: of any region. Null: the region has none
std::vector<RewardData> RollCage(const CageSpecData& cage);  // only draws: nothing is granted or counted

// Opens a cage for each entry, whose `itemIdx` is its id: grants the pets and shows them. The caller saves.
void PetBoxOpen(const std::string& at, const std::string& at_detail, const std::vector<RewardData>& rewardDatas,
                std::function<void()> closeCallBack);

// Counted as opened, but the pets are not granted.
std::vector<RewardData> PetBoxOpenResultPets(int32_t cageId, int32_t count);

// Grants its pets in place of the cage, shows them and saves. It brings no mileage.
void OpenPurifiedCage(const std::shared_ptr<PetBoxItem>& cage);

}  // namespace Utils
