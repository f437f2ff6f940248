// Buying special offers by touch in the real game, on the shipped content.
#include "FirstLaunch.h"
#include "GameTest.h"
#include "analytics/Parameters.h"
#include "battle/field/ZTEntity.h"
#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/RewardData.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Resources.h"
#include "engine/world/Puppet.h"
#include "events/model/SeasonRecords.h"
#include "server/LocalServer.h"
#include "shop/model/Offers.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;
using enum SpecialPackageType;

class OffersInPlay : public GameTest {
protected:
    // The constructor does the long way into the game once per test: it signs a new player in,
    // plays a first stretch and closes what that left open. A test body therefore starts from a
    // bare screen with no window in the way of its taps.
    OffersInPlay() {
        LocalServer::ConnectGame("");
        Resources::Build("scenes/Title", root)->SetActive(true);
        Play(kFirstLaunch + "reach 1 10\nrun 1");
        ZTEntity::ins->enabled = false;  // no reward comes in between
        CloseWindows();
    }

    void CloseWindows() { Play("close"); }
    // The script's away takes a span and not a date, so the distance is worked out from the game's
    // clock at the moment of the call. The cast drops the fraction of a second; the run after it
    // carries the game on.
    void GoToSummer() {
        Play(Format("away {0}\nrun 3", int64_t((DateTime(2027, 7, 10) - Timer::Time()).TotalSeconds())));
        CloseWindows();
    }
    // Reads the last entry of the inventory, so it relies on new pieces being added at the end.
    // The list must not be empty, which is why the tests ask only after a purchase.
    static const EquipmentSpecData& NewestPiece() {
        return *SpecDataManager::GetEquipmentGroupSpecData(
            RewardData(*Player::GetEquipmentInventory().itemList.back()).itemIdx);
    }
};

TEST_F(OffersInPlay, GearIsChosenAndPaidAndItsButtonGoes) {
    Player::GetGamePlayData().equipmentMileageRewardedCountNew = 1;
    Play("open Shop\nrun 1\nback\nuntil Equipment1Offer 4\nrun 1\nback\nrun 2\ntap Equipment1Button\nrun 1");
    // This tap comes before a piece was chosen, and the store must not open for it.
    Play("tap purchaseButton\nrun 1");
    EXPECT_FALSE(Visible("storeBuy"));

    // One step to the left makes the choice, and now the store opens. Cancelling there must cost
    // the player nothing: the offer still runs, and the same button leads to the store again.
    Play("tap btnLeft\ntap purchaseButton\nrun 1\ntap storeCancel\nrun 1");
    EXPECT_TRUE(SpecialPackageSystem::IsRunning(Equipment1));
    Play("tap purchaseButton\nrun 1\ntap storeBuy\nrun 1");
    // Rings are what the step to the left put on show, so this proves that the chosen piece was
    // delivered and not a default one.
    EXPECT_EQ(NewestPiece().eq_type, int(eEquipType::Rings));
    EXPECT_FALSE(Visible("Equipment1Offer"));
    CloseWindows();
    EXPECT_FALSE(Visible("Equipment1Button"));
}

TEST_F(OffersInPlay, AVipOfferHidesTheLowerOneOpensAboveItsWindowAndRunsOut) {
    // The lower offer is requested first, so that the higher one has something to displace. One
    // button serves both, and its text must read 6.
    for (const auto type : {Vip4, Vip6}) SpecialPackageSystem::Request(type);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupVip));
    CloseWindows();
    EXPECT_EQ(TextOf("VipButton/txtVip"), "6");
    EXPECT_FALSE(Visible("VipButton", 2));

    // The back key closes only the topmost window. That PopupVip is still open afterwards shows
    // that the offer lay above it.
    Play("tap VipButton\nrun 1\nback");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupVip));
    // 90000 seconds are 25 hours, an hour more than a day.
    Play("away 90000\nrun 2");
    CloseWindows();
    EXPECT_FALSE(Visible("VipButton"));
}

TEST_F(OffersInPlay, AVipOfferLeavesItsWindowAndItsButtonWithItsLevel) {
    SpecialPackageSystem::Request(Vip4);
    CloseWindows();
    Play("tap VipButton\nrun 1");
    EXPECT_TRUE(Visible("VipOffer"));
    // The level is changed under the open window, without any message to it. The window has to
    // notice by itself during the next run, and only the offer may go, while PopupVip stays.
    Player::GetVipInfo()._obscuredVip = 4;  // as by a payment that arrives late
    Play("run 1");
    EXPECT_FALSE(Visible("VipOffer"));
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupVip));
    CloseWindows();
    EXPECT_FALSE(Visible("VipButton"));
}

