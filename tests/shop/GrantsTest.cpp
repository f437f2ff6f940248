/*
 * Buys shop products through the purchase functions and checks what the player receives, which
 * marks the record keeps and what the shop shows afterwards. The fixture listens for reward
 * announcements and keeps the latest one, so a test has to buy first and read the rewards after.
 * Table changes come before the purchase, refill or window that depends on them. Some of the later
 * tests build small layouts from XML and compare texts or visibility instead of rewards.
 */
#include <gmock/gmock.h>

#include "WindowTest.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameSession.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/OfferGrants.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/model/TimePacks.h"
#include "shop/offers/OfferFace.h"
#include "shop/screens/CellProduct.h"
#include "shop/screens/PackageCells.h"
#include "shop/screens/PopupShop.h"
#include "shop/screens/ShopTimeDealUI.h"

using testing::ElementsAre;

class Grants : public WindowTest {
protected:
    Grants() {
        // Each announcement replaces the one before, so after several purchases only the last
        // showing can be examined.
        Announce::OnReward.Add(&root, [this](const RewardShowing& showing) { shown = showing; });
    }

    static ShopProduct& Shop() { return Player::GetShopProduct(); }
    static void Buy(ShopSpecData product) { Utils::ProductBuy(&product, ""); }
    static uint64_t Gems() { return Player::GetCurrency(CurrencyType::GEM); }
    // Looks up the equipment group that a shown reward points to. An index beyond the rewards
    // throws, which fails the test instead of reading past the list.
    const EquipmentSpecData& ShownPiece(size_t index) {
        return *SpecDataManager::GetEquipmentGroupSpecData(shown.rewards.at(index).itemIdx);
    }

    RewardShowing shown;
};

TEST_F(Grants, VipPointsComeWithTheGrantAndTheirGaugeWhenTheWindowCloses) {
    Player::SetStage(1000);
    int gauges = 0;
    VipInfo::OnShowPoint.Add(&root, [&] { gauges++; });
    Utils::ProductBuy("pack1", "");
    EXPECT_EQ(Player::GetAccumulatedVipPoint(), 200);
    EXPECT_EQ(shown.title, "pack1_Title");
    // The points are already on the account here, but the gauge waits for the closing callback.
    // Calling it shows the gauge once and must not grant the 200 points a second time.
    EXPECT_EQ(gauges, 0);
    shown.onClosed();
    EXPECT_EQ(gauges, 1);
    EXPECT_EQ(Player::GetAccumulatedVipPoint(), 200);
}

TEST_F(Grants, SomeProductsLeaveAMark) {
    // Pointers to members let one loop check different fields. Two rows share a field:
    // eqGradeA_All leaves 20 there, so eqGradeA_Armor starts from 20 and has to turn it into 24.
    const std::tuple<const char*, int32_t ShopProduct::*, int32_t> cases[] = {
        {"levelPack", &ShopProduct::_levelPackPurchase, 1},
        {"levelPack2", &ShopProduct::_levelPackPurchase2, 1},
        {"package_card_point", &ShopProduct::_cardPackPurchased, 1},
        {"eqGradeA_All", &ShopProduct::_eqPurchaseComplte1, 20},
        {"eqGradeA_Armor", &ShopProduct::_eqPurchaseComplte1, 24},
        {"google_only_package_gem_1", &ShopProduct::_googleOnlyPackagGem1Purchase, 1},
        {"google_only_package_gem_2", &ShopProduct::_googleOnlyPackagGem2Purchase, 1},
        {"google_only_package_eq", &ShopProduct::_googleOnlyPackagEqPurchase, 1},
        {"google_only_package_pet", &ShopProduct::_googleOnlyPackagPetPurchase, 1},
    };
    for (const auto& [keyName, mark, value] : cases) {
        // Makes sure that the mark is not there beforehand; otherwise the check after the purchase
        // would prove nothing.
        EXPECT_NE(Shop().*mark, value) << keyName;
        Buy({.key_name = keyName});
        EXPECT_EQ(Shop().*mark, value) << keyName;
    }
    // This pack is remembered by the time of its purchase, kept as text outside the ShopProduct,
    // so it does not fit the table above.
    Buy({.key_name = "package_starter_2"});
    EXPECT_EQ(GameSession::lastStarterPackBuyTime, Timer::TimeString());
}

