#include "ui/frame/UserProfileUI.h"

#include "core/NumberText.h"
#include "core/PlayerName.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "growth/model/TitleRecords.h"
#include "growth/model/TitleStatSystem.h"
#include "growth/titles/TitleDataItem.h"

COMPONENT(UserProfileUI)

void UserProfileUI::Created() {
    TitleStatSystem::OnEventUpdateTitleDatas.Add(this, [this] { UpdateView(); });
}

void UserProfileUI::UpdateView() {
    constexpr double kTitleIconWidth = 36;
    userNicknameText->text = Utils::ShownName(PlayerDataManager::NickName);
    userLevelText->text = NumberText(PlayerDataManager::GetLevel());
    userTitleDataItem->SetTitleDataRestrictSize(PlayerDataManager::GetTitleDataSet().GetEquippedTitleData(),
                                                kTitleIconWidth);
    userTitleDataItem->UpdateView();
}
