// The summon tab with its pages for gear, cards and pets: shop/Summon.xml.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"
#include "shop/screens/ShopSection.h"

class CellProduct;
class CurrencyButton;
class SelectGroup;
class ShopCageDetail;

// Opens the page on which the odds are published.
class ProbabilityBtn : public Button {
public:
    void UpdateView();  // it hides while the text of its key is no address

private:
    void Created() override;

    std::string localKey;
    SCENE(Button, localKey)
};

class ShopSummonUI : public ShopSection {
public:
    enum Page { kGear = 1, kCards, kPets };
    void UpdateView() override;
    void ForceMoveTab(int page);

private:
    void Created() override;
    static bool IsLocked(int page);
    static void ExplainLock(int page);

    SelectGroup* pages{};
    Node *cardSummonLock{}, *petSummonLock{};
    Node* eqFree{};  // the tutorial's draw costs nothing
    ProbabilityBtn* oddsPage{};
    SCENE(ShopSection, pages, cardSummonLock, petSummonLock, eqFree, oddsPage)
};

// A sub-page for each cage that is sold for gems.
class ShopPetSummonUI : public Component {
public:
    void UpdateView();
    CellProduct& CurSelectedProduct() const;

private:
    void Created() override;
    void Shown() override { UpdateView(); }

    SelectGroup* cages{};
    std::vector<CellProduct*> buttonProducts;  // each with the picture of its cage
    std::vector<Node*> fxByGrade;              // they add up from cage to cage
    ShopCageDetail* cageInfo{};
    SCENE(Component, cages, buttonProducts, fxByGrade, cageInfo)
};

// The buttons below a gear draw in the reward window: shop/DrawAgain.
class DrawAgainButtons : public Component {
    void Created() override;

    std::vector<CurrencyButton*> drawAgain;  // for "eqDraw1" to "eqDraw3"
    SCENE(Component, drawAgain)
};
