// What lies over the field only at times.
#include "Windows.h"
#include "battle/field/ZTEntity.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Tween.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"

namespace {

// Brings the battle to moments that pass quickly and leaves them on the screen as views. The table
// at the end enters each under its name when the program starts, and its function runs only when
// the view is opened. Here the fight goes on just until the wanted node appears, and is halted
// before the last second runs.
void FightUntil(const std::string& name) {
    ZTEntity::ins->enabled = true;
    Script::Run("until " + name + " 300");
    ZTEntity::ins->enabled = false;
    Script::Run("run 1");
}

void OpenAllFeatures() {
    Script::Run("run 1");
    PlayerDataManager::GetOption().reinforceOpened = true;
    CvsInGame::RefreshDungeonTitleUI(eStageType::Wave);
    CvsInGame::UpdateReinforceButton();
    CvsInGame::ShowRebirthButton(true);
    for (const auto& button : CvsInGame::ins->node->Find("featureButtons")->children) button->SetActive(true);
}

// The rush would go on to fade and enter a stage. Both tweens carry the node's id in their names
// and are killed here.
void StopInMidRush() {
    ZTGame::ins->Rush();
    Script::Run("run 4");
    Tweens::Kill("Rebirth_FadeStage" + std::to_string(ZTGame::ins->node->id));
    Tweens::Kill("Rebirth_EnterStage" + std::to_string(ZTGame::ins->node->id));
}

const Views views{
    {"HudButtons", OpenAllFeatures, View::kAdvancedRecord},
    {"Rush", StopInMidRush, View::kAdvancedRecord},
    {"LevelUpBand", [] { FightUntil("levelUpBand"); }, View::kNewRecord},
    {"BossBar", [] { FightUntil("bossBar"); }, View::kNewRecord},
};

}  // namespace
