#include "shop/screens/TimePackShelf.h"

#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "rules/Rewards.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/TimePacks.h"
#include "shop/screens/CellProduct.h"
#include "shop/screens/PackageCells.h"
#include "shop/screens/PopupShop.h"
#include "shop/screens/ShopDetails.h"
#include "ui/widgets/Ticker.h"

COMPONENT(TimePackShelf)

void TimePackShelf::Created() {
    constexpr double kRebuildSeconds = 10;
    petPackInfo->onClick += [this] { PopupShop::ins->OnClickCage(*packPet->cellProduct.Get()); };
    // Asking for the end begins the next cycle when it is due.
    ShowCountdown(
        txtPackEndTime, [] { return PlayerDataManager::GetShopProduct().GetRandPackEndTime(true); },
        Utils::GetClockText);
    TickWhileShown(
        node, [this] { PackageSettingUI(); }, kRebuildSeconds);
}

void TimePackShelf::PackageSettingUI() {
    const auto holdsPetPack = [](int slot) {
        const ShopSpecData* pack = TimePacks::InSlot(slot);
        return pack && pack->id == TimePacks::kPetPack;
    };
    ShowSlot(1);
    ShowSlot(2);
    if (holdsPetPack(1) || holdsPetPack(2) || TimePacks::PetPackStage() == ePetPackStage::Open) ShowPetPack();
    else packPet->node->SetActive(false);
    if (holdsPetPack(1)) packPet->node->SetFirst();
    else packPet->node->SetLast();
}

void TimePackShelf::ShowSlot(int slot) {
    PackageRoot& view = *packageRoots.at(size_t(slot - 1));
    const ShopSpecData* pack = TimePacks::InSlot(slot);
    const auto contents = pack && pack->id != TimePacks::kPetPack ? TimePacks::Contents(*pack) : std::nullopt;
    if (contents) view.Init(*contents, pack->id);
    else view.node->SetActive(false);
}

void TimePackShelf::ShowPetPack() {
    const ShopSpecData* pack = SpecDataManager::GetShoptSpecData(TimePacks::kPetPack);
    const CageSpecData* cage = pack ? SpecDataManager::GetCageSpec(Utils::GetCageID(pack->item_1)) : nullptr;
    if (!cage) return packPet->node->SetActive(false);
    cageDetailMini->Init(*cage, pack->item_cnt_1);
    if (const auto contents = TimePacks::Contents(*pack)) packPet->Init(*contents, pack->id);
}
