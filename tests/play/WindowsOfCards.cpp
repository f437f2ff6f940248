// The monster cards and their panels.
#include "Windows.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"

namespace {

// Opens the card window with the feature unlocked and one card added, so that there is something
// to tap even on a record without cards. Further taps are joined to the script, and OpenDetail
// builds on this.
void OpenCards(const std::string& then) {
    PlayerDataManager::GetOption().monsterCardOpened = true;
    PlayerDataManager::AddMonsterCard(std::make_shared<MonsterCard>(12, 4, 3), "", "");
    Script::Run("open MonsterCard\nrun 1\n" + then);
}

void OpenDetail(const std::string& then) { OpenCards("tap tabInventory\nrun 0.5\ntap card\nrun 0.5\n" + then); }

const Views views{
    {"MonsterCardUpgrade", [] { OpenDetail("tap upgradeButton"); }},
    {"MonsterCard_Keys", [] { OpenCards("tap keyInfoButton"); }},
    {"MonsterCard_Odds", [] { OpenCards("tap oddsButton"); }},
    {"MonsterCard_Mileage", [] { OpenCards("tap mileageInfoButton"); }},
    {"MonsterCard_Bonus",
     [] {
         // Set before the window opens, so that it finds the mileage already there when it is
         // built.
         PlayerDataManager::GetPlayerData().monsterCardMileage = 100'000;
         OpenCards("");
     }},
    {"MonsterCard_Detail", [] { OpenDetail(""); }},
    {"MonsterCard_Synergy", [] { OpenDetail("tap detailPopup/synergy"); }},
    {"MonsterCard_Equip", [] { OpenDetail("tap equipButton"); }},
};

}  // namespace