TEST_F(Grants, AGradeWhoseThresholdIsNotAboveTheBetterOnesIsNeverDrawn) {
    TestTables::SetOption("SHOP_EQ_PER_GRADE_3", 20);
    std::vector<int32_t> chances;
    for (int grade = 5; grade >= 1; grade--) chances.push_back(Utils::EqDrawChance(grade));
    // From grade 5 down, the chances are the gaps between rising thresholds and add up to 1000.
    // Grades 5 and 4 reach 5 + 25 = 30, so a threshold of 20 leaves grade 3 nothing. Grade 2 then
    // counts from 30, not from 20, which gives 470 instead of 480.
    EXPECT_THAT(chances, ElementsAre(5, 25, 0, 470, 500));
}

TEST_F(Grants, AnOfferGivesOnePieceOfEachPickedKind) {
    // The two saved picks decide one piece each. The first is recognised by its class and the
    // second by its type, which the reward also carries in etcData.
    Shop().eqSpPack2 = {2, 7};
    Buy({.key_name = "special_package_5"});
    EXPECT_EQ(ShownPiece(0).eq_class, 2);
    EXPECT_EQ(ShownPiece(1).eq_type, 4);
    EXPECT_EQ(shown.rewards[1].grade, 5);
    EXPECT_EQ(shown.rewards[1].etcData, 4);
}

TEST_F(Grants, AStepUpGivesTheChosenKindAndNeverLowersTheLevel) {
    const ShopSpecData step{.key_name = "package_step_up_2", .item_1 = "selectable_5_grade_equipment"};
    // The product is added to the table as well as passed to the purchase, so that the parser
    // called next can find its choices.
    TestTables::Change([&](GameSpec& spec) { spec.spec_shop.push_back(step); });
    const auto choices = Utils::ParseStepUpPackageReward(2, Utils::kEveryChoice)->front();
    ASSERT_EQ(choices.size(), 9u);
    Player::GetGamePlayData().stepUpPackageLevel = 4;
    // The selection counts from zero: pick 2 of step 2 is the third of the nine choices, the one
    // compared below as choices[2].
    Player::GetGamePlayData().SetStepSelected(2, 2);
    Buy(step);
    EXPECT_EQ(ShownPiece(0).eq_class, SpecDataManager::GetEquipmentGroupSpecData(choices[2].itemIdx)->eq_class);
    // Step 2 was bought while the level stood at 4, so the purchase must leave the higher level as
    // it is.
    EXPECT_EQ(Player::GetGamePlayData().stepUpPackageLevel, 4);
}

TEST_F(Grants, ADailyPackBoughtAgainAddsItsDaysToThoseLeft) {
    Record().localPostList.clear();
    for (int bought = 0; bought < 2; bought++) Utils::ProductBuy("package_daily_card_point_1", "");
    // The second purchase only lengthens the pack. It must not bring another post on the same day.
    EXPECT_EQ(Record().localPostList.size(), 1u);
    // Thirty days is longer than both purchases last together, so the update catches up on what is
    // due and then stops: 14 posts, counting the one from the day of purchase.
    Clock::Sleep(30 * 86400);
    Frame();
    Player::GetGamePlayData().UpdateCardDailyPack();
    EXPECT_EQ(Record().localPostList.size(), 14u);
}

TEST_F(Grants, ACostumePackAlwaysPaysForItsCostume) {
    Utils::ProductBuy("pack5", "");  // the cycle has drawn none
    EXPECT_TRUE(Player::GetSkinDataSet().IsHaveSkin(shown.rewards.at(0).itemIdx));
    // The purchase clears the drawn costume, so that the next cycle does not hold on to one that
    // the player now owns.
    EXPECT_EQ(Shop()._randPackCostumeId, 0);

    // With every skin owned no costume is left to draw. The pack then has no contents to show, yet
    // a purchase that still goes through is paid out in gems.
    for (const SkinSpecData& skin : SpecDataManager::GetAllSkins()) Player::GetSkinDataSet().AddSkin(skin.id, 0, "");
    EXPECT_EQ(TimePacks::Contents(*SpecDataManager::GetShoptSpecData("pack5")), std::nullopt);
    const uint64_t before = Gems();
    Utils::ProductBuy("pack5", "");
    EXPECT_GT(Gems(), before + 1000);
}

