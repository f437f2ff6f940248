// Shows one product: name, amount, price, value tag, VIP points and the cool-down of its advertisement. What its
// template lacks is skipped. It sells nothing itself: the shop's window wires the button of each cell that it holds.
#pragma once

#include <functional>
#include <string>

#include "engine/canvas/Widgets.h"

struct ShopSpecData;
class VipTag;

class CellProduct : public Component {
public:
    void Init(int32_t productId);
    virtual void PriceSettings();
    virtual void RefreshUI();
    void RefreshVipUI(int32_t specId);
    bool IsAdEndTimeCheck() const;

    const ShopSpecData* Spec() const { return spec; }  // null: it has no product
    Sprite Picture() const { return imgThum ? imgThum->sprite : Sprite(); }
    std::string Name() const;

    std::function<bool()> OnStartBuy;  // false cancels the purchase
    std::function<void()> OnEndBuy;    // after a purchase for money, made or not

    void Created() override;
    void Shown() override;
    void EveryFrame() override;

    int32_t id = 0;                     // its row; 0: given later by Init
    std::string rewardLocalTextFormat;  // the key of a text around the amount
    Optional<Button> btnBuy;
    Optional<Text> txtPrice, txtPricePercent, txtRewardCnt, txtName, txtTimer;
    Optional<Image> imgThum;
    Optional<Node> gemIcon, valueTag, clockIcon, goAdBtnOn, goAdBtnOff;
    Optional<VipTag> vipTag;
    SCENE(Component, id, rewardLocalTextFormat, btnBuy, txtPrice, txtPricePercent, txtRewardCnt, txtName, txtTimer,
          imgThum, gemIcon, valueTag, clockIcon, goAdBtnOn, goAdBtnOff, vipTag)

private:
    void ShowValueTag();
    void ShowAmount();
    void ShowAdTimer();
    void ReportClick() const;

    const ShopSpecData* spec = nullptr;
    bool awaitsStorePrice = false;
};
