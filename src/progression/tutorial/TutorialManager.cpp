// The queue of steps, and what single steps do beside their dialogue.
#include "progression/tutorial/TutorialManager.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/UserConfiguration.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/canvas/Input.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"
#include "growth/model/Clovers.h"
#include "growth/model/RelicRecords.h"
#include "pets/model/PetRecords.h"
#include "progression/model/TutorialSwitch.h"
#include "progression/tutorial/TriggerSystem.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "rules/HeroOnField.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/Follower.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/SafeMode.h"

COMPONENT(TutorialManager)

namespace {

using Player = PlayerDataManager;

// Under the battery saver, or long after a touch, a lesson would stop the game for nobody.
bool SomebodyIsThere() { return !SafeMode::safeMode && Input::IdleSeconds() < TutorialManager::kAttentionSeconds; }

bool BossIsOnField() {
    const Node* boss = Follower::ins ? Follower::ins->boss.Get() : nullptr;
    return boss && boss->Active() && !boss->Get<Entity>()->IsDeath();
}

bool HasBossTalking(int step) {
    return std::ranges::any_of(SpecDataManager::GetDialogueSpecDatas(), [step](const DialogueSpecData& row) {
        return row.group == step && TutorialUIElement::IsBoss(row.talker);
    });
}

// Nobody wants to hear of him once he is gone.
bool IsAboutBoss(int step) {
    return step == Dialogue::kFirstBoss || step == Dialogue::kGimmicks || HasBossTalking(step);
}

// About a piece that the player has just been given.
bool IsAboutNewPiece(int step) { return step == Dialogue::kGradeUp || step == Dialogue::kBow; }

// The player does not have yet, or has used up, what the lesson would have him touch.
bool IsPointless(int step) {
    switch (step) {
        case Dialogue::kGradeUp:  // another lesson has ended since, and taken its piece along
            return TutorialManager::equipmentTutorialType == eEquipType::None;
        case Dialogue::kPets:
            return Player::GetAllPetBoxes().empty() || Player::GetAvailablePurificationSlotIndex() < 0;
        case Dialogue::kTeam:
            return Player::GetAllPets().empty();
        case Dialogue::kDeck:
            return Player::GetMonsterCards().empty();
        case Dialogue::kAuto:
            return BottomBar::IsAutoLocked();
        default:
            return false;
    }
}

// Automatic play swaps as soon as there are two weapons.
bool CanSwapToBow() {
    return HeroOnField::CurrentWeaponClass() != eWeaponClass::Bow && CvsInGame::ins->_swapCoolTime <= 0;
}

// A dialogue stops the game, so it costs no fight any time. But a boss has the stage to himself, and between two stages
// the field would stay dark for as long. What is about him or a new piece does not wait for that, nor for the windows
// and banners above them, except for a reward.
const Speaker& SpeakerOf(int step) {
    if (IsAboutBoss(step) || IsAboutNewPiece(step)) return Speaker::UrgentLesson;
    if (step == Dialogue::kTraining || step == Dialogue::kDungeons) return Speaker::GuidedLesson;
    return step == Dialogue::kFirstRush ? Speaker::RushLesson : Speaker::Lesson;
}

std::vector<DialogueSpecData> RowsOf(int step) {
    std::vector<DialogueSpecData> rows = SpecDataManager::GetDialogueSpecDatas();
    std::erase_if(rows, [step](const DialogueSpecData& row) { return row.group != step; });
    return rows;
}

}  // namespace

void TutorialManager::Created() {
    ins = this;
    canStartDialogue = true;
    isTutorialMode = skipFirstTutorial = false;
    lastStep = 0;
    ForgetEquipmentLesson();
    buttonSkipFirstTutorial->onClick += [this] { OnSkipFirstTutorial(); };
}

void TutorialManager::Initialize() {
    bool& finished = Player::GetGamePlayData().tutorialFinished;
    if (TutorialSwitch::IsOff() || UserConfiguration::SkipTutorial()) finished = true;
    if (!finished) return ins->StartStorySequence();
    ZTGame::ins->OnGameInitialized();
    AskForLostLessons();
}

