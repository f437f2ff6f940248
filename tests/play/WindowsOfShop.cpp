// The panels of the shop.
#include "Windows.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "shop/screens/ShopDetails.h"

namespace {

void ShowPacks(int32_t first, int32_t second) {
    PlayerDataManager::GetShopProduct()._randPackId1 = first;
    PlayerDataManager::GetShopProduct()._randPackId2 = second;
    Script::Run("open Shop\nrun 1");
}

void ShowCagePanel() {
    ShowPacks(29, 30);
    Script::Run("tap petPackInfo");
}

void ShowBonusOfDraws() {
    PlayerDataManager::GetPlayerData().equipmentMilage = 100'000;
    Script::Run("open Shop\nrun 1\ntap tabSummon");
}

const Views views{
    {"Shop_BonusGear", ShowBonusOfDraws, View::kAdvancedRecord},
    {"Shop_Cage", ShowCagePanel, View::kAdvancedRecord},
    {"Shop_Keys", [] { ShowPacks(32, 33); }, View::kAdvancedRecord},
    {"Shop_DrawAgain", [] { Script::Run("open Shop\nrun 1\ntap tabSummon\nrun 1\ntap eqDraw2/btnBuy\nrun 12"); },
     View::kAdvancedRecord},
    {"Shop_Gear", [] { Script::Show("shop/GearPanel")->GetBelow<EquipmentDetail>().front()->Init(1); },
     View::kNewRecord},
};

}  // namespace
