// What the festival's coins buy: its costumes, and a few currencies up to a limit for each event.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/player/RewardData.h"

struct SeasonEventExchangeSpecData;
struct SkinSpecData;

// The pages of the exchange; the first four are the weapon classes.
ENUM(ExchangeType, None, sword, bow, dagger, staff, currency)

namespace SeasonExchange {

using Offer = SeasonEventExchangeSpecData;

// ---- What the running event offers
std::vector<ExchangeType> Pages();  // the classes that have a costume, then the currencies
std::vector<const Offer*> GetExchangeSkinList(ExchangeType weapon, int32_t part);
std::vector<const Offer*> GetExchangeNotSkinList();
const SkinSpecData* CostumeOf(const Offer& offer);  // null: the table has none
RewardData CurrencyOf(const Offer& offer);
bool CanAfford(const Offer& offer);
bool IsOwned(const Offer& costume);
int32_t PurchasesLeft(const Offer& currency);

// ---- Buying. A refusal says why and takes nothing.
enum class From { Cell, Detail };  // the detail panel asks for neither network nor level, and shows no reward
bool BuyCostume(const Offer& offer, From from);
bool BuyCurrency(const Offer& offer);
bool BuyUnlimited(const Offer& offer);  // the heroic festival's cards count nothing

}  // namespace SeasonExchange
