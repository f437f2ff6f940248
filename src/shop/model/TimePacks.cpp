/*
 * Fills two shop slots with packs drawn at random from the live rows of the shop table. The drawn
 * ids, and the one costume and one piece of gear that the packs share, are kept in the player's
 * shop record, through which these functions work together. A sale reaches NoteSale, which empties
 * the slot and draws again. Contents turns a pack's reward lines into the rewards to show, and
 * draws the costume first if one is needed.
 */
#include "shop/model/TimePacks.h"

#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/WeaponClass.h"
#include "engine/base/Random.h"
#include "equipment/model/Bag.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/Rewards.h"
#include "rules/TimingFormulas.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/ShopSpecs.h"

namespace {

ShopProduct& Shop() { return PlayerDataManager::GetShopProduct(); }
// Any slot but 1 means the second. The reference lets Refill write to the record directly.
int32_t& IdInSlot(int slot) { return slot == 1 ? Shop()._randPackId1 : Shop()._randPackId2; }
bool HasCostume(const ShopSpecData* pack) { return pack && pack->item_1 == "costume"; }

// Looks through three parts for each weapon class, and keeps the costumes of this grade that the
// player does not own.
Rows<SkinSpecData> MissingCostumes(int32_t grade) {
    constexpr int32_t kCostumeParts = 3;
    Rows<SkinSpecData> missing;
    for (int32_t weapon = 1; weapon <= kWeaponClasses; weapon++)
        for (int32_t part = 1; part <= kCostumeParts; part++)
            for (const SkinSpecData* skin : SpecDataManager::GetSkinSpecDatas(weapon, part, grade))
                if (!PlayerDataManager::GetSkinDataSet().IsHaveSkin(skin->id)) missing.push_back(skin);
    return missing;
}

// Cards open late, and fate dice are for SSS pieces.
bool IsOfUse(const RewardLine& line) {
    const eItemType type = Utils::GetStringToItemType(line.key);
    if (type == eItemType::CardPoint3) return PlayerDataManager::GetOption().monsterCardOpened;
    return type != eItemType::TranscendenceDice || Equipment::HasSSSEquipment();
}

}  // namespace

// The cast needs the state's numbers to follow the enum: 0 is Close, 1 is Open and 2 is TimePack.
ePetPackStage TimePacks::PetPackStage() { return ePetPackStage(Utils::GetPetPackageState()); }

const ShopSpecData* TimePacks::InSlot(int slot) {
    // Both 0, when no pack fitted, and -1, which Refill sets for a moment, read as empty.
    return IdInSlot(slot) > 0 ? SpecDataManager::GetShoptSpecData(IdInSlot(slot)) : nullptr;
}

bool TimePacks::IsBought(int32_t productId) {
    return productId == Shop()._packPurchaseComplete1 || productId == Shop()._packPurchaseComplete2;
}

RewardData TimePacks::EntryOf(const RewardLine& line) {
    const eItemType type = Utils::GetStringToItemType(line.key);
    if (type == eItemType::Skin) return {type, 0, Shop()._randPackCostumeId, line.count};
    if (type == eItemType::Eq) return {type, 0, Shop()._randPackEquipmentId, line.count};
    if (type != eItemType::Cage && type != eItemType::OpenCage) return {type, line.count};
    const CageSpecData* cage = SpecDataManager::GetCageSpec(Utils::GetCageID(line.key));
    return cage ? RewardData(eItemType::Cage, line.count, cage->id, cage->grade) : RewardData(eItemType::None, 0);
}

std::optional<std::vector<RewardData>> TimePacks::Contents(const ShopSpecData& pack) {
    std::vector<RewardData> entries = Utils::EqPackageContents(pack);
    if (!entries.empty()) return entries;
    for (const RewardLine& line : pack.RewardLines()) {
        // This must come before EntryOf, which reads the costume id that RandoCostume stores.
        if (Utils::GetStringToItemType(line.key) == eItemType::Skin && !RandoCostume(line.count, false))
            return std::nullopt;
        entries.push_back(EntryOf(line));
    }
    return entries;
}

bool TimePacks::RandoCostume(int32_t grade, bool force) {
    constexpr int32_t kBestGrade = 5;
    const int32_t present = Shop()._randPackCostumeId;
    // Without force, a costume already drawn stays until the player owns it, so that showing the
    // pack again does not change it.
    if (!force && present != 0 && !PlayerDataManager::GetSkinDataSet().IsHaveSkin(present)) return true;
    const Rows<SkinSpecData> candidates = MissingCostumes(grade);
    if (candidates.empty()) return false;
    const SkinSpecData* drawn = Random::Pick(candidates);
    Shop()._randPackCostumeId = drawn->id;
    return drawn->grad <= kBestGrade;
}

int32_t TimePacks::GetRandomPack(int slot) {
    const ShopProduct& shop = Shop();
    Rows<ShopSpecData> pool = SpecDataManager::GetShopTimeProductSpecData(
        "timePack", shop._eqPurchaseComplte1, shop._eqPurchaseComplte2, shop._randPackId1, shop._randPackId2);
    // The record has room for one costume, so two costume packs side by side would have to share
    // it.
    if (HasCostume(InSlot(slot == 1 ? 2 : 1))) std::erase_if(pool, HasCostume);
    if (pool.empty()) return 0;
    const ShopSpecData* pack = Random::Pick(pool);
    // Forced, so that a newly placed costume pack gets a fresh draw even if the old costume is
    // still not owned.
    return !HasCostume(pack) || RandoCostume(pack->item_cnt_1, true) ? pack->id : 0;
}

void TimePacks::Refill(int32_t boughtId) {
    for (const int slot : {1, 2}) {
        if (IdInSlot(slot) != boughtId) continue;
        IdInSlot(slot) = -1;  // so that the same pack may come again
        IdInSlot(slot) = GetRandomPack(slot);
    }
}

void TimePacks::NoteSale(const ShopSpecData& product) {
    if (product.product_type != "timePack") return;
    Refill(product.id);
    EndPetPackOffer();
}

void TimePacks::EndPetPackOffer() { Shop()._petPackBuy = 1; }

Rows<ShopSpecData> SpecDataManager::GetShopTimeProductSpecData(std::string_view productType, int32_t eqBuy1,
                                                               int32_t eqBuy2, int32_t etcIdx1, int32_t etcIdx2) {
    constexpr int32_t kPetPack = 33, kBought = 2;
    const int32_t leftOut[] = {eqBuy1, eqBuy2, etcIdx1, etcIdx2};
    // One line that is of no use to the player keeps the whole pack out of the draw, and row 33
    // joins only once the pet pack's state is 2.
    return AllRows(Spec().spec_shop, [&](const ShopSpecData& row) {
        return row.live != 0 && row.product_type == productType && std::ranges::count(leftOut, row.id) == 0 &&
               (row.id != kPetPack || Utils::GetPetPackageState() == kBought) &&
               std::ranges::all_of(row.RewardLines(), IsOfUse);
    });
}
