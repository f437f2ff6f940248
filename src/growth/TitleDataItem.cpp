/*
 * Shows a title as a square icon with an optional name.
 */
#include "growth/TitleDataItem.h"

#include "core/Localize.h"
#include "engine/Template.h"
#include "engine/Widgets.h"
#include "growth/TitleRecords.h"
#include "ui/GameResourceManager.h"

COMPONENT(TitleDataItem)

void TitleDataItem::SetTitleDataRestrictSize(std::shared_ptr<TitleData> title, double width) {
    CurrentTitleData = std::move(title);
    // A null title is stored as well, but sprite and size stay; UpdateView then hides the icon.
    if (!CurrentTitleData) return;
    iconImage->sprite = GameResourceManager::GetTitleIconSprite(CurrentTitleData->Id());
    iconImage->node->SetSize({width, width});
}

void TitleDataItem::UpdateView() {
    iconImage->node->SetActive(CurrentTitleData != nullptr);
    // The lambda holds its own share of the title, which keeps it alive.
    if (nameText) Localize(nameText.Get(), [title = CurrentTitleData] { return title ? title->Name() : ""; });
}
