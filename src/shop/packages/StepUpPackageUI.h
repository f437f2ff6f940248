// The step-up package in the shop: a tab for each step, with its rewards and its price. The template shop/StepUp.
#pragma once

#include <vector>

#include "data/player/RewardData.h"
#include "shop/screens/CellProduct.h"

class CellReward;
class SelectGroup;

// One reward of a step. Where that has alternatives, the player pages through them.
class StepUpPackageElement : public Component {
public:
    void SetRewards(std::vector<RewardData> alternatives, bool isBonus);  // none: it hides
    bool Selected() const { return rewards.size() > 1; }
    int32_t Page() const { return page; }

private:
    void Created() override;
    void Turn(int32_t pages);

    CellReward* cell{};
    Node* bonusTag{};
    Button *buttonLeft{}, *buttonRight{};
    SCENE(Component, cell, bonusTag, buttonLeft, buttonRight)

    std::vector<RewardData> rewards;
    int32_t page = 0;
};

class StepUpPackageUI : public CellProduct {
public:
    void UpdateView();
    void PriceSettings() override;

private:
    void Created() override;
    void Shown() override;
    bool SavePage();
    int32_t Step() const;  // of the chosen tab

    Text* txtPriceBeforeDiscount{};
    std::vector<StepUpPackageElement*> slots;
    SelectGroup* steps{};
    std::vector<Node*> checkIcons, labels;  // of the tabs
    Group* buyLook{};
    Node* goPurchased{};
    SCENE(CellProduct, txtPriceBeforeDiscount, slots, steps, checkIcons, labels, buyLook, goPurchased)
};
