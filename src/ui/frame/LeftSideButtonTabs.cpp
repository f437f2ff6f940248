#include "ui/frame/LeftSideButtonTabs.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/ProgressionRecords.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/windows/SafeMode.h"

COMPONENT(LeftSideButtonTabs)

void LeftSideButtonTabs::Created() {
    ins = this;
    PopupManager::OnOpeningByType.Add(this, Hide);
    buttonClose->onClick += Hide;
    buttonQuest->onClick += OnClickQuest;
    buttonDailyReward->onClick += [] { PopupManager::Open(PopupType::PopupDailyReward); };
    buttonPosts->onClick += [] { PopupManager::Open(PopupType::PopupInbox); };
    buttonSettings->onClick += [] { PopupManager::Open(PopupType::Settings); };
    buttonSafeMode->onClick += [] {
        Hide();
        SafeMode::OnSafeModeTouch(true);
    };
}

bool LeftSideButtonTabs::IsShown() { return ins && ins->bgRect->Active(); }

void LeftSideButtonTabs::Hide() {
    if (ins) ins->bgRect->SetActive(false);
}

void LeftSideButtonTabs::ShowEntries(Entries shown) {
    if (!ins) return;
    ins->buttonDailyReward->node->SetActive(shown.dailyReward);
    ins->buttonQuest->node->SetActive(shown.quest);
    ins->buttonPosts->node->SetActive(shown.posts);
}

void LeftSideButtonTabs::OnClickShow() {
    ZTSound::PlaySound("sfx_popup");
    UpdateQuestButtonState();
    bgRect->SetActive(true);
    double delay = 0;
    for (Button* button : {buttonSettings, buttonSafeMode, buttonPosts, buttonDailyReward, buttonQuest})
        PopIn(button->node, 0.1).Delay(delay += 0.05).Real();
}

void LeftSideButtonTabs::OnClickQuest() {
    if (PlayerDataManager::GetOption().questOpened) return PopupManager::Open(PopupType::Quest);
    GameUIManager::ShowAlert("quest_locked");
    Hide();  // the menu covers the mission bar
    if (MissionUI* mission = GameUIManager::GetMissionUI()) mission->ShowNudge();
}

void LeftSideButtonTabs::UpdateQuestButtonState() {
    const bool opened = PlayerDataManager::GetOption().questOpened;
    questImage->look = opened ? Look::Normal : Look::Grey;
    questRectOnActivated->SetActive(opened);
    questRectOnDeactivated->SetActive(!opened);

    const int32_t done = std::max(PlayerDataManager::GetCurrentMission().step - 1, 0);
    const int32_t all = SpecDataManager::LastMissionStep();
    questProgressText->text = Format("{0:D2}/{1:D2}", done, all);
    questProgress->scale.x = done < all ? double(done) / all : 1;
}
