// The pass of either event: the way to the next step, the two tracks, and behind them the chest. The template
// events/PassView. An event's page hands it its rules and its look.
#pragma once

#include "events/model/EventPass.h"
#include "ui/rewards/PassBoard.h"

class CommonButton;
class PopInPanel;
class RewardStrip;
class VipTag;

struct PassLook {
    std::string name;  // of the pass, in the player's language
    Color nameColor;   // white: the style's
    Sprite point, chest, badge;
    double coinScale = 1;  // of an event's coin in the chest
};

class PassChest : public Component {
public:
    void Initialize(const EventPass& pass, const PassLook& look);

    CommonButton* buttonOpen{};
    ControlNotice<> OnChestLeftTimeExpired;

private:
    void ShowLeftTime(const PassRecord& record);

    PassMarker* marker{};
    Image *picture{}, *pointIcon{};
    CellReward* reward{};
    Slider* sliderPoints{};
    Text *description{}, *textPoints{}, *textLeftCount{}, *textLeftTime{};
    Node *stateOff{}, *stateOn{}, *stateMax{}, *rays{}, *today{};
    SCENE(Component, buttonOpen, marker, picture, pointIcon, reward, sliderPoints, description, textPoints,
          textLeftCount, textLeftTime, stateOff, stateOn, stateMax, rays, today)
};

// Sells the paid track; once that is bought it lists the benefits. The template events/PassBuy.
class PassBuyPanel : public Component {
public:
    static PassBuyPanel& Of(Node& window);  // built at its first use
    void Open(const EventPass& pass, const PassLook& look);
    void Close() { node->SetActive(false); }

    ControlNotice<> OnPurchaseBegins, OnBought;

private:
    void Created() override;
    void OnClickPurchase();

    Image *badge{}, *pointIcon{}, *chestIcon{};
    Text *title{}, *txtPoints{}, *txtPrice{}, *txtClaimTime{};
    RewardStrip* rewards{};
    VipTag* vipTag{};
    Button* buttonPurchase{};
    Node* goBought{};
    SCENE(Component, badge, pointIcon, chestIcon, title, txtPoints, txtPrice, txtClaimTime, rewards, vipTag,
          buttonPurchase, goBought)

    const EventPass* pass = nullptr;
};

struct PassSourceLine : Component {
    Text *label{}, *amount{};
    Image* icon{};
    SCENE(Component, label, amount, icon)
};

class PassView : public Component {
public:
    void Show(EventPass& rules, PassLook eventLook);  // the rules outlive the view
    void FocusNextGoal() { board->FocusNextGoal(); }

    ControlNotice<> OnRefreshed;  // also after each claim and the purchase: for red dots and counters
    PassBuyPanel& BuyPanel();     // it covers the whole window

private:
    void Created() override;

    void Refresh();
    void InitializeTopBar();
    void OnClickCell(const PassCell& cell);
    void OpenInfoPopup();

    PassBoard* board{};
    PassChest* chest{};
    Image *pointIcon{}, *chestStep{};
    Text *textCurStep{}, *textNextStep{}, *textCurPoint{};
    Slider* sliderCurPoint{};
    Node* boost{};
    PassSourceLine* sourceLine{};
    Button *buttonBuy{}, *buttonBenefit{}, *buttonAllClaim{}, *buttonInfo{};
    PopInPanel* info{};
    SCENE(Component, board, chest, pointIcon, chestStep, textCurStep, textNextStep, textCurPoint, sliderCurPoint, boost,
          sourceLine, buttonBuy, buttonBenefit, buttonAllClaim, buttonInfo, info)

    EventPass* pass = nullptr;
    PassLook look;
    std::vector<PassStep> steps;  // as shown
    Ref<PassBuyPanel> buyPanel;
};
