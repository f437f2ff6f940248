/*
 * Switches between the three views of the pets' window, or shows a guide while pets are locked.
 * The select group drives it: a change of tab stores ViewIndex, and UpdateView then refreshes that
 * view alone. Reopening returns to the last view, except right after the pets' dialogue.
 */
#include "pets/screens/PopupPet.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Template.h"
#include "pets/cages/PurificationView.h"
#include "pets/expeditions/PetQuestUI.h"
#include "pets/screens/PetView.h"
#include "progression/model/TutorialProgress.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/TimingFormulas.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(PopupPet)

using Player = PlayerDataManager;

static std::string Explained(std::string_view key, int32_t needed) { return Format(ToLocalizedString(key), needed); }

void PopupPet::Created() {
    // Asked through a function, so the tab opens as soon as the option does, without building the
    // window again.
    selectGroup->IsLocked = [](int view) { return view == kExpeditions && !Player::GetOption().petQuestOpened(); };
    selectGroup->OnSelectLocked +=
        [](int) { Announce::Alert(Explained("alert_pet_quest_locked", Option::PetsForQuests()), false); };
    selectGroup->OnEventChangeIndex += [this] {
        ViewIndex = selectGroup->CurrentSelectedTabIndex;
        UpdateView();
    };
    buttonCollections->onClick += [] { PopupManager::Open(PopupType::PetCollections); };
    PetDataSet::OnUpdatePetBox.Add(this, [this] { ShowExpeditionLock(); });  // the pets of a cage may have opened them
}

void PopupPet::OnOpened() {
    PopupModel::OnOpened();
    if (ShowGuideWhileLocked()) return;
    // Must precede ForceMove, which takes the view from ViewIndex.
    if (!TutorialManager::canStartDialogue && TutorialProgress::lastStep == Dialogue::kPets) ViewIndex = kPurification;
    main->ShowAllRegions();
    selectGroup->ForceMove(ViewIndex);
}

void PopupPet::OnClosed() {
    PopupModel::OnClosed();
    // No view stays active behind the closed window; PetView, for one, ignores upgrade notices
    // while inactive.
    for (Node* view : selectGroup->panels) view->SetActive(false);
    Player::saveCalled = true;
}

void PopupPet::UpdateView() {
    if (ViewIndex == kPurification) spawningPool->UpdateView();
    else if (ViewIndex == kTeam) main->UpdateView(Player::GetSelectedPetPresetId());
    else petQuestUI->UpdateView();
    ShowExpeditionLock();
}

// The guide needs both conditions: with dialogues unable to start, the window opens normally even
// if pets are still locked.
bool PopupPet::ShowGuideWhileLocked() {
    const bool locked = !Player::GetOption().petOpened && TutorialManager::canStartDialogue;
    guideRoot->SetActive(locked);
    popupRectRoot->SetActive(!locked);
    guidePopupText->text = Explained("popup_pet_guide_condition_text", Utils::GetPetUnlockStage());
    return locked;
}

// Runs on every view update and whenever the cages change, so the icon follows the option while
// the window is open.
void PopupPet::ShowExpeditionLock() { iconPetQuestLocked->SetActive(!Player::GetOption().petQuestOpened()); }
