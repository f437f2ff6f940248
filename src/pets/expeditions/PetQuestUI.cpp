/*
 * Runs the list of expeditions and switches between it and the window of a single one. UpdateView
 * fetches the quests again and rebuilds the list, while Tick only refreshes the cells that exist
 * and the totals. Both end in ShowProgress, which also brings the notifications up to date.
 */
#include "pets/expeditions/PetQuestUI.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "pets/expeditions/PetQuestDetail.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/Ticker.h"

COMPONENT(PetQuestUI)

using Player = PlayerDataManager;

static void OpenPanel(PopInPanel* panel) {
    panel->Open();
    ZTSound::PlaySound("sfx_popup");
}

void PetQuestUI::Created() {
    questList->count = [this] { return int(_petQuests.size()); };
    questList->bind = [this](Node& cell, int index) { Bind(cell, index); };
    petQuestInfoButton->onClick += [this] { OpenPanel(helpPanel); };
    petQuestLevelInfoButton->onClick += [this] { OpenPanel(levelPanel); };
    buttonAllClaim->onClick += [] { PetQuestSystem::ClaimAll(); };
    buttonAllStart->onClick += [this] {
        PetQuestSystem::StartAll();
        UpdateView();
    };
    petQuestDetail->OnClosed += [this] {
        // Undoes the hiding done when a cell is clicked.
        overview->SetActive(true);
        UpdateView();
    };
    PetQuestDataSet::OnUpdatePetQuestList.Add(this, [this] { UpdateView(); });
    TickWhileShown(resetAfter->node, [this] { Tick(); });
}

void PetQuestUI::UpdateView() {
    // The quest in the open window may be gone from the player's list by now, and then the window
    // has to go too.
    if (!PetQuestSystem::IsHeld(petQuestDetail->BindedData)) petQuestDetail->Close();
    // The list's count and bind read this member, so it must be fetched before Reload.
    _petQuests = PetQuestSystem::Listed();
    textLevel->text = NumberText(Player::GetPetQuestLevel());
    textItemCount->text = NumberText(PetQuestSystem::GetMaxPetQuestCount());
    emptyAlert->SetActive(_petQuests.empty());
    questList->Reload();
    ShowProgress();
}

void PetQuestUI::Tick() {
    // Renews the quests first, so that the text below already shows the time to the next reset.
    if (Player::IsPetQuestResetTimeOver()) Player::UpdatePetQuest();
    resetAfter->text = Player::GetTimeRemainedForPetQuestReset();
    for (const Node* cell : questList->Cells()) cell->Get<PetQuestUIElement>()->UpdateView();
    ShowProgress();
}

void PetQuestUI::ShowProgress() {
    // Counts the quests under way for the title, for instance 2 out of 5 listed.
    const auto away = std::ranges::count(_petQuests, PetQuest::State::InProgress, &PetQuest::QuestState);
    listTitle->text = Format(ToLocalizedString("pet_quest_item_in_progress"), away, _petQuests.size());
    buttonAllStart->node->SetActive(PetQuestSystem::AvailableExist());
    buttonAllClaim->node->SetActive(PetQuestSystem::CompletedExist());
    PetQuestSystem::UpdateNotifications();
}

void PetQuestUI::Bind(Node& cell, int index) {
    const PetQuestSystem::Quest quest = _petQuests.at(size_t(index));
    auto& element = *cell.Get<PetQuestUIElement>();
    element.SetData(quest);
    // Replaces the handler of the quest that the cell showed before. It holds the quest and not
    // the index, which could mean another quest once _petQuests has been fetched again.
    element.onClickItem.Set([this, quest] {
        overview->SetActive(false);
        petQuestDetail->Open(quest);
    });
}