TEST_F(OffersInPlay, AStarterPackPromisesItsCostumeToNobodyWhoHasIt) {
    std::vector<std::vector<std::string>> dresses;
    SpecialPackageSystem::Request(StarterPack3);
    // The round without the costume has to come first, since AddSkin is not undone. The offer is
    // requested once, before the loop, so both rounds look at the same one.
    for (const bool owned : {false, true}) {
        if (owned) Player::GetSkinDataSet().AddSkin(108, 0, "");
        CloseWindows();
        Play("tap StarterButton\nrun 1");
        EXPECT_EQ(Visible("StarterOffer/desc"), !owned);
        dresses.push_back(Find("StarterOffer/figure").Get<Puppet>()->Skins());
    }
    EXPECT_NE(dresses.front(), dresses.back());
}

TEST_F(OffersInPlay, TheSummerPromotionComesAgainOnceAsTheOldSummerWindowClosesAfterAThrow) {
    GoToSummer();
    SpecialPackageSystem::Request(GoogleSummerPromotion);
    // Without a throw, opening the summer window must not bring the offer.
    Play("run 3\nopen SeasonSummer\nrun 3");
    EXPECT_FALSE(Visible("SummerOffer"));
    DynamicSeasonEventData& festival = Player::GetDynamicSeasonEventData();
    // Two dice come in and one is used, so a throw is on record and a die is left over.
    festival.AddEventDice(2, "");
    festival.UseEventDice(1, "");
    // Another season's window is opened and left first, to show that the throw alone is not
    // enough.
    Play("open SeasonEvent\nrun 1\nback\nrun 3");
    EXPECT_FALSE(Visible("SummerOffer"));
    // The first visit to the summer window after the throw brings the offer. It is dismissed, and
    // the second visit must pass without it: that is the "once" in the test's name.
    Play("open SeasonSummer\nuntil SummerOffer 3\nrun 1\nback\nrun 1\nopen SeasonSummer\nrun 3");
    EXPECT_FALSE(Visible("SummerOffer"));
}

TEST_F(OffersInPlay, TheSummerPromotionThatBeganBehindAnotherOfferOpensAtTheFirstTap) {
    GoToSummer();
    // Gem3 is requested first so that the summer offer begins second. Both are closed before the
    // tap, and a single tap has to do.
    for (const auto type : {Gem3, GoogleSummerPromotion}) SpecialPackageSystem::Request(type);
    CloseWindows();
    Play("tap SummerButton\nrun 1");
    EXPECT_TRUE(Visible("SummerOffer"));
}

TEST_F(OffersInPlay, ABannerOpensItsOfferAndReportsItsPriceToTheCent) {
    SpecialPackageSystem::Request(Gem3);
    CloseWindows();
    Play("open Shop\nrun 1");
    std::string price;
    // The listener has to be in place before the banner is tapped, or the event is missed. If it
    // never comes, price stays empty and std::stof throws, so the test cannot pass by silence.
    Analytics::OnRaised.Add(&root, [&](std::string_view name, const auto& own) {
        if (name == "VIEW_SHOP_BANNER") price = std::data(own)[2].ValueText();
    });
    Play("tap buttonBanner\nrun 1");
    EXPECT_TRUE(Visible("GemsOffer"));
    EXPECT_FLOAT_EQ(std::stof(price), Offers::ProductOf(Gem3)->GetPriceValue());
}

TEST_F(OffersInPlay, TheStepUpPackageSellsInOrderAndGivesTheKindOnShow) {
    // The second step is tried before the first is bought, and the store must stay shut.
    Play("open Shop\nrun 1\ntap tabPacks\nrun 1\ntap step2\ntap stepUp/btnBuy\nrun 1");
    EXPECT_FALSE(Visible("storeBuy"));
    Play("tap step1\ntap stepUp/buttonLeft\ntap stepUp/btnBuy\nrun 1\ntap storeBuy\nrun 1");
    EXPECT_EQ(NewestPiece().eq_type, int(eEquipType::Rings));
    EXPECT_TRUE(Visible("stepUp/goPurchased"));
    // No step is tapped this time: the reopened shop has to show the second one by itself for the
    // purchase to count as bought2.
    Play("close\nopen Shop\nrun 1\ntap tabPacks\nrun 1\ntap stepUp/btnBuy\nrun 1\ntap storeBuy\nrun 1");
    EXPECT_TRUE(Visible("bought1") && Visible("bought2") && Visible("number3"));
}

}  // namespace
