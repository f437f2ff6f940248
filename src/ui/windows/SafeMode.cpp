/*
 * Covers the game after 60 seconds without a touch in a Wave stage, provided that the low power
 * option is on and no tutorial runs. Each frame follows the finger or restores the full cover, and
 * then counts the idle time. Switch enters and leaves the mode and changes flag, canvas and sound
 * together. Reveal ties the fading of the cover to whether the game below is drawn.
 */
#include "ui/windows/SafeMode.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/StageType.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/drawing/Render.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "growth/model/Clovers.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/CloverFormulas.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Ticker.h"

COMPONENT(SafeMode)

namespace {

constexpr double kIdleSeconds = 60;
constexpr double kSwipeShare = 0.6;  // of the screen's width
constexpr double kHoldSeconds = 1;
constexpr double kRestingPixels = 5;
constexpr double kSwipeGrowth = 0.3;
constexpr Color kFallen{230, 92, 105, 255}, kFighting{92, 230, 219, 255};

}  // namespace

void SafeMode::Created() {
    ins = this;
    goCloverBtn->onClick += [this] {
        Switch(false);
        PopupManager::Open(PopupType::PopupClover);
    };
    TickWhileShown(group->node, [this] { UpdateSafe(); });
    TickWhileShown(
        goCloverBtn->node, [this] { UpdateClovers(); }, 0.5);
}

// Static functions share this flag, so it outlives the component; left set, it would keep the mode
// on with no screen to end it.
void SafeMode::Destroyed() { safeMode = false; }

void SafeMode::OnSafeModeTouch(bool active) {
    if (ins) ins->Switch(active);
    else safeMode = false;  // there is no screen whose swipe would end it
}

void SafeMode::SetDie() {
    if (ins && safeMode) ins->_die = true;
}

void SafeMode::Switch(bool active) {
    // Stands before the early return, so that a request to leave restarts the idle count even when
    // the mode is already off.
    if (!active) _safeModeTime = 0;
    if (safeMode == active) return;
    safeMode = active;
    _die = false;
    firstTouchPosition.reset();
    // Entering starts fully covered. Leaving reveals everything, which also takes the canvas out
    // of Render::cover, so that the game is drawn again.
    Reveal(active ? 0 : 1);
    goCloverBtn->node->SetActive(Clovers::IsUnlocked());
    goSafeModeCvs->node->SetActive(active);
    if (ZTSound::ins) ZTSound::ins->node->SetActive(!active);
    if (!active && ZTGame::ins) ZTGame::ins->RefreshBgm(ZTGame::ins->_stageType);  // the stage has moved on meanwhile
}

void SafeMode::UpdateSafe() {
    const double battery = Resources::Device().battery;
    // A negative value hides the battery display; 0 still shows it.
    batteryRect->SetActive(battery >= 0);
    txtBattery->text = NumberText(battery, "P0");
    txtStage->text = Format("{0} {1:,}", StageName(eStageType::Wave), PlayerDataManager::GetStage());
    const DateTime now = Timer::LocalTime();
    txtDay->text = now.Text("MM/dd/yyyy");
    txtTime->text = now.Text("hh:mm");
    stageStateAnimations.at(0)->SetActive(_die);
    stageStateAnimations.at(1)->SetActive(!_die);
    txtStageStage->text = ToLocalizedString(_die ? "safe_mode_delay_in_battle" : TextKey::kFightingOn);
    txtStageStage->color = _die ? kFallen : kFighting;
}

void SafeMode::UpdateClovers() {
    for (int32_t slot = 0; slot < Clovers::kCount; slot++) {
        goCloverBuffLevelUpIcons.at(size_t(slot))->SetActive(Utils::CloverLevelUpCheck(slot));
        goCloverBuffOnList.at(size_t(slot))->SetActive(Utils::IsCloverActive(slot));
    }
}

void SafeMode::EveryFrame() {
    if (!GameHost::Initialized) return;
    if (Input::IdleSeconds() == 0) _safeModeTime = 0;
    if (safeMode && Input::TouchCount() > 0) {
        FollowSwipe(Input::Touch(0));
    } else if (safeMode) {
        // A finger lifted too early leaves nothing behind: the cover closes again, and the next
        // touch starts a new swipe with its own time.
        firstTouchPosition.reset();
        Reveal(0);
    }
    CountIdleTime();
}

// After all others have heard the key, or it would also open a window below.
void SafeMode::AfterFrame() {
    if (safeMode && (Input::BackPressed() || Input::EnterPressed())) Switch(false);
}

void SafeMode::FollowSwipe(Vec2 touch) {
    if (!firstTouchPosition) {
        firstTouchPosition = touch;
        touchedSince = Clock::real;
    }
    const double distance = (touch - *firstTouchPosition).Length();
    const double targetMagnitude = kSwipeShare * Screen::Pixels().x;
    // On a screen 1000 pixels wide the target is 600: a distance of 300 reveals half, and 600 ends
    // the mode. Holding for a second ends it at any distance. Up to 5 pixels count as rest, so
    // that a trembling finger does not cause the game to be drawn.
    if (distance >= targetMagnitude || Clock::real - touchedSince >= kHoldSeconds) Switch(false);
    else Reveal(distance > kRestingPixels ? distance / targetMagnitude : 0);
}

void SafeMode::Reveal(double share) {
    // Only a share of exactly 0 lets the game go undrawn, as with any other it shines through. A
    // share of 0.5 gives an alpha of 0.5 and a scale of 1.15.
    Render::cover = share == 0 ? goSafeModeCvs : nullptr;
    group->alpha = 1 - share;
    group->node->scale = Vec2(1, 1) * (1 + kSwipeGrowth * share);
}

void SafeMode::CountIdleTime() {
    if (Clock::Driven() && !startsWhenDriven) return;
    if (!PlayerDataManager::GetOption().lowPowerMode || TutorialManager::isTutorialMode) return;
    _safeModeTime += Clock::gameFrame;
    // Other stages hold the count at zero, so a return to a Wave stage begins a full 60 seconds.
    if (!ZTGame::ins || ZTGame::ins->_stageType != eStageType::Wave) _safeModeTime = 0;
    else if (_safeModeTime >= kIdleSeconds) Switch(true);
}