// A game that ended before a lesson did has lost it.
void TutorialManager::AskForLostLessons() {
    if (Player::GetReturnCnt() == 1 && Player::CheckDialogueHistory(Dialogue::kRebirth)) Teach(Dialogue::kAfterRebirth);
    TriggerSystem::AskForLostLessons();
    Player::GetEquipmentInventory().CheckGatherTutorial(Player::GetEquipmentInventory().itemList);
    // The first one stays free until it was lit.
    Clovers::free = Player::CheckDialogueHistory(Dialogue::kClover) && !Clovers::WereUsed();
}

// ---- The queue

bool TutorialManager::IsSpeaking() {
    return !canStartDialogue ||
           (ins && std::ranges::any_of(ins->dialogueReserved, [](int step) { return ins->MayBegin(step); }));
}

bool TutorialManager::IsWaiting() { return IsDialogueReserved() && SomebodyIsThere(); }

bool TutorialManager::IsDue(int step) const {
    return (!canStartDialogue && step == lastStep) || std::ranges::count(dialogueReserved, step) > 0;
}

void TutorialManager::StartDialogue(int step) {
    if (!ins || TutorialSwitch::IsOff() || ins->IsDue(step)) return;
    if (step == Dialogue::kRelics && Player::CheckDialogueHistory(step)) return;
    if (IsAboutNewPiece(step)) ins->dialogueReserved.push_front(step);
    else ins->dialogueReserved.push_back(step);
    ins->HoldForGreeting();
}

void TutorialManager::Teach(int step) {
    if (!Player::CheckDialogueHistory(step)) StartDialogue(step);
}

void TutorialManager::EveryFrame() {
    FollowBoss();
    stepSeconds = canStartDialogue ? 0 : stepSeconds + Clock::realFrame;
    const bool hadTime = stepSeconds >= kAttentionSeconds;  // it may have begun long after the last touch
    if (hadTime && !isTutorialMode && !SomebodyIsThere() && tutorialUIElement->AwaitsPlayer()) PutOff();
    HoldForGreeting();
    if (!BossIsAppearing()) ExecuteDialogue();
}

void TutorialManager::FollowBoss() {
    if (BossIsOnField()) {
        bossSeconds += Clock::realFrame;
    } else if (std::exchange(bossSeconds, 0) > 0) {
        std::erase_if(dialogueReserved, IsAboutBoss);
    }
}

// A dialogue stops the game, so the boss has to be seen before.
bool TutorialManager::BossIsAppearing() const {
    constexpr double kBossAppearingSeconds = 0.45;
    return BossIsOnField() && bossSeconds < kBossAppearingSeconds;
}

// For that moment neither side strikes. A greeting that finds no room lets them fight.
void TutorialManager::HoldForGreeting() {
    const bool holds = canStartDialogue && BossIsAppearing() && std::ranges::any_of(dialogueReserved, [this](int step) {
                           return IsAboutBoss(step) && MayBegin(step);
                       });
    if (holds == std::exchange(holdsForGreeting, holds)) return;
    using enum GameEventManager::WorldEvent;
    GameEventManager::SendEvent(holds ? UpdateLock : UpdateUnlock);
}

void TutorialManager::ExecuteDialogue() {
    if (!canStartDialogue) return;
    const auto due = std::ranges::find_if(dialogueReserved, [this](int step) { return MayBegin(step); });
    if (due == dialogueReserved.end()) return;
    const int step = *due;
    dialogueReserved.erase(due);
    if (Dialogue::IsLearned(step)) {
        Player::AddDialogueHistory(step);
        GameEventManager::SendEvent(GameEventManager::TriggerEvent::DialogueEnd, step);  // another may follow it
    } else if (!IsPointless(step)) {
        BeginStep(step);
    }
}

bool TutorialManager::MayBegin(int step) const {
    if (isTutorialMode) return !Busy::AtWindow();
    const bool isGreeted = BossIsOnField() && HasBossTalking(step);
    return (SomebodyIsThere() || isGreeted) && SpeakerOf(step).MaySpeak();
}

