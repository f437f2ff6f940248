// The start of play, and the way from one stage into the next.
#include "stage/loop/ZTGame.h"

#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "battle/units/HeroEntity.h"
#include "cards/model/MonsterCardSystem.h"
#include "core/GameEventManager.h"
#include "core/Lists.h"
#include "data/ZTSound.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Camera.h"
#include "events/model/SeasonEventSystem.h"
#include "growth/model/ReinforceStatSystem.h"
#include "pets/companions/SoulEntity.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/Rebirth.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/RushFormulas.h"
#include "rules/TimingFormulas.h"
#include "skills/caster/SkillEntity.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/CvsRush.h"
#include "stage/loop/HeroFlight.h"
#include "stage/loop/Ladder.h"
#include "stage/scenery/BackgroundSpawner.h"
#include "stage/scenery/Follower.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/SafeMode.h"

COMPONENT(ZTGame)

namespace {

using Player = PlayerDataManager;

constexpr double kFadeOut = 0.35, kFadeIn = 1.5;
constexpr double kWalkingSpeed = 3;

void ClosePopupsForDungeon(eStageType type) {
    if (type != eStageType::Wave && !SafeMode::safeMode) PopupManager::CloseAll();
}

void CountSession() {
    Profile& profile = Player::GetPlayerData().profile;
    if (Player::IsFirst) {
        profile.dayCountCheck = 1;
        profile.RefreshDayCount();
    }
    profile.AddSessionCount();
}

void OpenFeatures() {
    if (!Player::GetOption().shopOpened) {
        Player::ShopOpenCheck();
        CvsInGame::RefreshDailyRwdBtn();
    }
    Player::PetOpenCheck();
    Player::MonsterCardOpenCheck();
    if (!Rebirth::IsLessonDue()) return;
    CvsInGame::ShowRebirthButton(true);
    TutorialManager::StartDialogue(Dialogue::kRebirth);
}

}  // namespace

void ZTGame::Created() {
    ins = this;
    rushLock = false;
    Screen::KeepAwake(true);
    VipInfo::OnLevelUp.Add(this, HeroEntity::RefreshSkinForce);
    MonsterCardSystem::OnSetRewardWaiting.Add(this, [this] {
        cardRewards.Stop();
        cardRewards = ShowRewardByWaiting();
    });
}

Routine ZTGame::Start() {
    using enum GameEventManager::PetEvent;
    co_await Until([] { return CvsInGame::ins && ActionArcadeSystem::Initialized; });
    for (const auto event : {EquipPet, RefreshPet})
        GameEventManager::RegisterEventHandler(event, this, [this](auto&) { PetRefreshIngame(); });
    heroEntity->node->SetActive(true);
    heroEntity->RefreshWeaponEq();
    PetRefreshIngame();
    if (Player::GetGamePlayData().tutorialFinished) {
        _isChangeStage = true;  // a flight that begins now waits for this stage, or it would be fought on the way
        ResetStage(0.1, kFadeIn);
        _tempBgIdx = Ladder::Region(Player::GetStage()) - 1;
    }
    for (WeaponProficiency& proficiency : Player::GetSkillDataSet().weaponProficiencies)
        proficiency.OnChangeWeaponProficiency.Add(this, [&proficiency] { OnWeaponLevelUp(proficiency); });
    CountSession();
    QuarixAnalyticsManagerWrapper::GameReadyEvent();
    QuarixAnalyticsManagerWrapper::LogCloverBuffLevel();
    VipInfo::NotiCheck();
    SeasonEventSystem::CheckNoti();
    SeasonPassInfo::CheckNoti();
    UpdateRushCool();
}

void ZTGame::OnGameInitialized() {
    _stageType = eStageType::Wave;
    Later(0.25, [this] {
        RefreshShopNoti();
        InGameFade(0, 0.5);
    });
}

Routine ZTGame::UpdateRushCool() {
    while (true) {
        Utils::UpdateRushCool();
        co_await RealSeconds(1);
    }
}

Tween& ZTGame::Later(double seconds, std::function<void()> step) { return After(seconds, std::move(step)).For(this); }

bool ZTGame::IsBossStage(uint64_t stage) {
    return int64_t(stage) >= Utils::GetFirstBossStage() && stage % Utils::WAVE_BOSS_INTERVAL == 0;
}

void ZTGame::EnterStage(eStageType type, bool force) {
    Tweens::Kill(StepId("StageClear_2"));
    Tweens::Kill(StepId("StageClear"));
    if (force || !_isCoroutine) ChangeStage(type, force);
}

