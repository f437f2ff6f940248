#include "Windows.h"
#include "core/PlayerPrefEx.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"

namespace {

// With the waiting time shown, and without the explanation that covers its first opening.
void OpenRebirth() {
    PlayerPrefEx::setInt("rebirth_tutorial", 1);
    PlayerDataManager::GetPlayerData().SetReturnTime(300);
    PopupManager::Open(PopupType::Rebirth);
}

const Views views{{"Rebirth", OpenRebirth}};

}  // namespace
