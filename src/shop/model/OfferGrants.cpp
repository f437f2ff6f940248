/*
 * Turns bought special offers into rewards, grants them and shows the result. Each claim builds a
 * list of rewards, passes it through GrantAll and announces what comes back from there. The gear
 * and pet packs read the picks saved in the shop record, and the step-up package reads the choice
 * stored for its step, so a choice must be saved before its claim runs. The step-up parser only
 * builds lists, which lets a window use it as a preview.
 */
#include "shop/model/OfferGrants.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameSession.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/Rewards.h"
#include "shop/model/OfferRules.h"
#include "shop/model/Offers.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/StepUp.h"

namespace {

using Player = PlayerDataManager;
using Rewards = std::vector<RewardData>;

using Offers::kPickedGrade;

// An offer that came without picks, as from the mailbox, draws from all kinds. So does a pick that names none.
template <class Row>
Rewards DrawPicks(std::vector<int32_t> picks, int32_t idx, const Rows<Row>& all, int32_t (*pickOf)(const Row&),
                  eItemType type, int Row::*id) {
    constexpr float kSecondsBetweenReveals = 4;
    // The second pack holds two pieces and the first one. The -1 matches no kind, so each such
    // pick falls through to the whole list below.
    if (picks.empty()) picks.assign(idx == 2 ? 2 : 1, -1);
    Rewards drawn;
    for (const int32_t pick : picks) {
        // Each pick filters a fresh copy, because erase_if would otherwise leave nothing for a
        // second pick of another kind. Two equal picks draw independently and may give the same
        // row.
        Rows<Row> candidates = all;
        std::erase_if(candidates, [&](const Row* row) { return pickOf(*row) != pick; });
        RewardData reward(type, 1, Random::Pick(candidates.empty() ? all : candidates)->*id, kPickedGrade);
        // The delay grows with the number already drawn: 0 seconds for the first reward, 4 for the
        // second.
        reward.etcData = kSecondsBetweenReveals * float(drawn.size());
        drawn.push_back(reward);
    }
    return drawn;
}

// The four weapon classes come first, then the other types.
int32_t EquipmentPick(const EquipmentSpecData& row) {
    // Must stay the reverse of Offers::GearOfKind, which takes 3 off again: a row of type 2 that
    // is no weapon answers to pick 5, just past the weapon classes 1 to 4.
    return row.eq_type == int(eEquipType::Weapon) ? row.eq_class : row.eq_type + 3;
}
int32_t PetPick(const PetSpecData& row) { return row.region; }

Rows<EquipmentSpecData> EquipmentOfGrade(int32_t grade) {
    return AllRows(SpecDataManager::GetEquipmentSpecDatas(), &EquipmentSpecData::grade, grade);
}

// In the order in which the table first names each kind.
std::vector<Rows<EquipmentSpecData>> KindsOfGrade(int32_t grade) {
    std::vector<Rows<EquipmentSpecData>> kinds;
    for (const EquipmentSpecData* row : EquipmentOfGrade(grade)) {
        // Comparing with the front row is enough, since a group only takes rows of the same type
        // and class. A row without a group opens a new one and becomes its front. The resulting
        // order gives `select` its meaning, so reordering the table's kinds changes what a stored
        // choice stands for.
        const auto kind = std::ranges::find_if(kinds, [&](const auto& rows) {
            return rows.front()->eq_type == row->eq_type && rows.front()->eq_class == row->eq_class;
        });
        (kind != kinds.end() ? *kind : kinds.emplace_back()).push_back(row);
    }
    return kinds;
}

Rewards SelectableEquipment(int32_t grade, int32_t select) {
    auto kinds = KindsOfGrade(grade);
    // A position out of range goes to the nearest kind: 7 among five kinds becomes 4. The check
    // for an empty list comes first, as clamp needs an upper bound that is not below the lower
    // one.
    if (select != Utils::kEveryChoice && !kinds.empty())
        kinds = {kinds[size_t(std::clamp(select, 0, int32_t(kinds.size()) - 1))]};
    Rewards pieces;
    // The piece within a kind is drawn anew on every call; only the kind follows from `select`.
    for (const auto& kind : kinds) pieces.emplace_back(eItemType::Eq, 0, Random::Pick(kind)->group, grade);
    return pieces;
}

std::string StepKey(int32_t step) { return Format("package_step_up_{0}", step); }

RewardData StarterReward(const RewardLine& line) {
    int32_t skinId = 0;
    // The call fills in skinId, which only the skin branch below uses.
    Utils::GetShopItemToType(line.key, skinId);
    const eItemType type = Utils::GetStringToItemType(line.key);
    if (type != eItemType::Skin) return {type, line.count};
    const SkinSpecData* skin = SpecDataManager::GetSkinSpecData(skinId);
    if (!skin) return {eItemType::None, 0};
    // A skin the player already has is replaced by gems to the amount of its price. A skin without
    // a row becomes a reward of type None, so the line still yields an entry.
    if (Player::GetSkinDataSet().IsHaveSkin(skinId)) return {eItemType::Jewel, skin->price_value};
    return {type, 0, skinId, skin->grad};
}

}  // namespace

