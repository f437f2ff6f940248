/*
 * Checks the player's progress, purchases and the dates, and requests the special offers that are
 * due from SpecialPackageSystem. CheckPackageShow first brings back ended offers and then runs one
 * function for each sort of offer, each with its own conditions. The summer promotion also has a
 * mark in the device's preferences, which goes from absent to held back to settled and decides
 * whether it is still to be told.
 */
#include "shop/model/OfferRules.h"

#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/GameSession.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/SeasonEventSystem.h"
#include "shop/model/Offers.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/model/VipRules.h"

namespace {

using Player = PlayerDataManager;
using System = SpecialPackageSystem;
using enum SpecialPackageType;

constexpr std::string_view kSummerShowing = "google_summer_promo_first";
constexpr int32_t kHeldBack = 1, kSettled = 2;

// Two offers of one sort, of which only one comes back at a time.
struct Returning {
    SpecialPackageType first, second;
    int daysToWait;  // more whole days than these since its last start
};
// The wait must be exceeded: with 3, the gear offers return once four whole days have passed, not
// at 3 days and 23 hours.
constexpr Returning kReturning[] = {{Equipment1, Equipment2, 3}, {Pet1, Pet2, 2}};
constexpr int32_t kMostReturns = 3;

bool IsDueAgain(const SpecialPackageHistory& ended, SpecialPackageType type) {
    // A record marked as interacted stays ended, and so does one that has come back three times.
    // Kinds outside the two pairs fall through to the final false.
    if (ended.interacted || ended.showCount >= kMostReturns) return false;
    // Both partners must be at rest, so the one that returns first in a pass keeps the other back
    // while it runs.
    for (const auto& [first, second, daysToWait] : kReturning)
        if (type == first || type == second)
            return Offers::IsLive(type) && !System::IsRunning(first) && !System::IsRunning(second) &&
                   (Timer::Time() - ended.InvokedDateTime()).Days() > daysToWait;
    return false;
}

void OfferGems() {
    const auto best = int64_t(Player::GetBestStage());
    // For these rows the two item counts are stage bounds, and both are exclusive: 50 and 100
    // offer the pack from best stage 51 to 99.
    for (const ShopSpecData* row : SpecDataManager::GemSpecialPackageList())
        if (const auto type = Offers::KindOf(row->pid);
            type != None && row->item_cnt_1 < best && best < row->item_cnt_2)
            System::Request(type);
}

void OfferVip() {
    // Only an exact match counts. A player at level 4 gets the leap to 6, while one at 5 gets
    // none, as no leap starts there.
    for (const Offers::VipLeap& leap : Offers::kVipLeaps)
        if (leap.before == VipRules::Level()) System::Request(leap.type);
}

void OfferNoAds() {
    if (!ShopProduct::IsFreeAdAble()) return;
    // A purchase on record while ads are no longer off would block a new sale, so the record is
    // dropped before the request.
    if (!Player::GetPlayerData().IsFreeAds() && System::IsSpecialPackagePurchased(NoAd)) System::Forget(NoAd);
    System::Request(NoAd);
}

void OfferSummerPromotion() {
    // A product missing from the table has a period that never opens, so it needs no check of its
    // own.
    if (Offers::SalePeriod::Of(Offers::ProductOf(GoogleSummerPromotion)).IsOpen() && SeasonEventSystem::IsUnlocked())
        System::Request(GoogleSummerPromotion);
}

void OfferGearAndPets() {
    constexpr int32_t kCagesForPet1 = 4, kCagesForPet2 = 9;
    const GamePlayData& play = Player::GetGamePlayData();
    // The conditions are independent: a count of 2 requests both gear offers, and 9 cages request
    // both pet offers.
    if (play.equipmentMileageRewardedCountNew >= 1) System::Request(Equipment1);
    if (play.equipmentMileageRewardedCountNew >= 2) System::Request(Equipment2);
    if (play.petOpenCnt >= kCagesForPet1) System::Request(Pet1);
    if (play.petOpenCnt >= kCagesForPet2) System::Request(Pet2);
}

void OfferSeasonPass() {
    constexpr int32_t kLeastStep = 20, kMostPurchases = 4;
    // Runs before the pass is read, so the conditions below judge the state it leaves behind. The
    // last of them needs a whole day left; 23 hours are too few.
    SeasonPassRules::SeasonEndCheck();
    if (!SeasonPassRules::IsPaid() && Player::GetSeasonPassInfo()._obscuredStep >= kLeastStep &&
        Player::GetPayCount() <= kMostPurchases && (Utils::SeasonEndTime() - Timer::Time()).Days() >= 1)
        System::Request(SeasonPass);
}

// A bought pack leads up the ladder, one that ran out leads down.
int NextStarterPack() {
    constexpr double kPauseSeconds = 10 * 60;
    const int from = System::GetLastestStarterPackId();
    // A pack that has not expired is requested again as it is. Only an expired one leads to
    // another rung, and only after the pause since the last purchase; until then there is no pack
    // to offer.
    if (!System::IsSpecialPackageExpired(System::StarterPack(from))) return from;
    if (Timer::Time() <= Utils::DateOf(GameSession::lastStarterPackBuyTime).AddSeconds(kPauseSeconds))
        return System::kNoStarterPack;
    return System::IsSpecialPackagePurchased(System::StarterPack(from)) ? System::GetUpperStarterPack(from)
                                                                        : System::GetLowerStarterPack(from);
}

void OfferStarterPack() {
    if (!System::IsSpecialPackageExpired(Gem1)) return;
    // The stage in the option is still included; the offers stop one stage later.
    if (Player::GetBestStage() > SpecDataManager::GetStageOption("STARTER_PACK_MAX_STAGE")) return;
    if (const int next = NextStarterPack(); next != System::kNoStarterPack) System::Request(System::StarterPack(next));
}

}  // namespace

void OfferRules::CheckPackageShow() {
    CheckPackageExpireShow();
    OfferGems();
    OfferVip();
    OfferNoAds();
    OfferSummerPromotion();
    OfferGearAndPets();
    OfferSeasonPass();
    OfferStarterPack();
}

void OfferRules::CheckPackageExpireShow() {
    for (const auto& ended : System::Histories(System::Expired)) {
        const SpecialPackageType type = Offers::KindOf(ended->_id);
        if (!IsDueAgain(*ended, type)) continue;
        // The record leaves the expired ones and counts this return before the new request, so
        // showCount reaches its limit after three returns.
        std::erase(System::Expired, ended);
        ended->showCount++;
        System::Request(type);
    }
}

bool OfferRules::HoldBackSummerPromotion() {
    // The mere presence of the key decides, so the answer stays false after the promotion is
    // settled too.
    if (PlayerPrefEx::has(kSummerShowing)) return false;
    PlayerPrefEx::setInt(kSummerShowing, kHeldBack);
    return true;
}

void OfferRules::TellSummerPromotion() {
    const DynamicSeasonEventData& festival = Player::GetDynamicSeasonEventData();
    // Fewer dice in hand than were ever received means that at least one was used: 9 left of 10.
    const bool hasThrown = festival.eventDice < festival.accGetDiceCount;
    if (!hasThrown || PlayerPrefEx::getInt(kSummerShowing) != kHeldBack || !System::IsRunning(GoogleSummerPromotion))
        return;
    // Settled first, so the next closing of the window stops at the check above. The record is
    // then marked as untold.
    SettleSummerPromotion();
    Offers::HistoryOf(GoogleSummerPromotion)->untold = true;
}

void OfferRules::SettleSummerPromotion() { PlayerPrefEx::setInt(kSummerShowing, kSettled); }
