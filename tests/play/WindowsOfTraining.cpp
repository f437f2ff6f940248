// The views of training, clovers, costumes and titles that a plain opening does not reach.
#include "Windows.h"
#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "growth/model/Clovers.h"
#include "growth/model/TitleSystem.h"

namespace {

void OfferACostume() {
    PlayerDataManager::GetPlayerData().obscuredlevel = 30;
    Script::Run("open Hero\nrun 1\ntap tabSkin\nrun 0.5\ntap btnBuy");
}

// The best costume is that of a festival which is over by then.
void AskHowToGet() {
    Timer::Start(Timer::Time().AddSeconds(150 * 24 * 3600));
    PlayerDataManager::GetPlayerData().DynamicSeasonEvent.UpdateDynamicSpecData();
    PlayerDataManager::GetPlayerData().obscuredlevel = 30;
    Script::Run("open Hero\nrun 1\ntap tabSkin\nrun 0.5\ntap buttonOrder\nrun 0.5\ntap btnHowToGet");
}

void LightClovers() {
    Clovers::ActivateBuff(0);
    Clovers::ActivateBuff(1);
    PlayerDataManager::GetPlayerData().clover.AddExp(1, 5000);
    Script::Run("open PopupClover");
}

const Views views{
    {"Reinforce_Info", [] { Script::Run("open Reinforce\nrun 1\ntap buttonInfo"); }},
    {"PopupClover_Lit", LightClovers},
    {"Hero_CostumePurchase", OfferACostume, View::kNewRecord},
    {"Hero_CostumeHowToGet", AskHowToGet, View::kNewRecord},
    {"Title_Gain", [] { TitleSystem::TryAddTitle(3); }},
    {"Title_Worn",
     [] {
         TitleSystem::CheckPreviousTitle(3);
         Script::Run("open Title\nrun 1\ntap equipButton");
     }},
};

}  // namespace
