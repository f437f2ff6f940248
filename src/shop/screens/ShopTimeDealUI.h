// The banners of the special offers that run now, in the order of the order table: shop/TimeDeals.
#pragma once

#include <string>
#include <vector>

#include "shop/offers/SpecialPackageBanner.h"

class Text;

// Puts the views of products in the order of spec_shop_order, at the top of their parent. Products without a row there
// follow as they stand.
class ShopItemSorter : public Component {
public:
    void AddItem(const std::string& pid, Node* view);  // the first of a product counts
    void FlushList();                                  // forgets what was added, not what its template has
    void SortItems();

private:
    void Created() override { FlushList(); }
    void Shown() override { SortItems(); }

    std::vector<std::string> listCategories;  // a later one ends above an earlier one
    SCENE(Component, listCategories)

    struct OrderItem {
        std::string pid;
        Node* item;
    };
    std::vector<OrderItem> listItem;
};

class ShopTimeDealUI : public Component {
public:
    void UpdateSpecialPackage();

private:
    void Created() override;
    void Shown() override { UpdateSpecialPackage(); }
    void BannerOn(SpecialPackageType type);

    Optional<ShopItemSorter> itemSorter;
    OptionalList<SpecialPackageBanner> banners;  // one for each kind of offer, hidden until it runs
    SCENE(Component, itemSorter, banners)
};

class GemPackBanner : public SpecialPackageBanner {
public:
    void RefreshUI() override;

private:
    Text* textReward{};
    SCENE(SpecialPackageBanner, textReward)
};
