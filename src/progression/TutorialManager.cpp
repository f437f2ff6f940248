/*
 * Picks the way into the game: with the tutorial finished in the player's record, it goes straight
 * to OnGameInitialized.
 */
#include "progression/TutorialManager.h"

#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "stage/ZTGame.h"

void TutorialManager::Initialize() {
    if (PlayerDataManager::GetGamePlayData().tutorialFinished) ZTGame::ins->OnGameInitialized();
    else NotBuilt("tutorial: tell the story");
}