Routine ZTGame::ChangeStage(eStageType type, bool force) {
    constexpr int kStagesBetweenRests = 50;
    const bool dungeon = type != eStageType::Wave;
    _isCoroutine = true;
    if (dungeon) {
        GameUIManager::HideAll();
        CvsInGame::RefreshDungeonTitleUI(type);
    }
    if (_isChangeStage && !force) co_await Until([this] { return !_isChangeStage; });
    ClosePopupsForDungeon(type);

    _isCoroutine = false;
    _isChangeStage = true;
    _lostName = _lostNumber = "";
    RefreshShopNoti();
    if (dungeon) {
        SkillEntity::AllSkillCoolTimeReset();
        GameUIManager::ShowAll();
    }
    const eStageType left = std::exchange(_stageType, type);
    BottomBar::UpdateAuto();
    if (left != type && left != eStageType::Tutorial) CvsInGame::RefreshDungeonTitleUI(type);
    ReinforceStatSystem::OnStageType(type);
    EndPlay();
    InGameFade(1, kFadeOut, IsBgChangeUI() && !dungeon);
    heroEntity->_updateLock = true;
    const bool beaten = lostLastFight && !dungeon && !IsFlying();
    if (!heroEntity->IsDeath() && !Tweens::Running(StepId("MOVE_HERO_"))) {
        if (beaten) heroEntity->SetAnimation(eState::Idle, true);
        else WalkHero(kFadeOut * kWalkingSpeed, kFadeOut).Id(StepId("MOVE_HERO_"));
    }

    const bool rests = _waveCnt >= kStagesBetweenRests;
    ResetStage(rests ? 2 : 1.5, kFadeIn);
    if (!rests) co_return;
    _waveCnt = 0;
    Player::GetPlayerData().profile.RefreshDayCount();
}

void ZTGame::EndPlay() {
    _isPlaying = false;
    CvsInGame::ResetInput();
    CvsInGame::AllSlderHide();
}

void ZTGame::StopDungeon() {
    for (Dungeon* mode : dungeonList) mode->Stop();
}

// A field that is still to be set up will be that of the new stage anyway.
void ZTGame::RestartStage() {
    if (IsFree() && !Tweens::Running(StepId("ResetStage"))) EnterStage(eStageType::Wave, true);
}

void ZTGame::ResetStage(double delay, double fadeSpeed) {
    Tweens::Kill(StepId("ResetStage"));  // those of a change that this one replaces
    Tweens::Kill(StepId("NextWave"));
    StopDungeon();
    Later(delay, [this, fadeSpeed] { SetUpField(fadeSpeed); }).Id(StepId("ResetStage"));
}

bool ZTGame::HasWalkedIn() const {
    return _isChangeStage && !Tweens::Running(StepId("ResetStage")) && !Tweens::Running(StepId("HERO_MOVE_"));
}

void ZTGame::SetUpField(double fadeSpeed) {
    ClosePopupsForDungeon(_stageType);
    RefreshButtons();
    heroEntity->ResetEntity();
    heroEntity->SetDirection(1);
    heroEntity->node->position = {};
    RefreshBgm(_stageType);
    RefreshBg();
    InGameFade(0, fadeSpeed);
    Follower::ForceMove({});
    CvsInGame::RefreshDungeonTitleUI(_stageType);
    if (_stageType != eStageType::Tutorial) {
        NextWave();
        HeroMove();
        OfflineRewardSystem::UpdateSystem(true);
        Player::saveCalled = true;
    }
    CvsInGame::RefreshUnlockSkill();
}

void ZTGame::RefreshButtons() const {
    const bool wave = _stageType == eStageType::Wave;
    const bool mayReturn = wave && uint64_t(Player::GetGamePlayData().maxReachedStage) >= Rebirth::MinimumStage();
    CvsInGame::ShowAutoButton(_stageType != eStageType::Master);
    CvsInGame::ShowRebirthButton(mayReturn && Rebirth::IsKnown());
    BottomBar::UpdateTabs();
    if (!wave) return GameUIManager::GetMissionUI()->Hide();
    QuarixAnalyticsManagerWrapper::LogLevelStart();
    GameUIManager::GetMissionUI()->Show();
}

void ZTGame::NextWave() {
    _waveCnt++;
    if (!_isCoroutine) GameEventManager::SendEvent(GameEventManager::WaveEvent::WaveStart, 0);
    Later(2, [this] { StartMode(); }).Id(StepId("NextWave"));
    _startTime = Clock::Device();
}

void ZTGame::StartMode() {
    _isChangeStage = false;
    if (_isCoroutine) return;
    _isPlaying = true;
    if (Dungeon* mode = FindBy(dungeonList, &Dungeon::stageType, _stageType)) mode->Init();
}

void ZTGame::HeroMove() {
    if (_stageType == eStageType::Stone || _isCoroutine) return;
    if (_isRush) EndRush();
    if (_isRebirthing) return EndRebirth();
    if (Tweens::Running(StepId("HERO_MOVE_"))) return;
    heroEntity->_state = eState::None;
    WalkHero(5.2, 1.75).Id(StepId("HERO_MOVE_")).OnEnd([this] {
        heroEntity->_updateLock = false;
        heroEntity->SetAnimation(eState::Idle, true);
        OpenFeatures();
    });
}

// To the right, and nothing that the hero would do by itself comes between.
Tween& ZTGame::WalkHero(double distance, double seconds, float pace) {
    const auto keepWalking = [hero = heroEntity, pace] {
        hero->_updateLock = true;
        hero->SetAnimation(eState::Move, true, pace);
    };
    heroEntity->SetDirection(1);
    heroEntity->RefreshOrder();
    keepWalking();
    ZTSound::PlaySingleSound("sfx_hero_move");
    Node* hero = heroEntity->node;
    return MoveXTo(hero, hero->position.x + distance, seconds).Curve(Ease::Linear).OnUpdate(keepWalking);
}
