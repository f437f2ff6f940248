#include "ui/windows/PopupDiscord.h"

#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "settings/PopupSettings.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/frame/GameUIManager.h"

COMPONENT(PopupDiscord)

static int32_t GiftGems() { return SpecDataManager::GetOptionValue("DISCORD_REWARD_CNT"); }

static void PayFirstVisit() {
    PlayerDataManager::AddGem(uint64_t(GiftGems()), "popup_settings", "discord");
    PlayerDataManager::GetPlayerData().discordCheck = 1;
    PopupSettings::HideDiscordReward();
    GameUIManager::ShowReward(eRewardPopupType::Master, ToLocalizedString("ui_settings_discord_reward_1"), "",
                              {{eItemType::Jewel, GiftGems()}});
    ActionArcadeSystem::ForceSaveUserData();
}

void PopupDiscord::Created() {
    join->onClick += [this] { OnClick(); };
}

void PopupDiscord::OnOpened() {
    PopupModel::OnOpened();
    txtDiscordgemCnt->text = NumberText(GiftGems());
}

void PopupDiscord::OnClick() {
    if (!PlayerDataManager::GetPlayerData().discordCheck) {
        Utils::GoDiscord();
        PayFirstVisit();
    }
    Close();
}
