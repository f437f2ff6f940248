#include "Bot.h"

#include "../FollowTutorial.h"
#include "Chores.h"
#include "GuardianFights.h"
#include "Hands.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Clock.h"
#include "engine/platform/Loop.h"
#include "equipment/model/Wearing.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/OutsideScreen.h"

static constexpr double kBetweenLooks = 0.5, kBetweenChores = 45;
static constexpr double kLongestStandstill = 300;

static bool IsFighting() { return ZTGame::ins->_isPlaying && Clock::scale > 0; }
static bool IsOnLadder() { return ZTGame::ins->_stageType == eStageType::Wave; }

static bool IsTaught() {
    return ActionArcadeSystem::IsTutorial() || !PlayerDataManager::GetGamePlayData().tutorialFinished;
}

static bool IsFree() { return IsFighting() && IsOnLadder() && !ZTGame::ins->_isCoroutine && !IsTaught(); }

void Bot::Play(double seconds) {
    if (!Hands::WaitUntil([] { return GameHost::Initialized; }, 30)) throw std::runtime_error("no game is running");
    if (!std::exchange(watchesFights, true)) GuardianFights::Watch();
    if (habits.newcomer) diary.NoteNews();  // a lesson may lead him to some before he is first free
    for (const double end = Clock::real + seconds; Clock::real < end; Hands::Wait(kBetweenLooks)) Look();
    diary.NoteNews();
}

void Bot::PrepareToLeave(double secondsAway) {
    while (!IsOnLadder()) Play(1);
    const bool isAtItsBest = PlayerDataManager::GetNowBestStage() * 10 >= PlayerDataManager::GetBestStage() * 9;
    const bool isWorthIt = climb.IsStuck() || Climb::IsBackAfter(secondsAway);
    if (isAtItsBest && isWorthIt && Hands::WaitUntil(IsFree, 10)) Climb::TryRebirth();
}

void Bot::Look() {
    Loop::laysOut = IsTaught() || Guide::IsRunning();
    if (IsFighting() || lastFight == 0) lastFight = Clock::real;
    if (Clock::real > lastFight + kLongestStandstill) throw std::runtime_error("the game stands still");

    if (OutsideScreen::IsAnyShown()) return void(Hands::Tap("closeAd"));  // it is there once the reward is earned
    if (!TutorialManager::canStartDialogue && TutorialManager::lastStep == Dialogue::kBeaten) isAdvised = true;
    if ((IsTaught() || habits.newcomer) && FollowTutorial()) return;
    if (PopupManager::IsAnyOpened()) return Hands::DismissTopWindow();
    if (!IsOnLadder()) return dungeons.Watch();
    if (!IsFree()) return;
    if (Guide::IsRunning() || habits.newcomer) diary.NoteNews();
    if (habits.newcomer) return PlayAsNewcomer();
    Guide::SwitchOnAutoPlay();
    guide.Follow();

    if (PopupManager::IsAnyOpened() || !IsFree()) return;
    if (WantsRebirth() && Climb::TryRebirth()) return;
    if (Clock::real >= nextChores) return DoChores();
    if (!Climb::TryRush()) dungeons.TryEnter();
}

// He watches the fight, and now and then the mission bar.
void Bot::PlayAsNewcomer() {
    if (Navigator::IsPointing()) Guide::FollowHand();
    if (Clock::real < nextChores || !IsFree()) return;
    nextChores = Clock::real + kBetweenChores;
    guide.Follow();
    if (Guide::AsksFor(Objective::complete_dungeon)) {
        guide.TryTheRoute();
        dungeons.EnterShown();
    }
    if (IsFree()) HeedTheOwl();
}

// What her lessons tell him to do where no hand leads.
void Bot::HeedTheOwl() {
    if (PlayerDataManager::CheckDialogueHistory(Dialogue::kMastery)) Chores::SpendMasteryPoints();
    if (!isAdvised || Guide::AsksFor(Objective::reinforce)) return;  // the guide leads to the training first
    isAdvised = false;
    Chores::Train();
    Equipment::AutoEquip();
}

bool Bot::WantsRebirth() {
    return habits.hasty || PlayerDataManager::GetReturnCnt() == 0 || (climb.IsStuck() && Climb::IsBackAfter(0));
}

void Bot::DoChores() {
    nextChores = Clock::real + kBetweenChores;
    Chores::ClaimRewards();
    Chores::PlayEvents();
    Chores::SpendGems(habits);
    Chores::TendGear(habits);
    Chores::SpendMasteryPoints();
    Chores::TendPets();
    Chores::TendCards();
    if (habits.training) Chores::Train();
    if (habits.skills) Chores::TendSkills();
    if (habits.relics) Chores::TendRelics();
    if (habits.clovers) Chores::LightClovers();
    diary.NoteNews();
}
