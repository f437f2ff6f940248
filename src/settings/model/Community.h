// The link to the community, and the gift for the first visit.
#pragma once

#include <cstdint>

namespace Community {

int32_t UnlockLevel();
bool IsLocked();
int32_t GiftGems();
bool IsGiftPaid();
void PayGift();  // once

}  // namespace Community
