// The way into the tutorial's stage, and out of it.
#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "battle/units/HeroEntity.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Tween.h"
#include "progression/missions/MissionUI.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/Follower.h"
#include "ui/frame/GameUIManager.h"

void ZTGame::StartTutorialLevel() {
    NewAppEvent::InitialLaunchFunnel(eFunnel::FIRST_DIALOGUE_STARTED, -1);
    TutorialManager::HideCanvas();
    TutorialManager::FadeOut();
    GameUIManager::SetMoveInput(false);
    GameUIManager::GetMissionUI()->Hide();
    _stageType = eStageType::Tutorial;
    RefreshBgm(_stageType);
    ResetStage(0, 1.5);
    TutorialManager::ShowCurtain();
    Later(0.1, [this] {
        heroEntity->node->position = {5, 2};
        WalkHero(5, 3).Id(StepId("MOVE_HERO_")).OnEnd([this] {
            heroEntity->SetAnimation(eState::Idle, true);
            if (!TutorialManager::skipFirstTutorial) TutorialManager::StartDialogue(Dialogue::kArrival);
        });
    });
}

void ZTGame::ExitTutorial() {
    NewAppEvent::InitialLaunchFunnel(eFunnel::FIRST_DIALOGUE_ENDED, -1);
    PlayerDataManager::GetGamePlayData().tutorialFinished = true;
    AppEventManager::AttributionCustomEvent::TutorialComplete();
    TutorialManager::FadeIn();
    GameUIManager::SetMoveInput(true);
    Later(2, TutorialManager::OnTutorialEnd);
    Later(2.1, [this] {
        heroEntity->_updateLock = false;
        TutorialManager::ShowCanvas();
        _stageType = eStageType::Wave;
        EnterStage(eStageType::Wave, false);
        if (Follower::ins) Follower::ins->forceCorrectMode = false;
        PlayerDataManager::AppendSave();
        TutorialManager::RestoreHiddenElements();
    }).Id(StepId("ExitTutorial_ENTER_STAGE"));
    Later(2.5, TutorialManager::FadeOut);
    Later(5, [] {
        GameUIManager::GetMissionUI()->Show();
        GameUIManager::GetMissionUI()->Unfold();
    });
}
