#include "shop/model/ProductBuy.h"

#include "analytics/NewAppEvent.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Resources.h"
#include "shop/model/ShopSpecs.h"

void Utils::ProductBuy(const ShopSpecData* spec, const std::string& orderId) {
    if (!spec) return;
    NotBuilt("shop: grant a product by the rule of its key");
    AddIAPHistory(*spec, orderId);
    GameHost::ForceSaveUserData();
    NewAppEvent::StateInfo();
}

void Utils::ProductBuy(std::string_view pid, const std::string& orderId) {
    ProductBuy(SpecDataManager::GetShoptSpecData(pid), orderId);
}

void Utils::AddIAPHistory(const ShopSpecData& spec, const std::string& orderId) {
    if (spec.IsSoldForMoney())
        PlayerDataManager::GetPlayerData().iapHistory.AddHistory(Timer::TimeString(), spec.pid, orderId);
}
