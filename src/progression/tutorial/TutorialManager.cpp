#include "progression/tutorial/TutorialManager.h"

#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"

void TutorialManager::Initialize() {
    if (PlayerDataManager::GetGamePlayData().tutorialFinished) ZTGame::ins->OnGameInitialized();
    else NotBuilt("tutorial: tell the story");
}

// A dialogue that is never played stays due, so every boss would close the window that the player has open.
void TutorialManager::MakeRoomForDialogue() {
    if (!kStartAsIfFinished) PopupManager::CloseAll();
}
