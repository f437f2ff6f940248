#include "ui/frame/UserProfileUI.h"

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "engine/Template.h"
#include "engine/Widgets.h"
#include "growth/TitleDataItem.h"
#include "growth/TitleRecords.h"
#include "growth/TitleStatSystem.h"

COMPONENT(UserProfileUI)

void UserProfileUI::Created() {
    TitleStatSystem::OnEventUpdateTitleDatas.Add(this, [this] { UpdateView(); });
}

void UserProfileUI::UpdateView() {
    constexpr double kTitleIconWidth = 36;
    userNicknameText->text = PlayerDataManager::NickName;
    userLevelText->text = NumberText(PlayerDataManager::GetLevel());
    userTitleDataItem->SetTitleDataRestrictSize(PlayerDataManager::GetTitleDataSet().GetEquippedTitleData(),
                                                kTitleIconWidth);
    userTitleDataItem->UpdateView();
}
