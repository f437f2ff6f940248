// What the special offers are and hold, as their windows, banners and rules ask for it.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/DateText.h"
#include "data/player/RewardData.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/ShopSpecs.h"

struct SpecialPackageHistory;

namespace Offers {

// ---- Kinds, products and records
SpecialPackageType KindOf(std::string_view pid);         // None: no offer that this version knows
const ShopSpecData* ProductOf(SpecialPackageType type);  // null: the table lacks it
bool IsLive(SpecialPackageType type);
bool IsStarterPack(SpecialPackageType type);
std::shared_ptr<SpecialPackageHistory> HistoryOf(SpecialPackageType type);  // null: it was never made
TimeSpan TimeLeft(SpecialPackageType type);                                 // 0 unless it runs

// The dates of a product's row. One that is empty or unreadable never comes, but an unreadable end closes the sale.
struct SalePeriod {
    DateTime start = DateTime::Latest(), end = DateTime::Latest();

    static SalePeriod Of(const ShopSpecData* product);
    bool IsOpen() const;       // from the start on, and before the end
    std::string Text() const;  // "7/7 ~ 8/20"
};
bool IsSummerPromotionOpen();  // within its dates, while a festival runs
bool IsExclusiveBought(std::string_view pid);

// ---- What they give
std::vector<RewardData> Contents(const ShopSpecData& product);  // of its reward lines
std::vector<RewardData> PaidSeasonRewards();                    // like ones added up
std::vector<RewardData> BestSeasonRewards();                    // three of those: the gems, then the finest

// From one VIP level to another, as the player counts them.
struct VipLeap {
    SpecialPackageType type;
    int32_t before, after;
};
inline constexpr VipLeap kVipLeaps[] = {{SpecialPackageType::Vip4, 3, 4},    {SpecialPackageType::Vip6, 4, 6},
                                        {SpecialPackageType::Vip8, 6, 8},    {SpecialPackageType::Vip10, 8, 10},
                                        {SpecialPackageType::Vip11, 10, 11}, {SpecialPackageType::Vip12New, 11, 12},
                                        {SpecialPackageType::Vip13, 12, 13}, {SpecialPackageType::Vip14, 13, 14}};
// What is left of it, for who has come some of the way by himself. From 1 to 1 for other kinds.
VipLeap LeapOf(SpecialPackageType type);
bool IsVip(SpecialPackageType type);
bool IsReached(SpecialPackageType type);  // a leap to a level that the player has
std::vector<RewardData> RewardsWithinReach(const VipLeap& leap);

// ---- Offers with a choice. A pick is a kind of gear or a pets' area, counted from 1; 0 is none.
inline constexpr int32_t kPickedGrade = 5, kGearKinds = 9, kPetAreas = 3;
std::string GearKindKey(int32_t pick);
std::vector<int32_t> GearOfKind(int32_t pick);  // rows
std::vector<int32_t> PetsOfArea(int32_t pick);
// Each puts the picks where the grant reads them. False: one is missing, a toast has said so, and nothing is changed.
bool ChooseGear(const std::vector<int32_t>& picks);
bool ChoosePets(const std::vector<int32_t>& picks);

}  // namespace Offers
