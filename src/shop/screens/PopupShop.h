// The shop's window: five tabs of products, and the way from a tap on one to its payment. docs/shop.md.
#pragma once

#include <vector>

#include "ui/stack/PopupModel.h"

class CellProduct;
class SelectGroup;
class ShopCageDetail;
class ShopSection;

class PopupShop : public PopupModel {
public:
    enum Tab { kBestDeal = 1, kPackage, kSummon, kCurrency, kGems };
    inline static Ref<PopupShop> ins;  // once it has been shown

    // ---- These do nothing while there is no window.
    static void UpdateView();
    static void LevelPackRefresh(bool tween = false);
    static void ShowTabFromTop(int tab);
    static void ScrollMove(int tab, double position, bool tween);  // 1: the top

    // ---- Buying
    static void OnClickBuy(CellProduct& cell);
    void OnClickCage(CellProduct& cell);  // shows what the cage of that product holds

    bool MayClose() const override;  // not until the tutorial has shown the draw

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;
    void Hidden() override;

    void UpdateSections();
    void ReportTab() const;
    static void LeadToGems();

    SelectGroup* selectGroup{};
    ShopCageDetail* cageDetail{};
    OptionalList<Node> goKeyCells;  // hidden until the cards are unlocked
    SCENE(PopupModel, selectGroup, cageDetail, goKeyCells)

    std::vector<ShopSection*> sections;
    double openedAt = 0;   // real time
    bool wasSeen = false;  // since it was last closed
};
