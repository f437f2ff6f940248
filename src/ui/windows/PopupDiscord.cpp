/*
 * Writes the size of the gift each time the window opens. A click while the gift is unpaid leads
 * to the community, pays the gift and hides the reward in the settings; every click ends by
 * closing the window.
 */
#include "ui/windows/PopupDiscord.h"

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "settings/PopupSettings.h"
#include "settings/model/Community.h"

COMPONENT(PopupDiscord)

void PopupDiscord::Created() {
    join->onClick += [this] { OnClick(); };
}

void PopupDiscord::OnOpened() {
    PopupModel::OnOpened();
    txtDiscordgemCnt->text = NumberText(Community::GiftGems(), ",");
}

void PopupDiscord::OnClick() {
    if (!Community::IsGiftPaid()) {
        Utils::GoDiscord();
        Community::PayGift();
        PopupSettings::HideDiscordReward();
    }
    Close();
}
