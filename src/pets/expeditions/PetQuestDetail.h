// One expedition, over the list: choosing its pets, watching them travel, shortening the way and claiming.
#pragma once

#include "pets/expeditions/PetQuestUIElement.h"
#include "ui/widgets/PopInPanel.h"

class CurrencyButton;
class PetSlot;

// The free pets that fit one place.
class PetSelectUI : public PopInPanel {
public:
    // Can be called again while open, which swaps the list. The second argument holds the uids of
    // all the places, with 0 for an empty one.
    void Open(PetCondition condition, const PetQuestSystem::Uids& selected);
    ControlNotice<int> onPetSelected;  // its uid

    void TemplateFilled() override;

private:
    RecyclingList* petList{};
    Node* noPets{};
    SCENE(PopInPanel, petList, noPets)

    std::vector<std::shared_ptr<Pet>> _pets;
};

// Its window is a PopInPanel on the same node. Close only passes the wish on to that panel; the
// clearing up hangs on the panel's onClosed.
class PetQuestDetail : public PetQuestView {
public:
    void Open(PetQuestSystem::Quest quest);
    void Close() { OwnPanel().Close(); }
    // Comes last in closing, when the quest is already unbound.
    ControlNotice<> OnClosed;

    void Created() override;
    void EveryFrame() override;

private:
    PopInPanel& OwnPanel() const { return *node->Get<PopInPanel>(); }
    void UpdateView();
    // Runs at each tick while shown, and does nothing without a quest.
    void UpdateTimers();
    void ShowSlots();
    void ShowTravellers();
    void MarkSlot(int index);  // -1: none

    void OnClickSelect(size_t index);
    void SetPet(size_t index, int uid);
    void OnClickAutoSelect();
    void OnClickStartQuest();
    void OnClickAdReward();
    void OnClickJewelReward();
    // Shared by ads and gems.
    void AfterShortening();
    void OnClickClaim();

    Text *expectedTime{}, *buttonAdRewardText{};
    Node* landscape{};
    // In the order of the pets sent, not of the places.
    std::vector<Image*> petImages;
    // Both go by the index of the place, as do the slots and their reset buttons.
    std::vector<Node*> places, arrows;
    std::vector<PetSlot*> petSlots;
    std::vector<Button*> petSlotResetButtons;
    Button *startQuestButton{}, *autoSelectButton{}, *buttonAdReward{}, *buttonClaim{};
    CurrencyButton* buttonJewelReward{};
    PetSelectUI* petSelectUI{};
    SCENE(PetQuestView, expectedTime, buttonAdRewardText, landscape, petImages, places, arrows, petSlots,
          petSlotResetButtons, startQuestButton, autoSelectButton, buttonAdReward, buttonClaim, buttonJewelReward,
          petSelectUI)

    PetQuestSystem::Uids uids;
    size_t choosing = 0;  // the place that the picker fills
    // Kept by UpdateTimers; EveryFrame moves the scenery only while it is true.
    bool travelling = false;
};
