// The queue of steps, and what single steps do beside their dialogue.
#include "progression/tutorial/TutorialManager.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "engine/world/Visual.h"
#include "growth/model/Clovers.h"
#include "progression/model/TutorialSwitch.h"
#include "progression/tutorial/TutorialImage.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"

COMPONENT(TutorialManager)

namespace {

using Player = PlayerDataManager;

constexpr int kWaveSteps[] = {7, 16, 18, 19};  // dropped in a dungeon and between two stages

bool FitsTheStage(int step) {
    const bool needsWave = std::ranges::count(kWaveSteps, step) > 0;
    return !needsWave || (!ZTGame::ins->_isCoroutine && ZTGame::ins->_stageType == eStageType::Wave);
}

bool RewardIsShown() {
    return PopupManager::IsOpened(PopupType::PopupReward) || PopupManager::IsOpened(PopupType::OfflineProgress);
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
    if (TutorialSwitch::IsOff()) finished = true;
    if (finished) ZTGame::ins->OnGameInitialized();
    else ins->StartStorySequence();
}

// With the tutorial switched off a dialogue stays due, and every boss would close the window that is open.
void TutorialManager::MakeRoomForDialogue() {
    if (!TutorialSwitch::IsOff()) PopupManager::CloseAll();
}

// ---- The queue

bool TutorialManager::IsQueued(int step) const { return std::ranges::count(dialogueReserved, step) > 0; }

void TutorialManager::StartDialogue(int step) {
    if (!ins || TutorialSwitch::IsOff() || ins->IsQueued(step)) return;
    if (step == Dialogue::kGradeUp || step == Dialogue::kBow) return void(ins->WaitForRewarded(step));
    if (step == Dialogue::kRelics && Player::CheckDialogueHistory(step)) return;
    ins->dialogueReserved.push_back(step);
    ins->ExecuteDialogue();
}

// These steps are about a piece that the player has just been given. No running lesson loses its windows to them.
Routine TutorialManager::WaitForRewarded(int step) {
    dialogueReserved.push_front(step);
    co_await Until([this, step] { return !IsQueued(step) || (canStartDialogue && !RewardIsShown()); });
    if (!IsQueued(step)) co_return;
    PopupManager::CloseAll();
    ExecuteDialogue();
}

void TutorialManager::ExecuteDialogue() {
    if (dialogueReserved.empty() || !canStartDialogue) return;
    if (Navigator::ins) Navigator::ins->StopNavigate();
    GameUIManager::ShowAll();
    const int step = dialogueReserved.front();
    dialogueReserved.pop_front();
    tutorialUIElement->HideLesson();

    if (FitsTheStage(step)) return BeginStep(step);
    for (const DialogueEvent& event : std::vector(reservedDialougeEvent))  // its trigger may hold the units
        if (event.stepIndex == step) event.onDialogueEvent(TutorialUIElement::kEnd);
}

void TutorialManager::BeginStep(int step) {
    canStartDialogue = false;
    lastStep = step;
    Player::AddDialogueHistory(step);
    ResetDialogueEvents(step);

    if (step == Dialogue::kRebirth) CvsInGame::ShowRebirthButton(true);
    if (step == Dialogue::kFirstBoss) ZTEntity::GetHeroEntity()->_updateLock = true;
    if (step == Dialogue::kClover) Clovers::free = true;
    if (step == Dialogue::kGimmicks) {
        constexpr int kAboveUnits = 9999;
        ZTEntity::GetHeroEntity()->_updateLock = false;
        levelBgFade->layer = 0;
        levelBgFade->order = kAboveUnits;
        levelBgFade->color = Color{0, 0, 0}.WithAlpha(0.25);
        levelBgFade->node->SetActive(true);
        AtEnd([this] { levelBgFade->node->SetActive(false); });
    }
    tutorialUIElement->ShowDialogue(RowsOf(step), step);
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
    };
}

void TutorialManager::AtEnd(std::function<void()> call) {
    tutorialUIElement->OnDialogueEvent.push_back([call = std::move(call)](int row) {
        if (row == TutorialUIElement::kEnd) call();
    });
}

void TutorialManager::OnStepEnded() {
    ForgetEquipmentLesson();
    canStartDialogue = true;
    if (ins) ins->ExecuteDialogue();
}

void TutorialManager::CancelDialogue(int group) {
    tutorialUIElement->StopRoutines();
    tutorialUIElement->OnEndDialogue(group);
}

// ---- The box

void TutorialManager::HideDialogueCanvas() {
    if (ins) ins->tutorialUIElement->SetCanvasShown(false);
}

void TutorialManager::ShowDialogueCanvas() {
    if (ins) ins->tutorialUIElement->SetCanvasShown(true);
}

void TutorialManager::NextPage() {
    if (ins) ins->tutorialUIElement->NextPage();
}

void TutorialManager::SetFocus(std::string_view key) {
    if (ins) ins->tutorialUIElement->SetHoleImage(TutorialImage::Find(key));
}

void TutorialManager::CloseFocus() {
    if (!ins) return;
    if (canStartDialogue) ins->tutorialUIElement->SetHoleImage(nullptr);
    else ins->CancelDialogue(lastStep);
}

Node* TutorialManager::IconHand() { return ins ? ins->tutorialUIElement->iconHand : nullptr; }
