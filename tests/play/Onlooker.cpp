/*
 * Drives the running game frame by frame and turns a hang into an exception. Frame advances the
 * loop, throws on a logged fault and, once the game is initialized, checks the clock and the
 * currencies before it calls afterFrame. SignIn, LeaveWindows and FindWayBackToTheFight wait by
 * means of Run, which repeats Frame, so the same checks go on while they wait. CheckClock keeps
 * two running counts, slowSeconds and heldSeconds, and FindWayBackToTheFight accepts progress only
 * while both are zero.
 */
#include "Onlooker.h"

#include <stdexcept>
#include <tuple>

#include "FollowTutorial.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Faults.h"
#include "engine/script/Script.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/OutsideScreen.h"
#include "ui/windows/SafeMode.h"

namespace {

// Seconds of real time.
constexpr double kLongestSlowness = 10, kLongestHold = 45;
constexpr double kLongestWayOut = 120, kLongestFight = 180;

bool ShowsDialogue() { return Probe::FindVisible("activeOnDialogue") != nullptr; }

// A dialogue waits behind the reward window, and a finger on a skill slows the game while it aims.
bool ScreenExplainsStop() {
    // During the tutorial any open popup explains a stop, otherwise only the ones named here do. A
    // finger explains a slow clock but not one at zero.
    return OutsideScreen::IsAnyShown() || PopupManager::IsOpened(PopupType::OfflineProgress) || ShowsDialogue() ||
           (ActionArcadeSystem::IsTutorial() && PopupManager::IsAnyOpened()) ||
           (Clock::scale > 0 && Input::TouchCount() > 0);
}

bool IsFreeToPlay() {
    return !PopupManager::IsAnyOpened() && !SafeMode::safeMode && !PopupManager::buttonLock &&
           !ActionArcadeSystem::IsTutorial() && PlayerDataManager::GetGamePlayData().tutorialFinished &&
           Probe::FindControl("moveJoystick");
}

// Spending more than there is would wrap around.
void CheckPurse() {
    // Read as a signed number, a purse of 5 from which 8 were taken shows -3 instead of a huge
    // balance.
    for (const auto& [name, type] : NamesOf(CurrencyType()).entries)
        if (int64_t(PlayerDataManager::GetCurrency(CurrencyType(type))) < 0)
            throw std::runtime_error("a fault: " + std::string(name) + " is below zero");
}

// Defeats are part of the state too: a lost wave also proves that the fight moves on.
auto StateOfTheFight() {
    const auto& player = PlayerDataManager::GetPlayerData();
    return std::tuple(player.monsterKillCnt, player.midBossKillCnt, player.gamePlayData.wavefailCount,
                      PlayerDataManager::GetStage(), ZTGame::ins->_stageType);
}

// A weak hero in strong armour takes many minutes for one wave, which has no time limit.
double EnemiesHitPoints() {
    double sum = 0;
    for (const auto& enemy : ZTEntity::ins->_enemyTeamList)
        if (enemy) sum += double(enemy->GetHp());
    return sum;
}

}  // namespace

void Onlooker::Frame() {
    Loop::Frame(1 / 60.0);
    if (!Faults::logged.empty()) throw std::runtime_error("a fault: " + Faults::logged.front());
    // Before this the hero and the stage may not exist yet, and CheckClock reads both.
    if (ActionArcadeSystem::Initialized) {
        CheckClock();
        CheckPurse();
    }
    afterFrame();
}

void Onlooker::Run(double seconds) {
    for (const double end = Clock::real + seconds; Clock::real < end;) Frame();
}

