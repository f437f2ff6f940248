// The music, the background and the fades of a stage.
#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "core/GameEventManager.h"
#include "data/ZTSound.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "engine/world/Visual.h"
#include "stage/hud/BgChangeUiFx.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/Ladder.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/BackgroundSpawner.h"
#include "ui/frame/FreeMoment.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/RectTransformPositionModifier.h"

using Player = PlayerDataManager;

// A leap after a boss that fell fast passes over stages, and their lines of the story are told all the same.
static void NoteStageReached() {
    GamePlayData& play = Player::GetGamePlayData();
    const int32_t before = play.maxReachedStage;
    if (!play.UpdateMaxReachedStage(int32_t(Player::GetStage()))) return;
    const int32_t reached = play.maxReachedStage;
    for (int32_t stage = std::max(before, reached - int32_t(Ladder::kBossJump)) + 1; stage <= reached; stage++)
        GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstEnterStage, stage);
}

void ZTGame::RefreshBgm(eStageType stageType) {
    static constexpr std::array kMusicOfType = {0, 2, 4, 2, 4, 3, 5};
    const uint64_t stage = Player::GetStage();
    if (stageType != eStageType::Wave) ZTSound::PlayBgm(kMusicOfType.at(size_t(stageType)));
    else if (IsBossStage(stage)) ZTSound::PlayBgm(kBossMusic);
    else ZTSound::PlayBgm(0, false, Utils::BGM_LIST_IDX.at(size_t(Ladder::Region(stage) - 1)));
}

void ZTGame::RefreshBg() {
    const bool wave = _stageType == eStageType::Wave;
    if (wave) _targetBossIdx = Ladder::Region(Player::GetStage());
    backgroundSpawner->Show(_stageType, wave ? _targetBossIdx - 1 : 0);
}

// A region that the hero falls back to, or passes through again after that, is no news.
static bool HasFallenBack() { return Player::GetStage() < Player::GetNowBestStage(); }

bool ZTGame::IsBgChangeUI() {
    if (HasFallenBack()) return false;
    const int shown = std::exchange(_tempBgIdx, Ladder::Region(Player::GetStage()) - 1);
    return shown != _tempBgIdx;
}

// It comes in the dark in which the hero lands from a flight too. A hero who has fallen back meanwhile is told when he
// returns.
static bool CanNameRegion() {
    if (BgChangeUiFx::RegionsFlyBy())
        return !RectTransformPositionModifier::IsAnySpeakingOverAWindow() && !Busy::IsOffTheLadder();
    return Speaker::Land.MaySpeak() && !HasFallenBack();
}

// A window that cuts the name short brings it back with its end.
Routine ZTGame::AnnounceRegion() {
    do {
        co_await Until(CanNameRegion);
        goBgChangeUI->SetActive(true);
        co_await Until([] { return !BgChangeUiFx::IsShown(); });
    } while (!BgChangeUiFx::WasRead());
}

void ZTGame::InGameFade(double fadeValue, double duration, bool showBgChange, std::function<void()> callBack) {
    Tweens::Kill(StepId("InGameFade"));
    sprInGameFade->node->SetActive(true);
    // What comes into view can be read early, and the rest of the dark goes slowly.
    Tween& fade = FadeTo(sprInGameFade, fadeValue, duration).Curve(fadeValue == 0 ? Ease::OutCirc : Ease::OutQuad);
    if (_stageType == eStageType::Tutorial) {
        if (fadeValue == 0) fade.OnEnd([this] { sprInGameFade->node->SetActive(false); });
        return;
    }
    fade.Id(StepId("InGameFade")).OnEnd([=, this] {
        if (callBack) callBack();
        if (showBgChange && !regionName) regionName = AnnounceRegion();
        if (fadeValue == 1) ZTEntity::ins->EnemyAllKill();
        if (fadeValue != 0) return;
        sprInGameFade->node->SetActive(false);
        if (_stageType == eStageType::Wave) NoteStageReached();
    });
}

Rect ZTGame::Room() const { return CvsInGame::Room(); }

double ZTGame::Darkness() const { return sprInGameFade->node->Active() ? sprInGameFade->color.a / 255.0 : 0; }

void ZTGame::SkillFade(double fadeValue, double duration) {
    Tweens::KillAll(skillFade->node);
    FadeTo(skillFade, fadeValue, duration);
}
