// Rebirth and rush: the hero flies out of the stage, and the next stage change lands it far down or up the ladder.
#include <algorithm>

#include "battle/field/SlowMotion.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/PlayerPrefEx.h"
#include "core/Truncate.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Tween.h"
#include "engine/world/Camera.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/Rebirth.h"
#include "progression/tutorial/TutorialManager.h"
#include "shop/model/SeasonPass.h"
#include "skills/caster/SkillEntity.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/CvsRush.h"
#include "stage/hud/RushButton.h"
#include "stage/loop/HeroFlight.h"
#include "stage/loop/Ladder.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/BackgroundSpawner.h"
#include "stage/scenery/Follower.h"
#include "ui/frame/GameUIManager.h"

namespace {

using Player = PlayerDataManager;
using Event = GameEventManager::TriggerEvent;

constexpr double kFlightDistance = 75;

bool IsNextDialogue(int step, int after) {
    return Player::CheckDialogueHistory(after) && !Player::CheckDialogueHistory(step);
}

void SetActiveUiCanvas(bool active) {
    GameUIManager::Instance->gameUICanvas->enabled = GameUIManager::Instance->bottomCanvas->enabled = active;
    if (active) GameUIManager::GetMissionUI()->Show();
    else GameUIManager::GetMissionUI()->Hide();
}

// Draws the camera back for a rush, and answers how to undo that.
std::function<void()> WidenView() {
    Camera* camera = Camera::Main();
    const auto get = [camera] { return camera->size; };
    const auto set = [camera](double size) { camera->size = size; };
    Change(camera->node, get, set, 11, 2);
    return [set, size = camera->size, speed = std::exchange(Follower::ins->cameraTrackingSpeed, 0.15)] {
        set(size);
        Follower::ins->cameraTrackingSpeed = speed;
    };
}

}  // namespace

// ---- What both share

// The modes stop before any monster is removed, or the wave would count as cleared. The input stays locked until the
// hero has landed, so that no dungeon is entered in between.
void ZTGame::LeaveStage() {
    Tweens::Kill(StepId("StageClear_2"));
    Tweens::Kill(StepId("StageClear"));
    Tweens::Kill(StepId("MOVE_HERO_"));
    EndSlowMotion();  // the hero flies in game time, and the rush counts its stages in real time
    SkillEntity::AllSkillCoolTimeReset();
    heroEntity->StopSpeech();  // what he said of this fight
    regionName.Stop();         // the landing has its own
    StopDungeon();
    EndPlay();
    GameUIManager::HideAll();
}

Routine ZTGame::AwaitStageChange() {
    _isCoroutine = true;
    if (_isChangeStage) co_await Until([this] { return !_isChangeStage; });
    _isCoroutine = false;
    SetSides(false);
}

void ZTGame::SetSides(bool active) {
    if (backgroundSpawner->Current) backgroundSpawner->Current->sideBg->SetActive(active);
}

void ZTGame::Land() {
    flight->Land();
    Follower::ForceMove(heroEntity->GetPosition());
    SetSides(true);
    EnterStage(eStageType::Wave, false);
}

// ---- Rebirth

bool ZTGame::Rebirth() {
    if (!IsFree()) return false;
    _isRebirthing = rushLock = true;
    LeaveStage();
    _tempBgIdx = Ladder::Region(Player::GetStage()) - 1;
    _rebirthStoneCnt = Rebirth::Stones();
    Rebirth::Perform();
    if (PlayerPrefEx::getInt("RUSH_BTN_NOTI") == 0) GameHost::SetNotification(RushButton::kRedDot, true);
    FlyBack();
    return true;
}

// The hero leaves from where he stands: the stage that was to come would be the first one already.
void ZTGame::DropNextStage() {
    constexpr double kFadeIn = 0.35;
    if (!Tweens::Running(StepId("ResetStage")) || !backgroundSpawner->Current) return;
    Tweens::Kill(StepId("ResetStage"));
    _isChangeStage = false;
    heroEntity->ResetEntity();
    InGameFade(0, kFadeIn);
}

Routine ZTGame::FlyBack() {
    constexpr double kHeight = 4.7, kLookUp = 3.2;
    DropNextStage();
    co_await AwaitStageChange();
    ZTSound::PlaySound("sfx_hero_rebirth_01");
    flight->TakeOff(HeroFlight::Kind::Rebirth);
    Node* camera = Camera::Main()->node;
    const double eyeLevel = camera->position.y;
    MoveYTo(camera, eyeLevel + kLookUp, 0.8).Curve(Ease::InOutSine).Delay(1.5);

    co_await Seconds(2.56);
    InGameFade(1, 3.3);
    flight->Fly(kHeight, -kFlightDistance, 6).OnEnd([=, this] {
        camera->position.y = eyeLevel;
        Land();
    });
}

