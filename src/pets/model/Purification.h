// A held cage is purified in one of two slots, on the game's clock, and then opened. Slots count from 1.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "pets/model/PetRecords.h"

namespace Purification {

using Cage = std::shared_ptr<PetBoxItem>;
inline constexpr int kSlots = 2;

inline Notice<> OnChanged;  // a purification began or was shortened, or a slot was bought

std::vector<Cage> HeldCages();  // those outside the slots, the finest first

bool IsLocked(int slot);
uint64_t SlotPrice();  // gems; 0: not for sale
bool BuySlot();

bool StartPurifty(PetBoxItem& cage);       // in the first free slot; false: there is none
float Proportion(const PetBoxItem& cage);  // the share that is done

bool CanWatchAd(const PetBoxItem& cage);
void AccleratePurify(PetBoxItem& cage);  // an advertisement was watched for it

uint64_t GetPrice(const PetBoxItem& cage);  // gems that finish it now; 0: not for sale
bool ImmediatePurify(PetBoxItem& cage);     // pays that price

// For developers: nothing is paid, and a cage that is still held takes a free slot first.
void AccelerateFree(PetBoxItem& cage);
void FinishFree(PetBoxItem& cage);

bool Open(Cage cage);  // grants its pets and shows them; false: it is not ready

}  // namespace Purification
