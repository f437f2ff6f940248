// The expeditions' view of the pets' window: the template pets/QuestTab.
#pragma once

#include "engine/canvas/Widgets.h"
#include "pets/model/PetQuestSystem.h"

// Binds the scene's widgets for the expedition window and keeps a list of its own of the
// expeditions shown. The entries of that list share ownership with the player's data, so an
// expedition can have been claimed and dropped there while this window still points to it;
// PetQuestSystem::IsHeld tells the two cases apart.
class PetQuestDetail;
class PopInPanel;

class PetQuestUI : public Component {
public:
    void UpdateView();

    void Created() override;

private:
    void Tick();
    void ShowProgress();
    void Bind(Node& cell, int index);

    Text *textLevel{}, *textItemCount{}, *resetAfter{}, *listTitle{};
    RecyclingList* questList{};
    Node *overview{}, *emptyAlert{};
    Button *petQuestInfoButton{}, *petQuestLevelInfoButton{}, *buttonAllStart{}, *buttonAllClaim{};
    PopInPanel *helpPanel{}, *levelPanel{};
    PetQuestDetail* petQuestDetail{};
    SCENE(Component, textLevel, textItemCount, resetAfter, listTitle, questList, overview, emptyAlert,
          petQuestInfoButton, petQuestLevelInfoButton, buttonAllStart, buttonAllClaim, helpPanel, levelPanel,
          petQuestDetail)

    std::vector<PetQuestSystem::Quest> _petQuests;  // in the order of the last refresh
};
