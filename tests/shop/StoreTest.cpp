#include <gmock/gmock.h>

#include <filesystem>

#include "core/NumberText.h"
#include "engine/io/Storage.h"
#include "engine/io/Web.h"
#include "shop/model/Buying.h"
#include "shop/model/IAPManager.h"
#include "shop/model/ProductBuy.h"
#include "shop/store/StandInStore.h"
#include "shop/store/VipTag.h"
#include "ui/FrameTest.h"

using testing::ElementsAre, testing::IsEmpty;

class Store : public FrameTest {
protected:
    Store() {
        Add("ui/NetWorkError");
        Launch();
    }

    // The row is dereferenced unchecked, so the product must be in the spec table.
    static const ShopSpecData& Row(std::string_view pid) { return *SpecDataManager::GetShoptSpecData(pid); }

    static std::vector<std::string> Granted() {
        std::vector<std::string> products;
        for (const IAPHistoryData& entry : Record().iapHistory._listHistory) products.push_back(entry.pid);
        return products;
    }

    // Each launch builds a new store object, so the pointer has to be fetched again here. The
    // short run lets the start-up work, such as handing over owed orders, take place.
    void Launch() {
        store = Add("shop/Store")->GetBelow<StandInStore>().front();
        Run(0.1);
    }
    // The manager goes before the restart, so nothing it held in memory can help the next launch.
    // The answers belong to the fixture and outlive the kill.
    void KillAndLaunch() {
        IAPManager::Instance->node->Destroy();
        Restart();
        Launch();
    }
    void Buy(const std::string& pid) {
        // The count is taken when the callback runs: "gem1 after 1 grants" shows that the product
        // was in the history before the buyer was told.
        BuyForMoney(
            Row(pid), [=, this] { answers.push_back(Format("{0} after {1} grants", pid, Granted().size())); },
            [=, this] { answers.push_back(pid + " failed"); });
        Settle();
    }

    StandInStore* store = nullptr;
    std::vector<std::string> answers;
};

TEST_F(Store, APurchaseIsGrantedReportedAndSavedOnce) {
    Open(PopupType::Exit);
    Buy("gem1");
    EXPECT_EQ(TextOf("storePrice"), "$0.99");
    // The limit on waiting for an answer must not run while the sheet is open, or this purchase
    // would have failed before the tap.
    Run(IAPManager::kAnswerSeconds + 1);  // the player may think for as long as he likes
    Tap("storeBuy");
    EXPECT_TRUE(Visible("goLoading"));
    Settle();
    EXPECT_FALSE(Visible("goLoading"));
    EXPECT_THAT(answers, ElementsAre("gem1 after 1 grants"));
    EXPECT_THAT(TakeReports("IN_APP_PURCHASE"), ElementsAre("0.99,Exit,gem1"));

    // A second launch would reveal both a grant that was not saved and one that is given again.
    KillAndLaunch();
    EXPECT_THAT(Granted(), ElementsAre("gem1"));
    EXPECT_EQ(Record().profile.payCount, 1);
    EXPECT_FLOAT_EQ(Record().profile.totalPayment, 0.99f);
}

TEST_F(Store, WhatIsNotPaidGivesNothingAndLeavesTheGameUsable) {
    // The script is played once the purchase has begun and is empty where it fails without the
    // sheet. The loop undoes no arrangement, so the order matters: the cases that need a working
    // store come first, and the last two must show their own toast although the manager's node is
    // already destroyed.
    const struct {
        const char *what, *script, *toast;
        std::function<void()> arrange;
    } cases[] = {
        {"cancelled", "tap storeCancel", "iap_fail", [] {}},
        {"the back key", "back", "iap_fail", [] {}},
        {"declined", "tap storeBuy", "iap_fail", [&] { store->declines = true; }},
        {"no store", "", "iap_fail", [] { IAPManager::Instance->node->Destroy(); }},
        {"not live", "", "shop_notLiveProduct",
         [] { TestTables::Change([](GameSpec& spec) { spec.spec_shop[0].live = 0; }); }},
        {"offline", "", "exit_save_desc2", [] { Web::SetReachable(Reachability::None); }},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.what);
        test.arrange();
        Buy("gem1");
        Play(test.script);
        Settle();
        // Empties the list as well, so each case sees only its own answer.
        EXPECT_THAT(std::exchange(answers, {}), ElementsAre("gem1 failed"));
        EXPECT_EQ(Toast(), test.toast);
        EXPECT_FALSE(Visible("goLoading") || Visible("storeSheet"));
        EXPECT_THAT(Granted(), IsEmpty());
    }
}