void ZTGame::EndRebirth() {
    ZTSound::PlaySound("sfx_hero_rebirth_02");
    _isRebirthing = false;
    Later(1.5, [this] { ShowRebirthReward(); });
}

void ZTGame::ShowRebirthReward() {
    GameUIManager::ShowAll();
    const RewardData stones(eItemType::Stone, Truncate<int32_t>(double(std::exchange(_rebirthStoneCnt, 0))));
    GameUIManager::ShowReward(eRewardPopupType::Dungeon, ToLocalizedString(TextKey::kReborn), "", {stones},
                              [] { GameEventManager::SendEvent(Event::ReturningCount, Player::GetReturningCount()); });
    if (IsNextDialogue(Dialogue::kAfterRebirth, Dialogue::kRebirth) && Player::GetReturnCnt() == 1) {
        CvsInGame::ShowRushButton(true);
        TutorialManager::StartDialogue(Dialogue::kAfterRebirth);
    }
    OnEventRebirth();
    rushLock = false;
}

// ---- Rush

void ZTGame::Rush() {
    if (!IsFree()) return;
    _isRush = true;
    LeaveStage();
    ZTEntity::ins->EnemyAllKill();
    FlyAhead();
}

Routine ZTGame::FlyAhead() {
    SetActiveUiCanvas(false);
    const auto restoreView = WidenView();
    co_await AwaitStageChange();
    cvsRush->Init(2.2);
    ZTSound::PlaySound("sfx_hero_rush_stage");
    flight->TakeOff(HeroFlight::Kind::Rush);
    Later(2.15, [this] { RunRush(); });
    constexpr double kLanding = 5.5;
    Later(kLanding - CvsRush::kFadeSeconds, [this] { cvsRush->FadeOut(); }).Id(StepId("Rebirth_FadeOverlay"));
    Later(kLanding, [this, restoreView] {
        cvsRush->Close();
        SetActiveUiCanvas(true);
        restoreView();
        PayRush();
        Land();
    }).Id(StepId("Rebirth_EnterStage"));
}

void ZTGame::RunRush() {
    SkillEntity::AllSkillCoolTimeReset();
    cvsRush->ShowButton(true);
    cvsRush->CheckRushFadeDelay(1, 1.5);
    flight->Fly(4.2, kFlightDistance, 9);
    if (IsNextDialogue(Dialogue::kFirstRush, Dialogue::kAfterRebirth))
        Later(0.3, [] { TutorialManager::StartDialogue(Dialogue::kFirstRush); });
    Later(2.5, [this] {
        cvsRush->ShowButton(false);
        InGameFade(1, 1);
    }).Id(StepId("Rebirth_FadeStage"));
}

void ZTGame::ResetartRush() {
    if (!Tweens::Running(StepId("Rebirth_EnterStage"))) return;
    flight->Surge();
    Tweens::Restart(StepId("Rebirth_FadeStage"));
    Tweens::Restart(StepId("Rebirth_FadeOverlay"));
    Tweens::Restart(StepId("Rebirth_EnterStage"));
}

void ZTGame::PayRush() {
    const RushRun& run = cvsRush->run;
    run.TakeTickets();
    GameUIManager::OnRushButtonClicked();  // a mission counts rushes
    // The reward for the time away may have led there already, when its advertisement has paid on the way.
    const uint64_t stage = Player::GetStage();
    Player::AddStage(std::max(run.reachedStage, stage) - stage);
    AddExp(Truncate<int>(double(run.tally.exp)));
    Player::AddGold(run.tally.gold, "Rush", "RushReward");
    Player::AddSkillStone(run.tally.skillPoints, "Rush", "RushReward");
    Utils::AddSeasonPoint(eSeasonQuestType::Rush, run.activations, int(eStageType::Wave));
    GameHost::ForceSaveUserData();
}

void ZTGame::EndRush() {
    ZTSound::PlaySound("sfx_hero_rebirth_02");
    _isRush = false;
    GameUIManager::ShowAll();
    OnEventRebirth();
    GameEventManager::SendEvent(Event::RushCount, Player::GetGamePlayData().rushCount);
}
