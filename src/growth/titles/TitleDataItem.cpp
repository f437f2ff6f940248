#include "growth/titles/TitleDataItem.h"

#include "data/Localize.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "growth/model/TitleRecords.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(TitleDataItem)

void TitleDataItem::SetTitleDataRestrictSize(std::shared_ptr<TitleData> title, double width) {
    CurrentTitleData = std::move(title);
    if (!CurrentTitleData) return;
    iconImage->sprite = GameResourceManager::GetTitleIconSprite(CurrentTitleData->Id());
    iconImage->node->SetSize({width, width});
}

void TitleDataItem::UpdateView() {
    iconImage->node->SetActive(CurrentTitleData != nullptr);
    if (nameText) Localize(nameText.Get(), [title = CurrentTitleData] { return title ? title->Name() : ""; });
}