TEST_F(Grants, ACostumePackShowsAnotherOnceItsCostumeWasBoughtElsewhere) {
    const ShopSpecData& pack = *SpecDataManager::GetShoptSpecData("pack5");
    const auto costume = [&] { return TimePacks::Contents(pack)->front().itemIdx; };
    const int32_t first = costume();
    // Asking twice must give the same costume, since the draw is kept until it is bought or
    // becomes owned in another way.
    EXPECT_EQ(costume(), first);
    Player::GetSkinDataSet().AddSkin(first, 0, "");
    EXPECT_NE(costume(), first);
}

TEST_F(Grants, ABoughtSlotIsRefilledWithoutASecondCostumeOrStaysEmpty) {
    TestTables::Change([](GameSpec& spec) {
        for (ShopSpecData& row : spec.spec_shop) row.live = row.id == 11 || row.id == 12 || row.id == 15;
        spec.spec_shop[5].item_1 = "costume";
    });
    Shop()._randPackId1 = 11;
    Shop()._randPackId2 = 15;
    // A replacement is drawn by chance, so a single refill could give 11 by luck. Ten in a row
    // make it unlikely that a wrong candidate goes unnoticed.
    for (int bought = 0; bought < 10; bought++) TimePacks::Refill(11);
    EXPECT_EQ(Shop()._randPackId1, 11);

    // Now the pack that kept coming back is not live either. With no candidate left the slot has
    // to end up empty, and InSlot answers null.
    TestTables::Change([](GameSpec& spec) { spec.spec_shop[4].live = 0; });
    TimePacks::Refill(11);
    EXPECT_EQ(TimePacks::InSlot(1), nullptr);
}

TEST_F(Grants, ASoldTimePackLeavesItsSlotWithoutAnyWindowButAGiftDoesNot) {
    TestTables::Change([](GameSpec& spec) {
        for (ShopSpecData& row : spec.spec_shop) row.live = 0;  // nothing can take its place
    });
    Player::SetStageCheat(1000);
    Shop()._randPackId1 = SpecDataManager::GetShoptSpecData("pack1")->id;
    // The order id of a post marks a gift: the player gets the contents, but the pack stays on
    // sale in its slot and the pet pack stage does not move on. The ordinary order id below does
    // both.
    Utils::ProductBuy("pack1", Utils::kPostOrderId);
    EXPECT_NE(TimePacks::InSlot(1), nullptr);
    EXPECT_NE(TimePacks::PetPackStage(), ePetPackStage::TimePack);

    Utils::ProductBuy("pack1", "order 1");
    EXPECT_EQ(TimePacks::InSlot(1), nullptr);
    EXPECT_EQ(TimePacks::PetPackStage(), ePetPackStage::TimePack);
}

TEST_F(Grants, APackThatTheRecordMarksAsBoughtIsNotForSaleUntilTheNextCycle) {
    int refusals = 0;
    Announce::OnAlert.Add(&root, [&](auto...) { refusals++; });  // there is no store
    auto& pack = *Show("shop/Package")->Get<PackageRoot>();
    Shop()._packPurchaseComplete2 = 11;
    // The order matters: the first pass finds the mark set above, and the reset at the end of the
    // pass clears it for the second.
    for (const bool marked : {true, false}) {
        pack.Init({}, 11);
        EXPECT_EQ(Visible("goPurchaseComplete"), marked);
        EXPECT_EQ(Visible("btnBuy"), !marked);
        // The handler is called directly, even while its button is hidden, so it has to turn down
        // a bought pack by itself. The count stays 0 for the marked pack and becomes 1 when the
        // unmarked one gets as far as the absent store.
        PopupShop::OnClickBuy(*pack.cellProduct.Get());
        EXPECT_EQ(refusals, marked ? 0 : 1);
        Shop().ResetPackTime();
    }
}

