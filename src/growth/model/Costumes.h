// The costumes on offer: which are listed, what they cost, the challenges that lower the price, and the purchase.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/CurrencyType.h"

struct SkinSpecData;

namespace Utils {
uint64_t GetSkinQuestCnt(int32_t skinQuestIdx);  // how far the player is in this kind of challenge
uint64_t GetEqTotalLevel();                      // of all that is worn
}  // namespace Utils

namespace Costumes {

inline constexpr std::string_view kRedDot = "hero/skin";
int32_t UnlockLevel();  // of the hero

std::vector<const SkinSpecData*> Owned();  // in the order gained
int OwnedOfSet(int setId);
bool IsWorn(const SkinSpecData& skin);
// A line for one effect, with its number in `color`; empty without a key.
std::string EffectText(const std::string& key, float value, std::string_view color = "#fff3eb");

// ---- The list
std::vector<const SkinSpecData*> Known(int weaponType, int part);  // all but those of events yet to come
bool IsGradeShown(int grade);
std::vector<const SkinSpecData*> Listed(int weaponType, int part, int grade, bool ascending);  // grade 0: all
bool IsOfferedByEvent(const SkinSpecData& skin);                                               // the one that runs

// ---- Buying
bool IsForSale(const SkinSpecData& skin);  // else only an event gives it
CurrencyType CurrencyOf(const SkinSpecData& skin);
uint64_t SalePrice(const SkinSpecData& skin);
float QuestShare(const SkinSpecData& skin);  // of its challenge
bool IsDiscountEarned(const SkinSpecData& skin);
// And puts it on; a refusal says why. `discounted`: only at the discount. Once that is earned, nobody pays more.
bool Buy(const SkinSpecData& skin, bool discounted);

}  // namespace Costumes
