// Asks before gems are spent on a product.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "ui/stack/PopupModel.h"

class CurrencyBox;

class PopupCurruncyConsume : public PopupModel {
public:
    // `callBack` buys it, and is the one to refuse a short balance.
    void Init(std::function<void()> callBack, uint64_t gemCnt, int64_t rewardCnt, Sprite sprite, std::string name);

private:
    void Created() override;
    void OnClickOk();

    Image* imgThum{};
    CurrencyBox* price{};
    Text *txtRewardCnt{}, *title{};
    Button *confirm{}, *cancel{};
    SCENE(PopupModel, imgThum, price, txtRewardCnt, title, confirm, cancel)

    std::function<void()> buy;
};
