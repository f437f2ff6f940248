// Sells the pieces that the player picks, one by one or a whole grade at once.
#pragma once

#include "equipment/model/Bag.h"
#include "ui/stack/PopupModel.h"

class CommonButton;
class EquipmentInventoryModel;

class PopupSellEquipments : public PopupModel {
public:
    static void OpenFor(Equipment::Filter filter);

private:
    void Created() override;
    void OnOpened() override;
    void UpdateView();
    void ClearChoice();

    void OnSlotClicked(const Equipment::Item& item);
    void OnClickSelectGradeGroup(int grade, Node& tick);
    void OnClickSell();

    Node* popupRect{};
    EquipmentInventoryModel* grid{};
    std::vector<Button*> gradeButtons;  // from C to SS
    std::vector<Node*> gradeTicks;      // each is shown while its grade is chosen
    Text *countText{}, *goldText{};
    CommonButton* sellButton{};
    SCENE(PopupModel, popupRect, grid, gradeButtons, gradeTicks, countText, goldText, sellButton)

    Equipment::Filter filter{eEquipType::Weapon};
    Equipment::Items chosen;  // in the order chosen
};
