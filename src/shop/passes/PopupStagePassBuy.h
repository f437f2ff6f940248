// Sells the paid track of the stage pass, and counts its last offer down.
#pragma once

#include "ui/stack/PopupModel.h"

class HeroPreview;
class RewardStrip;
class VipTag;

// One of the products.
class PopupStagePassDetail : public Component {
public:
    void UpdateView();

private:
    void Created() override;
    void ShowCostumes();
    void OnClickBuyPremium();

    std::string pid;
    Button* buttonBuy{};
    Text *txtName{}, *txtPrice{}, *txtGems{};
    VipTag* vipTag{};
    Optional<HeroPreview> figure;  // of the product with the costumes
    OptionalList<Text> txtStats;   // one for each of those
    SCENE(Component, pid, buttonBuy, txtName, txtPrice, txtGems, vipTag, figure, txtStats)
};

class PopupStagePassBuy : public PopupModel {
private:
    void OnOpened() override;
    void CountOfferDown();

    Node *normalRoot{}, *offerRoot{};
    Text* offerRemainedTimeText{};
    RewardStrip* rewards{};
    std::vector<PopupStagePassDetail*> details;
    SCENE(PopupModel, normalRoot, offerRoot, offerRemainedTimeText, rewards, details)
};
