/*
 * Shows one title in whichever of its parts the template provides. SetTitleData stores the title
 * and its badge, and UpdateView then works out the state and fills in the texts, so a caller needs
 * both calls in that order. The name, nickname and description texts are optional.
 */
#include "growth/titles/TitleDataItem.h"

#include "core/PlayerName.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "growth/model/TitleRecords.h"
#include "growth/model/TitleSystem.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(TitleDataItem)

void TitleDataItem::SetTitleData(std::shared_ptr<TitleData> title) {
    CurrentTitleData = std::move(title);
    // Without a title the old badge stays set, and UpdateState hides it.
    if (CurrentTitleData) iconImage->sprite = GameResourceManager::GetTitleIconSprite(CurrentTitleData->Id());
}

void TitleDataItem::SetTitleDataRestrictSize(std::shared_ptr<TitleData> title, double width) {
    SetTitleData(std::move(title));
    if (CurrentTitleData) iconImage->node->SetSize({width, width});
}

void TitleDataItem::UpdateState() {
    iconImage->node->SetActive(CurrentTitleData != nullptr);
    if (nameText) nameText->node->SetActive(CurrentTitleData != nullptr);
    // CurrentState keeps its former value here, so it means something only while there is a title.
    if (!CurrentTitleData) return;
    const int id = CurrentTitleData->Id();
    // Ownership is tested first; only an acquired title can come out as Equipped or Unlocked.
    if (!TitleSystem::IsAcquiredTitle(id)) CurrentState = eState::Locked;
    else CurrentState = TitleSystem::IsEquippedTitle(id) ? eState::Equipped : eState::Unlocked;
    iconImage->look = CurrentState == eState::Locked ? Look::Grey : Look::Normal;
}

void TitleDataItem::UpdateView() {
    UpdateState();
    // Stands before the check for a title, because the player's name is shown even without one.
    if (playerNicknameText) playerNicknameText->text = Utils::ShownName(PlayerDataManager::NickName);
    if (!CurrentTitleData) return;
    if (nameText) Localize(nameText.Get(), [title = CurrentTitleData] { return title->Name(); });
    const std::vector<std::string> lines = CurrentTitleData->StatDescriptions();
    // With 3 text slots and 2 lines, the third slot is hidden; lines beyond the last slot are not
    // shown.
    for (size_t i = 0; i < descTexts.size(); i++) {
        descTexts[i]->node->SetActive(i < lines.size());
        if (i < lines.size()) descTexts[i]->text = lines[i];
    }
}
