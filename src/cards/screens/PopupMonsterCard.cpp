/*
 * Switches between the three tabs of the card window and refreshes only the one in view. ViewIndex
 * holds the tab; a change of tab stores it and runs UpdateView, which first decides whether the
 * locked guide takes the place of the screens. A running summon blocks both closing and moving to
 * another tab.
 */
#include "cards/screens/PopupMonsterCard.h"

#include "cards/model/MonsterCardSystem.h"
#include "cards/screens/MonsterCardInventoryUI.h"
#include "cards/screens/MonsterCardSetUI.h"
#include "cards/summon/MonsterCardSummonUI.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "progression/tutorial/TutorialManager.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupMonsterCard)

using Player = PlayerDataManager;

void PopupMonsterCard::Created() {
    selectGroup->IsLocked = [this](int tab) { return tab != ViewIndex && MonsterCardSummonUI::Animating(); };
    selectGroup->OnEventChangeIndex += [this] {
        ViewIndex = selectGroup->CurrentSelectedTabIndex;
        UpdateView();
    };
    guideInfoButton->onClick += [this] { OpenGuide(); };
    MonsterCardSummonUI::SelectedSummonTabIndex = 1;
}

void PopupMonsterCard::OnOpened() {
    PopupModel::OnOpened();
    // ViewIndex is not reset on closing, so the window returns to the tab last used.
    selectGroup->ForceMove(ViewIndex);
}

bool PopupMonsterCard::MayClose() const { return !MonsterCardSummonUI::Animating(); }

void PopupMonsterCard::OnClosed() {
    ShowAll(selectGroup->panels, false);
    PopupModel::OnClosed();
    Player::saveCalled = true;
}

void PopupMonsterCard::UpdateView() {
    // Help opened on one tab must not stay over the next.
    for (PopInPanel* guide : guides) guide->Close();
    if (ShowGuideWhileLocked()) return;
    // The inventory gets the current preset even when another tab is in view.
    monsterCardInventoryUI->SetTargetPresetId(Player::GetCurrentMonsterCardPresetId());
    if (ViewIndex == kSummon) monsterCardSummonUI->UpdateView();
    else if (ViewIndex == kInventory) monsterCardInventoryUI->UpdateView();
    else monsterCardSetUI->UpdateElements();
    guideInfoButton->node->SetActive(ViewIndex != kSummon);  // which has its own, since the shop shows it too
}

bool PopupMonsterCard::ShowGuideWhileLocked() {
    // Both conditions count: while canStartDialogue is false, the screens show even if the cards
    // are not opened yet.
    const bool locked = !Player::GetOption().monsterCardOpened && TutorialManager::canStartDialogue;
    guideUI->SetActive(locked);
    screens->SetActive(!locked);
    textCondition->text =
        Format(ToLocalizedString("popup_monstercard_guide_condition_text"), MonsterCardSystem::FirstRewardStage());
    return locked;
}

void PopupMonsterCard::OpenGuide() {
    // Tabs count from 1 and guides from 0: the inventory (2) takes guides[0], the sets (3)
    // guides[1].
    if (TutorialManager::canStartDialogue) guides.at(size_t(ViewIndex - kInventory))->Open();
}