void TutorialManager::BeginStep(int step) {
    const double toSee = PopupManager::IsAnyOpened() ? 1.5 : 0.5;  // the player was about to touch something else
    PopupManager::CloseAll();
    if (HeroEntity* hero = ZTEntity::GetHeroEntity()) hero->StopSpeech();
    LeftSideButtonTabs::Hide();
    GameUIManager::ShowAll();
    if (Navigator::ins) Navigator::ins->StopNavigate();
    tutorialUIElement->HideLesson();

    canStartDialogue = false;
    lastStep = step;
    ResetDialogueEvents(step);
    if (step == Dialogue::kRebirth) CvsInGame::ShowRebirthButton(true);
    if (step == Dialogue::kClover) Clovers::free = true;
    if (step == Dialogue::kGimmicks) DimField();
    Input::IgnorePresses(toSee);
    tutorialUIElement->ShowDialogue(RowsOf(step), step);
}

void TutorialManager::DimField() {
    constexpr int kAboveUnits = 9999;
    levelBgFade->layer = 0;
    levelBgFade->order = kAboveUnits;
    levelBgFade->color = Color{0, 0, 0}.WithAlpha(0.25);
    levelBgFade->node->SetActive(true);
    AtEnd([this] { levelBgFade->node->SetActive(false); });
}

// Whoever was reading has left. The game goes on, and the lesson begins anew for the player who comes back.
void TutorialManager::PutOff() {
    const int step = std::exchange(lastStep, 0);
    if (step == Dialogue::kClover) Clovers::free = false;
    dialogueReserved.push_front(step);
    tutorialUIElement->StopRoutines();
    tutorialUIElement->Close();
    canStartDialogue = true;
}

void TutorialManager::AddDialogueEvent(DialogueEvent dialogueEvent) {
    if (ins) ins->reservedDialougeEvent.push_back(std::move(dialogueEvent));
}

void TutorialManager::ResetDialogueEvents(int step) {
    tutorialUIElement->OnDialogueEvent.clear();
    for (const DialogueEvent& event : reservedDialougeEvent)
        if (event.stepIndex == step) tutorialUIElement->OnDialogueEvent.push_back(event.onDialogueEvent);
    if (isTutorialMode) AddFirstRunEvents(step);

    tutorialUIElement->CheckTutorialImageEvent = [step](int row) {
        if (step == Dialogue::kGradeUp && row == 2) PointAtPieceToUpgrade();
        if (step == Dialogue::kBow && row == 3) PointAtBow();
        if (step == Dialogue::kBow && row == 5) TutorialUIElement::cancel = !CanSwapToBow();
        if (step == Dialogue::kAfterRebirth && row == 1)
            TutorialUIElement::cancel = Player::GetRelicsDataSet().GetRelicCnt() > 0;
    };
}

void TutorialManager::AtEnd(std::function<void()> call) {
    tutorialUIElement->OnDialogueEvent.push_back([call = std::move(call)](int row) {
        if (row == TutorialUIElement::kEnd) call();
    });
}

// Only now was it seen: one that a kill cuts short begins anew at the next start.
void TutorialManager::OnStepEnded() {
    if (lastStep != kShopStep) Player::AddDialogueHistory(lastStep);
    ForgetEquipmentLesson();
    canStartDialogue = true;
}

void TutorialManager::CancelDialogue(int group) {
    tutorialUIElement->StopRoutines();
    tutorialUIElement->OnEndDialogue(group);
}

// ---- The box

void TutorialManager::HideDialogueCanvas() {
    if (ins) ins->tutorialUIElement->SetCanvasShown(false);
}

// Not yet, when the one window has made way for the other, as the band of a level-up does.
void TutorialManager::ShowDialogueCanvas() {
    if (ins) ins->tutorialUIElement->SetCanvasShown(!Busy::GetsReward());
}

void TutorialManager::NextPage() {
    if (ins) ins->tutorialUIElement->NextPage();
}

Node* TutorialManager::IconHand() { return ins ? ins->tutorialUIElement->iconHand : nullptr; }
