#include "dungeons/screens/StartDungeon.h"

#include "ads/BuyForAd.h"
#include "analytics/AppEventButton.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/time/PeriodicItem.h"
#include "dungeons/model/DungeonRecords.h"
#include "rules/RewardFormulas.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"

namespace {

bool CheckStart(const DungeonEntry& entry) { return Dungeons::CheckEntry(entry) && CheckStageIsFree(); }

void Sweep(const DungeonEntry& entry) {
    if (entry.dungeon == eDungeon::Gold) ZTGame::ins->_goldStageCount = Utils::GetGoldDungeonReward(entry.level);
    ZTGame::ins->DungeonClearReward(Dungeons::GetStageType(entry.dungeon), -1, -1);
    Dungeons::OnSwept();
}

void BeginRun(const DungeonEntry& entry) {
    ZTSound::PlaySound("sfx_scene_change");
    ZTSound::StopBgm();
    ZTGame::ins->EnterStage(Dungeons::GetStageType(entry.dungeon), false);
    PopupManager::Close(PopupType::Dungeon);
}

void Enter(const DungeonEntry& entry, bool isFreeEnter) {
    Dungeons::UseToken(entry.dungeon, isFreeEnter);
    ZTGame::ins->_diff = entry.level;
    if (entry.dungeon == eDungeon::Scroll)
        ZTGame::ins->_selectEnhanceData =
            PlayerDataManager::GetEnhanceDungeonDataSet().GetEnhanceDungeonData(entry.level);
    if (entry.IsSweep()) Sweep(entry);
    else BeginRun(entry);
    Dungeons::ReportEntry(entry, isFreeEnter);
}

void EnterForAd(const DungeonEntry& entry) {
    BuyForAd("dungeon_free_enter" + NumberText(int(entry.dungeon)),
             {.available = [entry] { return Dungeons::GetToken(entry.dungeon)->adFreeCount > 0; },
              .grant =
                  [entry] {
                      if (CheckStart(entry)) Enter(entry, false);
                  },
              .unavailableAlert = "ui_alert_not_enough_dungeon_token"});
}

}  // namespace

bool CheckStageIsFree() {
    if (ZTGame::ins && ZTGame::ins->IsFree()) return true;
    Announce::Alert("dungeon_alert_busy");
    return false;
}

void StartDungeon(const DungeonEntry& entry) {
    if (!CheckStart(entry)) return;
    const PeriodicItem* token = Dungeons::GetToken(entry.dungeon);
    if (!token) return Enter(entry, false);
    const bool hasToken = token->Count() > 0;
    if (!hasToken && token->adFreeCount < 1) return Announce::Alert("ui_alert_not_enough_dungeon_token");
    if (hasToken) Enter(entry, true);
    else EnterForAd(entry);
    AppEventDataContainer::LogButtonInteractionDetail((hasToken ? "free_enter_" : "ad_enter_") + token->key, "dungeon",
                                                      "enter");
}
