// The ranking by best stage. For its first days an account is a newcomer, and gets a post for its place at the end of
// each; after them it stands in the global ranking, which pays nothing. An account's days count from its creation.
#pragma once

#include "server/Accounts.h"

namespace RankingService {
// Pays the days that have ended. Nothing runs between calls, so this comes before each call of the player.
void CloseEndedDays(const Accounts& accounts, Account& player, double now);
RankingDataContainer ViewOf(const Accounts& accounts, const Account& player, double now);
}  // namespace RankingService
