// The special offers: a view of each family, and all of them at once on the HUD and in the shop.
#include <gtest/gtest.h>

#include "Windows.h"
#include "core/DateText.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/offers/PopupSpecialPackage.h"

namespace {

using enum SpecialPackageType;

// Days without advertisements are offered only from a stage on.
void ComeFar() { PlayerDataManager::SetStageCheat(1000); }

View Offer(std::string name, SpecialPackageType type, std::string then = "") {
    const auto open = [=] {
        ComeFar();
        SpecialPackageSystem::Request(type);
        PopupSpecialPackage::OpenSpecialPackagePopup(type, false);
        Script::Run("run 1\n" + then);
        EXPECT_TRUE(PopupManager::IsOpened(PopupType::SpecialPackage));
    };
    return {std::move(name), open, View::kNewRecord};
}

void StartMany() {
    for (const auto type : {Gem7, StarterPack5, Equipment2, Pet1, NoAd, SeasonPass, Vip4, Vip14})
        SpecialPackageSystem::Request(type);
    PopupManager::CloseAll();
}

void Await(DateTime date) {
    Script::Run(Format("away {0}", int64_t((date - Timer::Time()).TotalSeconds())) + "\nrun 3");
}

void ShowPlainOffer() {  // the summer's, which has no view of its own but for its dates
    Await({2027, 7, 10});
    SpecialPackageSystem::Request(GoogleSummerPromotion);
    Script::Run("close\nrun 1\ninspect\ntap SummerButton\nrun 1");
}

void ShowDealsInSeason() {
    Await({2026, 12, 20});
    ComeFar();
    StartMany();
    Script::Run("run 2");
    PopupManager::CloseAll();
    Script::Run("open Shop");
}

const std::string kPickBoth = "tap btnLeft\ntap btnRight 2\n";

const Views views{
    Offer("SpecialPackage", Gem7),
    {"Offer_Plain", ShowPlainOffer, View::kNewRecord},
    Offer("Offer_NoAd", NoAd),
    Offer("Offer_Pass", SeasonPass),
    Offer("Offer_Vip", Vip8),
    Offer("Offer_Starter", StarterPack5),
    Offer("Offer_Costume", StarterPack3, "tap skinDetailButton"),
    Offer("Offer_Gear", Equipment1),
    Offer("Offer_TwoGear", Equipment2, kPickBoth),
    Offer("Offer_TwoPets", Pet2, kPickBoth),
    Offer("Offer_PetDetail", Pet1, "tap btnRight\ntap choiceCell 2"),
    {"Offer_Buttons", StartMany, View::kAdvancedRecord},
    {"Offer_Banners", ShowDealsInSeason, View::kNewRecord},
};

}  // namespace
