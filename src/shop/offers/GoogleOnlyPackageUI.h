// The store's exclusive packages, each sold once and between the dates of its row: shop/StoreExclusives.xml.
#pragma once

#include "shop/screens/CellProduct.h"
#include "shop/screens/ShopSection.h"

class GoogleOnlyPackageElement : public CellProduct {
public:
    virtual void UpdateView();
    bool IsBought() const;

protected:
    virtual int32_t ValueFactor() const = 0;  // so many times the worth of its price

private:
    Node *goBuy{}, *iconBuyDone{};
    Text* txtPricePer{};
    SCENE(CellProduct, goBuy, iconBuyDone, txtPricePer)
};

class GoogleOnlyPackageGemElement : public GoogleOnlyPackageElement {
    void UpdateView() override;
    int32_t ValueFactor() const override { return SALE_VAL; }

    int32_t SALE_VAL = 2;
    Text* txtLowPrice{};  // the gems that its price buys otherwise
    SCENE(GoogleOnlyPackageElement, SALE_VAL, txtLowPrice)
};

// Its button leads to the offer's window, where the player chooses.
class GoogleOnlyPackageEqAndPetElement : public GoogleOnlyPackageElement {
    void Created() override;
    int32_t ValueFactor() const override;

    Button* btnChoose{};
    SCENE(GoogleOnlyPackageElement, btnChoose)
};

// A shelf of them. It leaves the shop when all are bought, and outside the dates of the first.
class GoogleOnlyPackageUI : public ShopSection {
    void UpdateView() override;

    OptionalList<GoogleOnlyPackageElement> packages;  // whoever uses the shelf fills it
    Text* textDate{};
    SCENE(ShopSection, packages, textDate)
};
