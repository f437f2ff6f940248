// The smithy: for each kind of equipment its three SSS pieces, and the ladder of bonuses that their levels release.
#pragma once

#include "equipment/model/Smithy.h"
#include "ui/stack/PopupModel.h"

class CommonButton;
class CurrencyBox;
class EquipmentItemSlot;
class EquipmentKindTabs;
class PopInPanel;

// One step of a ladder.
class CellTranscendenceSmithy : public Component {
public:
    void SetData(const SmithyData& step, int sumLevel);
    void ShowOpenEffect();
    int StepId() const { return stepId; }

private:
    void Hidden() override { effect->SetActive(false); }

    Panel* back{};
    Text *levelText{}, *statText{};
    Slider* reach{};
    Node *released{}, *notReleased{}, *notReached{}, *effect{};
    SCENE(Component, back, levelText, statText, reach, released, notReleased, notReached, effect)

    int stepId = 0;
};

class PopupTranscendenceSmithy : public PopupModel {
    void Created() override;
    void OnOpened() override;

    void UpdateData();
    void UpdateSlot(const Equipment::SmithyLadder& ladder);
    void UpdateRelease(const Equipment::SmithyLadder& ladder);
    void OnClickRelease();

    EquipmentKindTabs* kindTabs{};
    std::vector<EquipmentItemSlot*> pieceSlots;
    CellTranscendenceSmithy* stepCell{};
    Text* sumLevelText{};
    Text* countedText{};  // why not all pieces are there
    CurrencyBox* cost{};
    Node* emblem{};  // stands there while there is no price
    CommonButton* releaseButton{};
    Node* allReleased{};
    Button* infoButton{};
    PopInPanel* info{};
    SCENE(PopupModel, kindTabs, pieceSlots, stepCell, sumLevelText, countedText, cost, emblem, releaseButton,
          allReleased, infoButton, info)

    std::vector<CellTranscendenceSmithy*> cells;  // those in use
};
