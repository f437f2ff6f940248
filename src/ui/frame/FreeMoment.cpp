#include "ui/frame/FreeMoment.h"

#include <algorithm>
#include <map>

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/BatterySaver.h"
#include "engine/canvas/Input.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/BgChangeUiFx.h"
#include "stage/loop/WaveDungeon.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/OutsideScreen.h"

namespace {

const ZTGame* Stage() { return ZTGame::ins.Get(); }  // null: none runs

bool GetsReward() {
    const bool anyWindow = PopupManager::IsAnyOpened();  // the band of a level-up is none
    return anyWindow &&
           (PopupManager::IsOpened(PopupType::PopupReward) || PopupManager::IsOpened(PopupType::OfflineProgress));
}

bool IsFlying() { return (Stage() && Stage()->IsFlying()) || ActionArcadeSystem::IsInputLocked(); }
bool IsOffTheLadder() { return Stage() && (Stage()->_stageType != eStageType::Wave || Stage()->_isCoroutine); }

// Behind a window nobody watches the field.
bool FightsBoss() { return WaveDungeon::ins && WaveDungeon::ins->FightsBoss() && !PopupManager::IsAnyOpened(); }
// Who leaps from boss to boss has no free moment but the one in which he has walked in.
bool HasWalkedIn() { return Stage() && Stage()->HasWalkedIn(); }
bool IsBetweenStages() { return Stage() && !Stage()->_isPlaying && !HasWalkedIn() && !PopupManager::IsAnyOpened(); }

bool HearsHero() {
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    return hero && hero->IsTelling() && !PopupManager::IsAnyOpened();
}

constexpr double kPauseSeconds = 10 * 60;
double pauseEnds = 0;  // in real time
bool speaksInCalm = false;
struct SpeaksInCalm {
    SpeaksInCalm() { speaksInCalm = true; }
    ~SpeaksInCalm() { speaksInCalm = false; }
};

struct State {
    unsigned bit;
    bool (*holds)();
};

constexpr State kStates[] = {
    {Busy::kWindow, [] { return PopupManager::IsAnyOpened() || OutsideScreen::IsAnyShown(); }},
    {Busy::kReward, GetsReward},
    {Busy::kDialogue, TutorialManager::IsSpeaking},
    {Busy::kBand, GameUIManager::IsTellingAboveTheTabs},
    {Busy::kFlight, IsFlying},
    {Busy::kDungeon, IsOffTheLadder},
    {Busy::kSaver, [] { return BatterySaver::safeMode; }},
    {Busy::kBoss, FightsBoss},
    {Busy::kLandName, BgChangeUiFx::IsShown},
    {Busy::kBalloon, HearsHero},
    {Busy::kDark, [] { return Stage() && Stage()->IsFaded(); }},
    {Busy::kNoFight, IsBetweenStages},
    {Busy::kDefeat, [] { return Stage() && Stage()->lostLastFight; }},
    {Busy::kGauge, [] { return GameUIManager::IsCountingPoints(); }},
    {Busy::kAnswer, GameUIManager::IsAnswering},
    {Busy::kPickups, GameUIManager::ArePickupsFlying},
    {Busy::kGuide, Navigator::IsPointing},
    {Busy::kMenu, LeftSideButtonTabs::IsShown},
    {Busy::kNobody, [] { return Input::IdleSeconds() >= TutorialManager::kAttentionSeconds; }},
    {Busy::kPause, [] { return Clock::real < pauseEnds; }},
};

}  // namespace

bool Busy::With(unsigned states) {
    return std::ranges::any_of(kStates, [states](const State& state) { return (states & state.bit) && state.holds(); });
}

// The dark between two stages counts as calm. The lessons and rewards of a new stage have come first by then.
bool FreeMoment::Over() {
    constexpr double kBetweenStages = 0.3;
    calm = Busy::Beside(despite | Busy::kDark | Busy::kNoFight) ? 0 : calm + Clock::realFrame;
    return calm >= (HasWalkedIn() ? std::min(seconds, kBetweenStages) : seconds) && !Busy::Beside(despite);
}

static Routine SpeakWhenCalm(PopupManager*, void (*speak)(), unsigned despite) {
    co_await CalmMoment(despite);
    {
        const SpeaksInCalm now;
        speak();
    }
    if (!PopupManager::IsAnyOpened()) co_return;
    pauseEnds = Clock::real + kPauseSeconds;
    PopupManager::SparePresses(1.5);  // the player was about to touch something else
}

void WhenCalm(void (*speak)(), unsigned despite) {
    static std::map<void (*)(), Routine> waiting;
    if (speaksInCalm && !Busy::Beside(despite)) return speak();
    if (PopupManager::Instance && !waiting[speak])
        waiting[speak] = SpeakWhenCalm(PopupManager::Instance.Get(), speak, despite);
}
