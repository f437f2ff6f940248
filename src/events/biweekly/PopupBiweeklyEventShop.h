// The shop tab of the biweekly event.
#pragma once

#include "events/model/BiweeklyShop.h"
#include "events/shared/EventHub.h"

// Declares the shop page and its cell. The page keeps the bound cells in shown so that its timer
// can reach them, and each cell keeps a copy of its entry, from which it works out its button and
// remaining time.
class CellReward;
class VipTag;

class PopupBiweeklyEventShopItemCell : public Component {
public:
    void Initialize(const BiweeklyShop::Entry& shown);
    void UpdateLeftTime();  // each second

private:
    void Created() override;
    void InitializeButtonUI();
    void OnClickPurchase();

    Text *textName{}, *textBuyLimit{}, *textSale{}, *txtPrice{}, *textTimer{};
    CellReward* cellReward{};
    VipTag* vipTag{};
    Node* iconSale{};
    Button *buttonAd{}, *buttonOffTimer{}, *buttonIAP{};
    SCENE(Component, textName, textBuyLimit, textSale, txtPrice, textTimer, cellReward, vipTag, iconSale, buttonAd,
          buttonOffTimer, buttonIAP)

    BiweeklyShop::Entry entry;
    // The state at the last InitializeButtonUI. UpdateLeftTime compares with it to notice a
    // change.
    BiweeklyShop::eCellState cellState = BiweeklyShop::eCellState::None;
};

class PopupBiweeklyEventShop : public EventPage {
public:
    void Initialize() override;

private:
    void Created() override;
    void UpdateLeftTime();

    PopupBiweeklyEventShopItemCell* product{};
    SCENE(EventPage, product)

    std::vector<PopupBiweeklyEventShopItemCell*> shown;
};
