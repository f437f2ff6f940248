// The shop's rows for the three passes.
#pragma once

#include "core/DateText.h"
#include "engine/canvas/Widgets.h"
#include "shop/screens/ShopSection.h"

class VipTag;

enum class EPassState { Buyable, AlreadyBuy, Hide };

class ShopPassRow : public Component {
public:
    // Only a row that can be bought shows its product, and takes a tap.
    void Show(EPassState state, std::string_view pid, std::function<void()> onTap);
    void CountDownTo(std::function<DateTime()> end);

    Image* picture{};

private:
    Button* button{};
    Node *goOn{}, *goCheck{}, *saleRoot{}, *timeRoot{};
    Text *txtPrice{}, *txtSale{}, *txtTime{};
    VipTag* vipTag{};
    bool showsSale = false;
    SCENE(Component, picture, button, goOn, goCheck, saleRoot, timeRoot, txtPrice, txtSale, txtTime, vipTag, showsSale)
};

class ShopPassUI : public ShopSection {
public:
    void UpdateView() override;

private:
    void Created() override;
    void UpdateSeasonPass();
    void UpdateBiweeklyPass();
    void UpdateStagePass();

    ShopPassRow *seasonPass{}, *biweeklyPass{}, *stagePass{};
    SCENE(ShopSection, seasonPass, biweeklyPass, stagePass)
};