// The screen is asked only once a second, since that takes longer than a frame.
void Onlooker::CheckClock() {
    const bool held = ZTEntity::LockEntities() || ZTEntity::GetHeroEntity()->_updateLock || !ZTGame::ins->_isPlaying;
    // Slowness is counted in real time, because game time hardly passes while the clock is slow.
    // The hold below is counted in game time, so a stopped clock does not add to it as well.
    slowSeconds = Clock::scale < 1 ? slowSeconds + Clock::realFrame : 0;
    heldSeconds =
        held && !TutorialManager::isTutorialMode && !ZTGame::ins->_isRush ? heldSeconds + Clock::gameFrame : 0;
    // Sixty frames of a sixtieth make one second. The limits are tested only after the screen had
    // its chance to clear the counts, so a long but explained stop never throws.
    if (Clock::frame % 60 != 0) return;
    if (slowSeconds > 0 && ScreenExplainsStop()) slowSeconds = 0;
    if (heldSeconds > 0 && ActionArcadeSystem::IsTutorial() && ShowsDialogue()) heldSeconds = 0;
    if (slowSeconds > kLongestSlowness)
        throw std::runtime_error("a stopped clock: the time scale stays at " + std::to_string(Clock::scale));
    if (heldSeconds > kLongestHold) throw std::runtime_error("a stopped clock: the hero is held, or no stage begins");
}

void Onlooker::SignIn() {
    // The screens may come in any order, since only the controls that are there get tapped.
    for (const double end = Clock::real + 60; !ActionArcadeSystem::Initialized; Run(0.5)) {
        if (Clock::real > end) throw std::runtime_error("a dead screen: the game does not start");
        for (const std::string control : {"guestButton", "agreement", "confirm"})
            if (Probe::FindControl(control)) Script::Run("tap " + control + "\nrun 1");
    }
}

void Onlooker::LeaveWindows() {
    constexpr double kPatience = 15;  // with the back key alone
    for (const double start = Clock::real; !IsFreeToPlay(); Run(0.4)) {
        const double blocked = Clock::real - start;
        if (blocked > kLongestWayOut) throw std::runtime_error("a dead screen: nothing leads back to the fight");
        StepOut(blocked > kPatience);
    }
}

void Onlooker::FindWayBackToTheFight() {
    constexpr double kSettling = 2;  // a blow that was under way proves nothing
    // A finger left on the screen would pass as the reason for a slow clock.
    Monkey::LetGo();
    Frame();
    auto before = StateOfTheFight();
    for (double fought = 0, hitPoints = 0;;) {
        LeaveWindows();
        // For the first two seconds the comparison starts afresh in each round, so the return
        // below cannot happen yet.
        if (fought < kSettling) before = StateOfTheFight();
        if (StateOfTheFight() != before && slowSeconds == 0 && heldSeconds == 0) return;
        const double start = Clock::real;
        Run(0.4);
        // Only time after the windows were left counts as fighting.
        fought += Clock::real - start;
        // The sum is last taken just before 90 seconds and compared at 180. If it fell from 1000
        // to 900 in between, the hero is slow but winning; if it is still 1000, the fight is
        // stuck.
        if (fought < kLongestFight / 2) hitPoints = EnemiesHitPoints();
        if (fought < kLongestFight) continue;
        if (EnemiesHitPoints() < hitPoints) return;
        throw std::runtime_error("a stopped clock: the fight is neither won nor lost");
    }
}

void Onlooker::StepOut(bool tryControls) {
    if (SafeMode::safeMode) {
        // Safe mode is left by a swipe across the screen. The frames in between let the game see
        // the press and the move separately.
        Input::Press({10, 10});
        Frame();
        Input::Move(Screen::Pixels());
        Frame();
        return Input::Release();
    }
    if (OutsideScreen::IsAnyShown()) return Input::Back();
    // The count rises only when controls may be tried, so every fourth such step skips the guide
    // and the close button and goes for any control.
    const bool looksAround = tryControls && ++tries % 4 == 0;  // a notice may lie above the dialogue or the window
    if (!looksAround && FollowTutorial()) return;

    const PopupModel* top = PopupManager::LastOpened();
    if (top) Input::Back();
    Run(0.3);
    // A different top window means that the back key worked. Past this line top is still the
    // window on show, so its key can be read.
    if (!tryControls || PopupManager::LastOpened() != top || IsFreeToPlay()) return;
    if (Node* close = top ? Probe::FindControl(top->PopupKey() + "/close") : nullptr; close && !looksAround)
        return void(Probe::Tap(*close));
    monkey.TapControl();
    Monkey::LetGo();
}