TEST_F(Store, AKillRightAfterThePaymentLosesNothing) {
    Buy("gem1");
    Tap("storeBuy");
    // The first launch has to recover the order, and the second must not grant it again.
    for (int launch = 0; launch < 2; launch++) {
        KillAndLaunch();
        EXPECT_THAT(Granted(), ElementsAre("gem1"));
    }
}

TEST_F(Store, AnAnswerInTheBackgroundOutlastsAKill) {
    Buy("gem1");
    Tap("storeBuy");
    Loop::Pause();
    Run(1);
    // The kill comes before the resume, so this manager cannot finish the purchase in the
    // foreground. KillAndLaunch does not fit here, because the loop must resume between the
    // restart and the launch.
    IAPManager::Instance->node->Destroy();
    Restart();
    Loop::Resume();
    Launch();
    EXPECT_THAT(Granted(), ElementsAre("gem1"));
}

TEST_F(Store, AnOrderIsConfirmedWithTheNextWriteThatSucceeds) {
    // The store's own file lists the orders that are not confirmed yet.
    const auto isOwed = [this] { return Files::Read(folder + "/store.json")->find("gem1") != std::string::npos; };
    Buy("gem1");
    // A folder that is not empty stands where the records are to be written, which makes the save
    // fail.
    std::filesystem::create_directories(Files::DataFolder() + "/records.new/in the way");
    Tap("storeBuy");
    Settle();
    EXPECT_THAT(TakeFault(), testing::HasSubstr("cannot write"));
    // Confirming before the save would lose the purchase if the game died now, so the store must
    // still hold the order.
    EXPECT_TRUE(isOwed());
    Files::DeleteFolder(Files::DataFolder() + "/records.new");
    // Time enough for another write, which now succeeds and confirms the order.
    Run(9);
    EXPECT_FALSE(isOwed());
    EXPECT_THAT(Granted(), ElementsAre("gem1"));
}

TEST_F(Store, AnOrderThatIsToldTwiceIsGrantedOnce) {
    // Orders are told apart by their id, not by their product: three calls with two ids make two
    // grants.
    for (int told = 0; told < 2; told++) store->OnPaid({"gem1", "order 1"});
    store->OnPaid({"gem1", "order 2"});
    EXPECT_THAT(Granted(), ElementsAre("gem1", "gem1"));
    EXPECT_EQ(Record().profile.payCount, 2);
}

TEST_F(Store, ASilentStoreFreesTheGameAndItsLateAnswerStillCounts) {
    // The payment comes 5 seconds after the game has stopped waiting.
    store->paymentSeconds = IAPManager::kAnswerSeconds + 5;
    Buy("gem1");
    Tap("storeBuy");
    // While one purchase is under way another is refused at once.
    EXPECT_FALSE(IAPManager::BuyProduct("pack1", {}, {}));
    Run(IAPManager::kAnswerSeconds + 1);
    EXPECT_FALSE(Visible("goLoading"));
    // The runs add up to the limit plus 6 seconds, past the payment. The buyer hears of a failure
    // first and of the grant afterwards.
    Run(5);
    EXPECT_THAT(answers, ElementsAre("gem1 failed", "gem1 after 1 grants"));
}

