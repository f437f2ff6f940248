// The pets' window: cleansing, the team and expeditions.
#pragma once

#include "ui/stack/PopupModel.h"

class PetQuestUI;
class PetView;
class PurificationView;
class SelectGroup;

class PopupPet : public PopupModel {
public:
    // These are the tab numbers of selectGroup, which count from 1: the team is 2 and expeditions
    // are 3. Reordering the tabs means changing them here too.
    enum ViewNumber { kPurification = 1, kTeam, kExpeditions };

    // Refreshes only the view that ViewIndex names, so the index must be set first.
    void UpdateView();

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

    bool ShowGuideWhileLocked();  // false: the pets are open to the player
    // Touches only the icon; the tab itself is barred by the check given to selectGroup.
    void ShowExpeditionLock();

    SelectGroup* selectGroup{};
    PurificationView* spawningPool{};
    PetView* main{};
    PetQuestUI* petQuestUI{};
    Button* buttonCollections{};
    Node *popupRectRoot{}, *guideRoot{}, *iconPetQuestLocked{};
    Text* guidePopupText{};
    SCENE(PopupModel, selectGroup, spawningPool, main, petQuestUI, buttonCollections, popupRectRoot, guideRoot,
          iconPetQuestLocked, guidePopupText)

    int ViewIndex = kPurification;
};
