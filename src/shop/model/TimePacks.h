// What the two slots of the time packs show, and how a bought one is refilled. Their cycle is in ShopProduct.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "data/player/RewardData.h"

struct RewardLine;
struct ShopSpecData;

enum class ePetPackStage { Close, Open, TimePack };  // not yet on offer; on offer by itself; one of the time packs

namespace TimePacks {

inline constexpr int32_t kPetPack = 33;  // its row
ePetPackStage PetPackStage();

const ShopSpecData* InSlot(int slot);  // 1 or 2. Null: it is empty
bool IsBought(int32_t productId);      // the record marks it so until the next cycle: it shows, but is not for sale

// For gear and costumes a line's count is the grade, and the piece is that of the cycle.
RewardData EntryOf(const RewardLine& line);
// Draws the cycle's costume if the pack needs one. None: the pack has no costume to offer, and stays hidden.
std::optional<std::vector<RewardData>> Contents(const ShopSpecData& pack);

// Draws one that the player lacks, unless the cycle has its costume and `force` is false. False: none is left, or the
// one just drawn is above SS.
bool RandoCostume(int32_t grade, bool force);

int32_t GetRandomPack(int slot);  // 0: none fits beside the other slot's
void Refill(int32_t boughtId);    // each slot that holds it

void NoteSale(const ShopSpecData& product);  // with its grant, which may come without the window, at the next launch
void EndPetPackOffer();                      // from now on it is one of the time packs

}  // namespace TimePacks