TEST_F(Store, ALateAnswerIsNotTakenForThatOfTheNextPurchase) {
    store->paymentSeconds = IAPManager::kAnswerSeconds + 5;
    Buy("gem1");
    Tap("storeBuy");
    Run(IAPManager::kAnswerSeconds + 1);
    Buy("pack1");
    // The payment for gem1 arrives while the sheet of pack1 is open. It must be granted without
    // answering for pack1, whose only answer is the failure after the cancel.
    Run(5);
    Tap("storeCancel");
    Settle();
    EXPECT_THAT(Granted(), ElementsAre("gem1"));
    EXPECT_THAT(answers, ElementsAre("gem1 failed", "pack1 failed"));
}

TEST_F(Store, OnlyProductsForMoneyEnterTheHistory) {
    // The ad product and the unknown one leave no entry, and the unknown one must not throw
    // either.
    for (const char* pid : {"gemAd", "gem1", "no such product"}) Utils::ProductBuy(pid, "post_reward");
    EXPECT_THAT(Granted(), ElementsAre("gem1"));
}

TEST_F(Store, ThePriceIsTheStoresUntilThereIsNone) {
    ShopSpecData row = Row("gem1");
    row.price_value = 1500;
    EXPECT_EQ(PriceText(row), "$0.99");
    // The discount is the part taken off: 0.99 / (1 - 0.8) = 4.95, shown as a whole 5.
    EXPECT_EQ(IAPManager::GetPriceBeforeDiscount("gem1", 0.8f), "$5");
    // The store has no price for this product, so the table's 1500 is shown with a dollar sign,
    // and without one once the price is in gems.
    row.pid = "unknown";
    EXPECT_EQ(PriceText(row), "$1500");
    EXPECT_EQ(IAPManager::GetPriceBeforeDiscount(row.pid, 0.8f), std::nullopt);
    row.price_type = "gem";
    EXPECT_EQ(PriceText(row), "1,500");
}

TEST_F(Store, TheVipTagShowsOnlyPointsThatCanBeRead) {
    VipTag* tag = Show("shop/VipTag")->GetBelow<VipTag>().front();
    const std::pair<const char*, const char*> cases[] = {{"vip_1500", "+1,500"}, {"", ""},       {"vip", ""},
                                                         {"vip 20", "+20"},      {"vip_2x", ""}, {"gem_100", ""}};
    for (const auto& [kr, shown] : cases) {
        tag->Show({.kr = kr});
        // A hidden label counts as empty text, whatever it still holds.
        EXPECT_EQ(Visible("points") ? TextOf("points") : "", shown) << kr;
    }
}

TEST(StorePrices, ThePriceBeforeADiscountIsReadAsItsCountryWritesIt) {
    // A separator before three digits groups them, one before fewer marks decimals: "1.234,5" is
    // 1234.5 and doubles to 2,469. The dot of "Rs." is not part of the number. The currency keeps
    // its place, and text without digits comes back unchanged.
    const std::pair<const char*, const char*> cases[] = {
        {"₩11,000", "₩22,000"},        {"$4.99", "$10"},       {"4,99 €", "10 €"}, {"1.234,5 kr", "2,469 kr"},
        {"Rs. 1,200.00", "Rs. 2,400"}, {"1 290 ₽", "2,580 ₽"}, {"¥600", "¥1,200"}, {"Free", "Free"}};
    for (const auto& [price, before] : cases) EXPECT_EQ(IAPManager::WithoutDiscount(price, 0.5), before);
}

TEST(StoreProducts, RewardLinesEndWithTheShorterList) {
    // The third item has no count, so its line is left out.
    const ShopSpecData row{.item_1 = "gem", .item_2 = "gold", .item_3 = "dice", .item_cnt_1 = 5, .item_cnt_2 = 7};
    EXPECT_THAT(row.RewardLines(), ElementsAre(RewardLine{"gem", 5}, RewardLine{"gold", 7}));
}
