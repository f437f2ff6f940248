/*
 * Decides when the community link opens and pays its gift, with level and amount taken from the
 * spec data.
 */
#include "settings/model/Community.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

int32_t Community::UnlockLevel() { return SpecDataManager::GetOptionValue("DISCORD_LEVEL"); }
// Reaching the level is enough: with an unlock level of 10, level 10 is open.
bool Community::IsLocked() { return PlayerDataManager::GetLevel() < UnlockLevel(); }
int32_t Community::GiftGems() { return SpecDataManager::GetOptionValue("DISCORD_REWARD_CNT"); }
bool Community::IsGiftPaid() { return PlayerDataManager::GetPlayerData().discordCheck; }

void Community::PayGift() {
    if (IsGiftPaid()) return;
    PlayerDataManager::AddGem(uint64_t(GiftGems()), "popup_settings", "discord");
    // Set before the forced save, so that gems and mark are stored together.
    PlayerDataManager::GetPlayerData().discordCheck = 1;
    Announce::Reward(eRewardPopupType::Master, ToLocalizedString("ui_settings_discord_reward_1"), "",
                     {{eItemType::Jewel, GiftGems()}});
    GameHost::ForceSaveUserData();
}