// Any idx but 2 reads the first list of picks. The rewards carry the row's group as their id, not
// the row's own id, unlike the pets below.
void Utils::EqSpPack(int32_t idx, const ShopSpecData& spec) {
    const ShopProduct& shop = Player::GetShopProduct();
    const Rewards pieces = DrawPicks(idx == 2 ? shop.eqSpPack2 : shop.eqSpPack1, idx, EquipmentOfGrade(kPickedGrade),
                                     EquipmentPick, eItemType::Eq, &EquipmentSpecData::group);
    ShowPurchase(spec, "special_pack_title_equipment", GrantAll(pieces, Format("EqSpPack{0}", idx), "SpecialPackage"));
}

void Utils::PetSpPack(int32_t idx, const ShopSpecData& spec) {
    const ShopProduct& shop = Player::GetShopProduct();
    const Rewards pets =
        DrawPicks(idx == 2 ? shop.petSpPack2 : shop.petSpPack1, idx, AllRows(SpecDataManager::GetPetSpecDataAll()),
                  PetPick, eItemType::Pet, &PetSpecData::id);
    ShowPurchase(spec, "special_pack_title_fairy", GrantAll(pets, Format("PetSpPack{0}", idx), "SpecialPackage"));
}

void Utils::ClaimStepUpPackageReward(const ShopSpecData& spec) {
    // Searches from the last step down and ends at 0 when no step has this product's name; then
    // nothing is granted or shown.
    int32_t step = StepUp::kSteps;
    while (step > 0 && spec.key_name != StepKey(step)) step--;
    if (step == 0) return;

    GamePlayData& play = Player::GetGamePlayData();
    // The maximum keeps the reached level from falling when a lower step is claimed after a higher
    // one.
    play.stepUpPackageLevel = std::max(play.stepUpPackageLevel, step);
    Rewards rewards;
    if (const auto slots = ParseStepUpPackageReward(step, play.GetStepSelected(step)))
        for (const Rewards& slot : *slots) rewards.insert(rewards.end(), slot.begin(), slot.end());
    ShowPurchase(spec, "step_up_purchased", GrantAll(rewards, spec.key));
}

// One `select` serves all three slots, and slots with a fixed reward ignore it. A slot with an
// unknown key gives an empty list, so the positions of the others stay as they are.
std::optional<std::vector<Rewards>> Utils::ParseStepUpPackageReward(int32_t step, int32_t select) {
    const ShopSpecData* row = FirstRow(SpecDataManager::GetShoptSpecDatas(), &ShopSpecData::key_name, StepKey(step));
    if (!row) return std::nullopt;
    return std::vector{ParseShopSpecReward(row->item_1, row->item_cnt_1, select),
                       ParseShopSpecReward(row->item_2, row->item_cnt_2, select),
                       ParseShopSpecReward(row->item_3, row->item_cnt_3, select)};
}

Rewards Utils::ParseShopSpecReward(std::string_view item_key, int32_t cnt, int32_t select) {
    if (item_key == "gem" || item_key == "skillStone") return {RewardData(GetStringToItemType(item_key), cnt)};
    if (item_key == "selectable_4_grade_equipment") return SelectableEquipment(4, select);
    if (item_key == "selectable_5_grade_equipment") return SelectableEquipment(5, select);
    return {};
}

void Utils::ClaimGoogleSummerPromotionPack(const ShopSpecData& spec) {
    constexpr size_t kSlots = 3;
    // Settled before the grant, so that TellSummerPromotion no longer finds the promotion held
    // back and does not announce it after the purchase.
    OfferRules::SettleSummerPromotion();
    Rewards rewards;
    // Lines beyond the third are passed over.
    for (const auto& [key, count] : spec.RewardLines())
        if (rewards.size() < kSlots) rewards.emplace_back(GetStringToItemType(key), count);
    ShowPurchase(spec, "google_summer_promotion_purchased", GrantAll(rewards, spec.key, "SpecialPackage"));
}

void Utils::ClaimStarterPack(const ShopSpecData& spec) {
    Rewards rewards;
    for (const RewardLine& line : spec.RewardLines()) rewards.push_back(StarterReward(line));
    rewards = GrantAll(std::move(rewards), spec.key, "SpecialPackage");
    // This time starts the ten minutes' pause in OfferRules before another starter pack is
    // offered.
    GameSession::lastStarterPackBuyTime = Timer::TimeString();
    Announce::Reward(eRewardPopupType::Shop, ToLocalizedString(spec.key_name + "_title"), "", rewards,
                     VipReward(spec, "popup_special_pack"));
}
