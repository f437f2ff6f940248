/*
 * Answers what an offer sells, when it runs, what it holds and how far the player has come towards
 * it. The answers are worked out on each call from the spec tables and the player's record, with
 * nothing cached here. ChooseGear and ChoosePets are the exceptions that write: they save the
 * picks into the shop record, from which the grants in OfferGrants later draw.
 */
#include "shop/model/Offers.h"

#include "core/Lists.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Rewards.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/VipRules.h"

namespace Offers {
namespace {

using Player = PlayerDataManager;

// The kinds of gear are the four weapon classes, and then the types from the helmet on.
constexpr int32_t kWeaponKinds = 4, kKindMinusType = 3;

bool Choose(const std::vector<int32_t>& picks, std::vector<int32_t>& saved, const char* refusal) {
    // One pick of 0 refuses the whole list before anything is saved, so the earlier choice stays
    // intact.
    if (Contains(picks, 0)) {
        Announce::Alert(refusal);
        return false;
    }
    saved = picks;
    return true;
}

}  // namespace

// ---- Kinds, products and records

SpecialPackageType KindOf(std::string_view pid) try {
    // An unknown pid makes the lookup throw out_of_range, which becomes None; other exceptions
    // pass through to the caller.
    return ShopSpecData::GetPackageType(pid);
} catch (const std::out_of_range&) {
    return SpecialPackageType::None;
}

const ShopSpecData* ProductOf(SpecialPackageType type) {
    return SpecDataManager::GetShoptSpecData(ShopSpecData::GetPID(type));
}

bool IsLive(SpecialPackageType type) {
    const ShopSpecData* product = ProductOf(type);
    return product && product->live != 0;
}

bool IsStarterPack(SpecialPackageType type) {
    // Relies on the five starter packs standing next to each other, in order, in the enum. A kind
    // put between them would count as a starter pack.
    return type >= SpecialPackageType::StarterPack1 && type <= SpecialPackageType::StarterPack5;
}

std::shared_ptr<SpecialPackageHistory> HistoryOf(SpecialPackageType type) {
    return Player::GetGamePlayData().GetSpecialPackageHistory(type);
}

TimeSpan TimeLeft(SpecialPackageType type) {
    const auto history = HistoryOf(type);
    if (!history || history->IsExpired()) return {};
    const TimeSpan whole = TimeSpan::Seconds(history->Available);
    // If the clock was an hour ahead when an offer of 3600 seconds began, the difference would be
    // 7200 seconds; the cap makes it 3600.
    return std::min(history->InvokedDateTime() + whole - Timer::Time(), whole);  // it may have begun on a wrong date
}

SalePeriod SalePeriod::Of(const ShopSpecData* product) {
    SalePeriod period;
    if (!product) return period;
    // Start and end keep their default of Latest when there is no product or the text is empty. A
    // start that never comes keeps the sale closed, while a missing end leaves it open without
    // limit.
    if (DateTime start; Utils::TryConvertStringToDateTime(product->start_date, start)) period.start = start;
    if (!product->end_date.empty()) period.end = Utils::DateOf(product->end_date);
    return period;
}

bool SalePeriod::IsOpen() const { return start <= Timer::Time() && Timer::Time() < end; }

std::string SalePeriod::Text() const {
    const std::string pattern = ToLocalizedString("date_pattern_short");
    return start.Text(pattern) + " ~ " + end.Text(pattern);
}

bool IsSummerPromotionOpen() {
    return SalePeriod::Of(ProductOf(SpecialPackageType::GoogleSummerPromotion)).IsOpen() &&
           Player::GetDynamicSeasonEventData().IsValid();
}

bool IsExclusiveBought(std::string_view pid) {
    const ShopProduct& shop = Player::GetShopProduct();
    const std::map<std::string_view, int32_t> marks{{"google_only_package_gem_1", shop._googleOnlyPackagGem1Purchase},
                                                    {"google_only_package_gem_2", shop._googleOnlyPackagGem2Purchase},
                                                    {"google_only_package_eq", shop._googleOnlyPackagEqPurchase},
                                                    {"google_only_package_pet", shop._googleOnlyPackagPetPurchase}};
    return ValueOr(marks, pid) == 1;
}

// ---- What they give

std::vector<RewardData> Contents(const ShopSpecData& product) {
    std::vector<RewardData> rewards;
    // One line can unfold into several rewards. Those without a cell to show them are taken out
    // afterwards.
    for (const auto& [key, count] : product.RewardLines())
        for (const RewardData& reward : Utils::GetStringToData(key, count)) rewards.push_back(reward);
    std::erase_if(rewards, Utils::HasNoCell);
    return rewards;
}

std::vector<RewardData> PaidSeasonRewards() {
    std::vector<RewardData> sums;
    for (const PassStep& step : SeasonPassRules::Steps()) {
        if (!step.paid.reward) continue;
        const RewardData& reward = *step.paid.reward;
        // Type, id and grade must all agree before counts are added: two steps with 100 gems each
        // become one entry of 200. The entries keep the order in which the pass first names them.
        const auto like = std::ranges::find_if(sums, [&](const RewardData& sum) {
            return sum.itemType == reward.itemType && sum.itemIdx == reward.itemIdx && sum.grade == reward.grade;
        });
        if (like == sums.end()) sums.push_back(reward);
        else like->cnt += reward.cnt;
    }
    return sums;
}

std::vector<RewardData> BestSeasonRewards() {
    constexpr size_t kMost = 3;
    std::vector<RewardData> best = PaidSeasonRewards();
    // In descending order true comes before false, so gems lead whatever their grade, and the rest
    // follow by grade. The stable sort leaves equals in the order of the pass.
    std::ranges::stable_sort(best, std::greater(), [](const RewardData& reward) {
        return std::pair(reward.itemType == eItemType::Jewel, reward.grade);
    });
    // The minimum keeps a short list short; a plain resize to 3 would fill it up with blank
    // rewards.
    best.resize(std::min(best.size(), kMost));
    return best;
}

VipLeap LeapOf(SpecialPackageType type) {
    const auto leap = std::ranges::find(kVipLeaps, type, &VipLeap::type);
    if (leap == std::end(kVipLeaps)) return {type, 1, 1};
    // The start is held between the leap's own start and one level below its end. For the leap
    // from 4 to 6, level 2 gives 4 to 6, level 5 gives 5 to 6, and level 9 also gives 5 to 6, so
    // at least one level remains.
    return {type, std::clamp(VipRules::Level(), leap->before, leap->after - 1), leap->after};
}

bool IsVip(SpecialPackageType type) { return std::ranges::count(kVipLeaps, type, &VipLeap::type) > 0; }

// The check for a VIP kind is needed because LeapOf answers 1 to 1 for other kinds, which would
// count as reached from level 1 on.
bool IsReached(SpecialPackageType type) { return IsVip(type) && LeapOf(type).after <= VipRules::Level(); }

std::vector<RewardData> RewardsWithinReach(const VipLeap& leap) {
    std::vector<RewardData> rewards;
    // The level already held is left out: a leap from 4 to 6 gives the rewards of 5 and 6.
    // Resetting etcIdx touches only the copies in the result.
    for (int32_t level = leap.before + 1; level <= leap.after; level++)
        for (const RewardData& reward : VipRules::GetRewardDatas(level)) rewards.emplace_back(reward).etcIdx = 0;
    return rewards;
}

// ---- Offers with a choice

std::string GearKindKey(int32_t pick) {
    // Pick 3 gives "weapon_3" and pick 6 gives "package_eq_type_3". GearOfKind splits the picks at
    // the same place, so text and rows agree.
    return pick <= kWeaponKinds ? Format("weapon_{0}", pick) : Format("package_eq_type_{0}", pick - kKindMinusType);
}

std::vector<int32_t> GearOfKind(int32_t pick) {
    std::vector<int32_t> ids;
    for (const EquipmentSpecData* row :
         pick <= kWeaponKinds ? SpecDataManager::GetEquipmentSpecDatas(int(eEquipType::Weapon), kPickedGrade, pick)
                              : SpecDataManager::GetEquipmentSpecDatas(pick - kKindMinusType, kPickedGrade))
        ids.push_back(row->id);
    return ids;
}

std::vector<int32_t> PetsOfArea(int32_t pick) {
    std::vector<int32_t> ids;
    for (const PetSpecData* row : AllRows(SpecDataManager::GetPetSpecDataAll(), &PetSpecData::region, pick))
        ids.push_back(row->id);
    return ids;
}

bool ChooseGear(const std::vector<int32_t>& picks) {
    ShopProduct& shop = Player::GetShopProduct();
    // The number of picks chooses the list: one goes to the first pack, any other number to the
    // second. The chosen list is passed by reference, so Choose writes straight into the record.
    return Choose(picks, picks.size() == 1 ? shop.eqSpPack1 : shop.eqSpPack2, "ss_grade_eq_double_toast_message");
}

bool ChoosePets(const std::vector<int32_t>& picks) {
    ShopProduct& shop = Player::GetShopProduct();
    return Choose(picks, picks.size() == 1 ? shop.petSpPack1 : shop.petSpPack2, "ss_grade_pet_one_toast_message");
}

}  // namespace Offers
