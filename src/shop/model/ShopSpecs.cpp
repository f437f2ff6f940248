/*
 * Turns product rows into what the shop works with. An offer's kind and its store id are looked up
 * in one table, in either direction. The five item columns and five count columns shrink to lists,
 * which RewardLines pairs into rewards. VipPoints reads a number out of a text tag and answers 0
 * where it cannot.
 */
#include "shop/model/ShopSpecs.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <utility>

#include "shop/model/OfferSpecs.h"

namespace {

// The search runs from the top and the first match wins. So GetPID(Vip12New) gives
// "special_pack_vip_12_new", while both ids lead back to Vip12New; a former name must stay below
// the present one.
constexpr std::pair<SpecialPackageType, std::string_view> kOffers[] = {
    {SpecialPackageType::Vip4, "special_pack_vip_4"},
    {SpecialPackageType::SeasonPass, "special_pack_season_pass"},
    {SpecialPackageType::Equipment1, "special_pack_eq_1"},
    {SpecialPackageType::Equipment2, "special_pack_eq_2"},
    {SpecialPackageType::Pet1, "special_pack_pet_1"},
    {SpecialPackageType::Pet2, "special_pack_pet_2"},
    {SpecialPackageType::Gem1, "special_pack_gem_1"},
    {SpecialPackageType::Vip11, "special_pack_vip_11"},
    {SpecialPackageType::Vip6, "special_pack_vip_6"},
    {SpecialPackageType::Gem2, "special_pack_gem_2"},
    {SpecialPackageType::Gem3, "special_pack_gem_3"},
    {SpecialPackageType::Gem4, "special_pack_gem_4"},
    {SpecialPackageType::Gem5, "special_pack_gem_5"},
    {SpecialPackageType::Gem6, "special_pack_gem_6"},
    {SpecialPackageType::Gem7, "special_pack_gem_7"},
    {SpecialPackageType::Vip8, "special_pack_vip_8"},
    {SpecialPackageType::Vip10, "special_pack_vip_10"},
    {SpecialPackageType::Vip12New, "special_pack_vip_12_new"},
    {SpecialPackageType::Vip12New, "special_pack_vip_12"},  // its former name, still read
    {SpecialPackageType::Vip13, "special_pack_vip_13"},
    {SpecialPackageType::Vip14, "special_pack_vip_14"},
    {SpecialPackageType::GoogleOnlyEq, "google_only_package_eq"},
    {SpecialPackageType::GoogleOnlyPet, "google_only_package_pet"},
    {SpecialPackageType::NoAd, "package_no_ad"},
    {SpecialPackageType::StarterPack1, "package_starter_1"},
    {SpecialPackageType::StarterPack2, "package_starter_2"},
    {SpecialPackageType::StarterPack3, "package_starter_3"},
    {SpecialPackageType::StarterPack4, "package_starter_4"},
    {SpecialPackageType::StarterPack5, "package_starter_5"},
    {SpecialPackageType::GoogleSummerPromotion, "google_summer_package"},
};

// `member` picks the column to compare, so one search serves both directions. The reference points
// into the constant table and outlives the call.
const auto& FindOffer(const auto& wanted, auto member) {
    const auto found = std::ranges::find(kOffers, wanted, member);
    // There is no fallback to None: a caller whose id may belong to an ordinary product must
    // expect the exception.
    if (found == std::end(kOffers)) throw std::out_of_range("undefined access to special package");
    return *found;
}

}  // namespace

std::string ShopSpecData::GetPID(SpecialPackageType type) {
    return std::string(FindOffer(type, &std::pair<SpecialPackageType, std::string_view>::first).second);
}

SpecialPackageType ShopSpecData::GetPackageType(std::string_view pid) {
    return FindOffer(pid, &std::pair<SpecialPackageType, std::string_view>::second).first;
}

std::vector<std::string> ShopSpecData::GetItemIdList() const {
    std::vector<std::string> items = {item_1, item_2, item_3, item_4, item_5};
    // Dropping blanks moves later items forward, so a position matches its column only in a row
    // filled without a gap.
    std::erase(items, "");
    return items;
}

std::vector<int32_t> ShopSpecData::GetItemCntList() const {
    std::vector<int32_t> counts = {item_cnt_1, item_cnt_2, item_cnt_3, item_cnt_4, item_cnt_5};
    // Zeros go in the same way, so a reward line needs a count other than 0 to stay beside its
    // item.
    std::erase(counts, 0);
    return counts;
}

std::vector<RewardLine> ShopSpecData::RewardLines() const {
    const auto items = GetItemIdList();
    const auto counts = GetItemCntList();
    std::vector<RewardLine> lines;
    // Items "gem" and "costume" with counts 50 and 1 give two lines; a third item without a count
    // is left out.
    for (size_t i = 0; i < std::min(items.size(), counts.size()); i++) lines.push_back({items[i], counts[i]});
    return lines;
}

int32_t ShopSpecData::VipPoints() const {
    // Three letters and one character come before the digits: in "vip_300" they start at index 4.
    // "vip_" alone is too short and gives 0.
    constexpr size_t kNumberStart = 4;
    if (kr.find("vip") == std::string::npos || kr.size() <= kNumberStart) return 0;
    int32_t points = 0;
    const char* end = kr.data() + kr.size();
    // The number must reach the end of the text: "vip_30a" stops at the "a" and gives 0. A number
    // too large for int32_t leaves points at 0.
    return std::from_chars(kr.data() + kNumberStart, end, points).ptr == end ? points : 0;
}
