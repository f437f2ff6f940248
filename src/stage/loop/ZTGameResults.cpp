// How a stage ends: cleared, or failed.
#include <algorithm>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "analytics/ZTNetwork.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "data/GameSession.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Tween.h"
#include "events/model/PassPoints.h"
#include "progression/model/NoviceGuide.h"
#include "progression/model/Rebirth.h"
#include "progression/model/TutorialProgress.h"
#include "progression/rewards/PopupNoviceGuide.h"
#include "rules/Bonus.h"
#include "rules/Relic.h"
#include "stage/hud/WaveProgressRoot.h"
#include "stage/loop/Ladder.h"
#include "stage/loop/ZTGame.h"
#include "ui/windows/SafeMode.h"

using Player = PlayerDataManager;

void ZTGame::StageClear(bool isBonus, bool fadeEffect, int state, int amount) {
    StageClear({._isBonus = isBonus, ._fadeEffect = fadeEffect, ._remainedBossTime = -1}, state, amount);
}

// Its steps go by real time, because a boss's death stops the game's.
void ZTGame::StageClear(const WaveClearInfo& waveClearInfo, int state, int amount) {
    if (_stageType == eStageType::Relics && waveClearInfo._isBonus && Player::GetEnhanceStage() < _diff)
        Player::SetEnhanceStage(_diff);
    EndPlay();
    if (_stageType == eStageType::Wave) AdvanceStage(waveClearInfo);
    Later(0.8, PayClear(_stageType, state, amount)).Real();
    Later(0.5, [this, stand = waveClearInfo._fadeEffect] { WalkOn(stand); }).Real().Id(StepId("StageClear"));
}

void ZTGame::AdvanceStage(const WaveClearInfo& waveClearInfo) {
    lostLastFight = false;
    QuarixAnalyticsManagerWrapper::LogLevelClear(Clock::Device() - _startTime);
    if (waveClearInfo._isBossWave) Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::WaveBossClear, 1);

    const bool jumps =
        waveClearInfo._isBossWave && waveClearInfo._elapsedBossTime < Bonus::Cached().boss_fast_kill_jump;
    if (jumps) {
        GameEventManager::SendEvent(GameEventManager::UIEvent::BossJump);
        WaveProgressRoot::emphasizeIncrease = true;
        Later(3, WaveProgressRoot::RefreshUI).Real();
    }
    const uint64_t stage = Player::GetStage();
    const uint64_t advance =
        Rebirth::StopAtWall(stage, jumps ? Ladder::kBossJump : Ladder::Advance(stage, Player::GetBestStage()));
    ZTNetwork::StepCheck(int32_t(stage));
    if (const uint64_t gold = Ladder::SkippedStageGold(stage, advance)) Player::AddGold(gold, "main", "skipped_stage");
    Player::AddStage(advance);
}

void ZTGame::WalkOn(bool stand) {
    if (IsInterrupted()) return;
    if (stand) {
        heroEntity->_updateLock = true;
        heroEntity->SetAnimation(eState::Idle, true);
    } else {
        WalkHero(3.5, 1.5, 0.7f).Id(StepId("MOVE_HERO_"));
    }
    Later(1, [this] {
        if (!IsInterrupted()) EnterStage(eStageType::Wave, false);
    }).Id(StepId("StageClear_2"));
}

void ZTGame::OnFailStage(eStageType stageType, std::string_view reason, int state, int amount) {
    if (_isCoroutine || IsInterrupted()) return;
    if (heroEntity->_ccEntity) heroEntity->_ccEntity->AllReset();
    SafeMode::SetDie();
    const bool lost = reason != "exit";
    lostLastFight = lostLastFight || lost;
    EnterStage(eStageType::Wave, false);
    if (lost) {
        _lostName = StageName(stageType);
        _lostNumber = StageNumber(stageType, _diff + 1);
    }
    if (stageType == eStageType::Wave) return FailWave(reason);
    QuarixAnalyticsManagerWrapper::LogDungeonFail();
    ReportDungeonEnd(stageType, reason, state, amount);
}

void ZTGame::FailWave(std::string_view reason) {
    if (const Bonus revenge = Bonus::Of(Relic::DamageAfterDefeat); revenge && heroEntity->_ccEntity)
        heroEntity->_ccEntity->PushBuff({Buff::DamageAfterDefeat, eCCType::DamagePerUp, 10, revenge.Share()});
    const uint64_t stage = Player::GetStage();
    QuarixAnalyticsManagerWrapper::LogLevelFailed(Clock::Device() - _startTime);
    NewAppEvent::UserStageFailed(stage, reason);
    Player::SetStage(Ladder::StageAfterDefeat(stage, Player::CheckDialogueHistory(Dialogue::kRebirth)));
    Player::GetGamePlayData().wavefailCount++;
    Later(1, [] {
        using enum GameEventManager::TriggerEvent;
        GameEventManager::SendEvent(DungeonFail, Player::GetGamePlayData().wavefailCount);
    });

    if (NoviceGuide::IsForHero() && (reason == "player_dead" || reason == "time_out")) CountNoviceFailure();
    PopupNoviceGuide::OfferWhenCalm();
}

// It counts for a while, or until the guide was shown.
Routine ZTGame::CountNoviceFailure() {
    int& failures = ++GameSession::StageFailCount;
    for (int left = SpecDataManager::GetOptionValue("NOVICE_STAGE_FAIL_COUNT_TIMEOUT"); left > 0; left--) {
        co_await Seconds(1);
        if (failures == 0) co_return;
    }
    failures = std::clamp(failures - 1, 0, 999);
}

void ZTGame::ReportDungeonEnd(eStageType stageType, std::string_view result, int state, int amount) const {
    const bool free = std::exchange(GameSession::_isCurrentDungeonEnterFree, false);
    AppEventManager::ExitDungeon(stageType, _diff, result);
    if (state != -1 && amount != -1)
        NewAppEvent::DungeonEnd(stageType, _diff + 1, result, free ? "NO" : "YES", state, amount);
}
