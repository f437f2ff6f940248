/*
 * Follows the boss timer frame by frame and turns each fight into one diary entry. A fight opens
 * when the timer runs at a stage with a reward boss, and from then on the frames' game time is
 * summed. When the timer stops, the records tell how it ended. A stage other than 0 marks a fight
 * as open, so it is cleared last, once the entry is written.
 */
#include "GuardianFights.h"

#include "Diary.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Clock.h"
#include "engine/platform/Loop.h"
#include "stage/loop/Ladder.h"
#include "stage/loop/WaveDungeon.h"

using Player = PlayerDataManager;

void GuardianFights::Watch() {
    Scenes::Root().AddChild("guardian fights")->Add<GuardianFights>()->node->SetActive(true);
}

void GuardianFights::AfterFrame() {
    const bool fighting = WaveDungeon::ins && WaveDungeon::ins->BossTimerEnabled();
    if (fighting && stage == 0 && Ladder::RewardBoss(Player::GetStage(), Player::GetBestStage())) {
        stage = Player::GetStage();
        seconds = 0;
        // Kept to tell a loss from a mere departure: only a count above this one, when the timer
        // stops, means defeat.
        defeats = Player::GetGamePlayData().wavefailCount;
    }
    if (stage == 0) return;
    seconds += Clock::gameFrame;
    if (fighting) return;
    const bool won = Player::GetBestStage() > stage, lost = Player::GetGamePlayData().wavefailCount > defeats;
    if (won || lost) Diary::NoteFight(stage, seconds, won);  // else the hero has left for a dungeon
    stage = 0;
}
