/*
 * Checks that package types and product ids translate into each other, that unknown ones throw,
 * and that a product's item columns are summed by type.
 */
#include <gtest/gtest.h>

#include "data/player/RewardData.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/ShopSpecs.h"

TEST(ShopSpecsTest, OffersAndTheirProducts) {
    // Counts through the enum by number, so a type placed after the last one named here would go
    // untested.
    for (int value = 1; value <= int(SpecialPackageType::GoogleSummerPromotion); value++) {
        const auto type = SpecialPackageType(value);
        if (type == SpecialPackageType::Vip12) continue;  // a kind without a product
        EXPECT_EQ(ShopSpecData::GetPackageType(ShopSpecData::GetPID(type)), type) << value;
    }
    // This id and special_pack_vip_12_new both read as Vip12New, but the type writes only the
    // latter.
    EXPECT_EQ(ShopSpecData::GetPackageType("special_pack_vip_12"), SpecialPackageType::Vip12New);
    EXPECT_EQ(ShopSpecData::GetPID(SpecialPackageType::Vip12New), "special_pack_vip_12_new");
    EXPECT_THROW(ShopSpecData::GetPID(SpecialPackageType::Vip12), std::out_of_range);
    EXPECT_THROW(ShopSpecData::GetPID(SpecialPackageType::None), std::out_of_range);
    EXPECT_THROW(ShopSpecData::GetPackageType("Special_pack_vip_4"), std::out_of_range);
}

TEST(ShopSpecs, LinesOfOneTypeAreSummed) {
    const auto rows =
        ReadTable<ShopSpecData>("item_1,item_cnt_1,item_2,item_cnt_2,item_3,item_cnt_3\ngem,100,gold,5000,gem,50");
    // 100 + 50 from the first and third columns; the gold between them does not count.
    EXPECT_EQ(rows[0].GetItemTypeCount(eItemType::Jewel), 150);
    EXPECT_EQ(rows[0].GetItemTypeCount(eItemType::Stone), 0);
}