TEST_F(Grants, ProductsStandInTheTablesOrderAndThoseItLeavesOutFollow) {
    // The rows are listed against their numbers on purpose: gemAd has 1 and gem1 has 2, so the
    // sorter must go by the number. The cell with id 4 has no row and goes last, although it
    // stands first in the layout.
    TestTables::Change([](GameSpec& spec) { spec.spec_shop_order = {{"gems", 2, "gem1"}, {"gems", 1, "gemAd"}}; });
    ShowXml(R"(<row is="ShopItemSorter" listCategories="gems">
        <row is="CellProduct" id="4"><text name="kind" text="cage "/></row>
        <row is="CellProduct" id="1"><text name="kind" text="gems "/></row>
        <row is="CellProduct" id="2"><text name="kind" text="ad "/></row>
    </row>)");
    EXPECT_EQ(TextOf("kind", 1) + TextOf("kind", 2) + TextOf("kind", 3), "ad gems cage ");
}

TEST_F(Grants, RunningOffersAndTheUnboughtFreedomFromAdsHaveBannersInTheTablesOrder) {
    TestTables::Change([](GameSpec& spec) { spec.spec_shop_order.push_back({"time_deal", 2, "package_no_ad"}); });
    const auto offer = [](const char* pid) { return std::make_shared<SpecialPackageHistory>(pid, Timer::Time(), 60); };
    const auto noAds = offer("package_no_ad");
    Player::GetGamePlayData().AddSpecialPackageHistory(noAds);
    // Offers without a banner, such as the unknown one, have to be passed over without disturbing
    // the others. Of the two expired ones only the offer without ads keeps its banner, so Gem2
    // stays hidden.
    SpecialPackageSystem::CurrentActivated = {offer("unknown"), offer("special_pack_gem_1"),
                                              offer("special_pack_pet_1")};
    SpecialPackageSystem::Expired = {offer("special_pack_gem_2"), noAds};
    ShowXml(R"(<column is="ShopTimeDealUI ShopItemSorter" itemSorter="." listCategories="time_deal">
        <row name="banners" is="GemPackBanner" packageType="NoAd"><text name="textReward"/><text name="kind" text="ads"/></row>
        <row name="banners" is="GemPackBanner" packageType="Gem2"><text name="textReward"/><text name="kind" text="2"/></row>
        <row name="banners" is="GemPackBanner" packageType="Gem1"><text name="textReward"/><text name="kind" text="1"/></row>
    </column>)");
    EXPECT_EQ(TextOf("kind", 1) + TextOf("kind", 2), "1ads");
    EXPECT_FALSE(Visible("kind", 3));

    // Once the offer has been acted on its banner goes too. The flag alone is not enough; the
    // update call tells the window to look again.
    noAds->interacted = true;
    SpecialPackageSystem::OnHistoryUpdated();
    EXPECT_FALSE(Visible("kind", 2));
    // These lists are static and outlive the test, so they are emptied for whatever runs next.
    SpecialPackageSystem::CurrentActivated = SpecialPackageSystem::Expired = {};
}

TEST_F(Grants, AnOffersBannerShowsADiscountOnlyWhereThereIsOne) {
    for (const float percent : {0.f, 70.f}) {
        TestTables::Change([&](GameSpec& spec) {
            for (ShopSpecData& row : spec.spec_shop) row.price_percent = percent;
        });
        // The banner is built anew for each percentage, after the table has changed, so the tag of
        // one pass cannot carry over into the next.
        ShowXml(R"(<row is="SpecialPackageBanner" packageType="Gem1">
            <row name="saleTag"><text name="textSalePer"/></row>
        </row>)")
            ->Get<OfferFace>()
            ->RefreshUI();
        EXPECT_EQ(Visible("saleTag"), percent > 0);
    }
}
