// The packages that run for a number of days: golden keys by mail, and the boost of gold and experience.
#pragma once

#include "shop/screens/CellProduct.h"
#include "shop/screens/ShopSection.h"

class CardPointPackageElement : public CellProduct {
public:
    void UpdateView(int32_t packIndex);

private:
    Text *dayDesc{}, *cntRewards{};
    Node *activeInUse{}, *inactiveInUse{};
    SCENE(CellProduct, dayDesc, cntRewards, activeInUse, inactiveInUse)
};

class CardPointDailyPackageUI : public ShopSection {
public:
    void UpdateView() override;

private:
    std::vector<CardPointPackageElement*> products;
    Text* about{};
    SCENE(ShopSection, products, about)
};

class GrowUpPackageElement : public CellProduct {
public:
    void RefreshUI() override;

private:
    Text* dayDesc{};
    SCENE(CellProduct, dayDesc)
};

class GrowUpPackageUI : public ShopSection {
public:
    void UpdateView() override;

private:
    void ShowTimeLeft();

    Text *about{}, *goldBonus{}, *expBonus{}, *remainedTimeText{};
    Node* running{};
    SCENE(ShopSection, about, goldBonus, expBonus, remainedTimeText, running)
};
