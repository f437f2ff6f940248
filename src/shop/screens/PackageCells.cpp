/*
 * Fills the block of a package with its rewards, title and state of purchase, and gives the cells
 * of gear and pets their pictures. PackageRoot looks up the product first and changes nothing when
 * it has no row. Otherwise it passes the price on to the inner CellProduct and shows the block
 * last.
 */
#include "shop/screens/PackageCells.h"

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentSpecs.h"
#include "pets/model/PetRecords.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/TimePacks.h"
#include "shop/screens/CellProduct.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(PackageRoot)
COMPONENT(PackageEqCell)
COMPONENT(PackagePetCell)

constexpr size_t kMostLargeCells = 3;
constexpr Vec2 kLargeCell{104, 104}, kSmallCell{68, 68};

// A package without a title of its own goes by its name.
static std::string TitleOf(const std::string& keyName) {
    const std::string key = keyName + "_Title", title = ToLocalizedString(key);
    // A missing text comes back as its own key. If "pack_Title" has no text, title equals
    // "pack_Title", and the text of "pack" is taken.
    return title != key ? title : ToLocalizedString(keyName);
}

void PackageRoot::Init(const std::vector<RewardData>& rewardDatas, int32_t specId) {
    const ShopSpecData* product = SpecDataManager::GetShoptSpecData(specId);
    if (!product) return;
    // Three rewards keep cells of 104 by 104; a fourth brings them down to 68 by 68.
    if (rewardGrid) rewardGrid->cell = rewardDatas.size() > kMostLargeCells ? kSmallCell : kLargeCell;
    // The loop runs over the cells, not the rewards: with six cells and four rewards, the last two
    // are hidden.
    for (size_t i = 0; i < cellRewards.size(); i++) {
        cellRewards[i]->node->SetActive(i < rewardDatas.size());
        if (i < rewardDatas.size()) cellRewards[i]->Init(rewardDatas[i], false, false, true);
    }
    const bool bought = TimePacks::IsBought(specId);
    goPurchaseComplete->SetActive(bought);
    if (cellProduct) {
        cellProduct->Init(specId);
        cellProduct->node->SetActive(!bought);
    }
    node->SetActive(true);
    Localize(txtPackageTitle, [keyName = product->key_name] { return TitleOf(keyName); });
    RefreshVipUI(specId);
}

void PackageRoot::RefreshVipUI(int32_t specId) {
    const ShopSpecData* product = SpecDataManager::GetShoptSpecData(specId);
    if (vipTag && product) vipTag->Show(*product);
}

constexpr int kGradeSS = 5;  // of all that packs let the player choose

void PackageEqCell::Init(int32_t id) {
    eqId = id;
    if (const auto* row = SpecDataManager::GetEquipmentSpecData(eqId))
        imgEqIcon->sprite = GameResourceManager::GetEquipmentIcon(row->group, kGradeSS);
    node->SetActive(true);
}

// Unlike the cell for gear, this one does not show itself; that is left to the caller.
void PackagePetCell::Init(int32_t petIdx) {
    petId = petIdx;
    imgPet->sprite = GameResourceManager::GetPetSprite(Pet::GetSpriteId(petId, kGradeSS));
}
