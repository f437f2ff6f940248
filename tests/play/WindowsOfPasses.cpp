// The panels of the passes and of VIP.
#include "Windows.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/ShopRecords.h"

namespace {

using Player = PlayerDataManager;

void FillSeasonChest() {
    SeasonPassInfo& pass = Player::GetSeasonPassInfo();
    pass._obscuredStep = SpecDataManager::GetSeasonPassSpecCnt();
    pass._jewelStep = SeasonPassRules::ChestMaxLevel();
    pass._jewelChest = pass._jewelStep * SeasonPassInfo::GetJewelReward(0);
    for (int32_t step = 0; step < pass._obscuredStep; step++) pass._freeRewarded.push_back(step);
    Script::Run("open PopupSeasonPass");
}

void MakeLastOfferOfStagePass() {
    Player::GetStagePassDataSet().SetTimeClaimedAllFreeRewards(true);
    Script::Run("open StagePassBuy");
}

const Views views{
    {"PopupSeasonPass_FullChest", FillSeasonChest, View::kNewRecord},
    {"PopupSeasonPass_Info", [] { Script::Run("open PopupSeasonPass\nrun 1\ntap buttonInfo"); }, View::kNewRecord},
    {"StagePassBuy_LastOffer", MakeLastOfferOfStagePass, View::kNewRecord},
    {"StagePass_Info", [] { Script::Run("open StagePass\nrun 1\ntap buttonInfo"); }, View::kNewRecord},
    {"PopupVip_Info", [] { Script::Run("open PopupVip\nrun 1\ntap buttonInfo"); }, View::kNewRecord},
};

}  // namespace
