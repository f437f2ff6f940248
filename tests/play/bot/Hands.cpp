/*
 * Runs the game's loop from within the bot's own calls. Waiting and tapping both come down to
 * PlayFrame, which plays a single frame and throws once the game is quitting, so that no wait
 * outlives the game. Whoever calls in here must expect the scene to have changed on return, as
 * frames have gone by.
 */
#include "Hands.h"

#include "engine/base/Clock.h"
#include "engine/platform/Loop.h"
#include "engine/script/Probe.h"
#include "ui/stack/PopupManager.h"

static constexpr double kAfterTap = 0.4;

static void PlayFrame() {
    if (Loop::Quitting()) throw std::runtime_error("the game has quit");
    Loop::Frame(Hands::frameSeconds);
}

void Hands::Wait(double seconds) {
    WaitUntil([] { return false; }, seconds);
}

bool Hands::WaitUntil(const std::function<bool()>& holds, double most) {
    // The condition is tested before the deadline, so it is asked at least once even when `most`
    // is 0, and once more after the last frame.
    for (const double end = Clock::real + most; !holds(); PlayFrame())
        if (Clock::real >= end) return false;
    return true;
}

bool Hands::Tap(std::string_view name) {
    Node* control = Probe::FindControl(name);
    if (!control) return false;
    Probe::Tap(*control);
    Wait(kAfterTap);
    return true;
}

bool Hands::Tap(Node& control) {
    // Controls may share a name, so those within reach are gone through, from the first, until one
    // belongs to the node that was meant.
    for (int nth = 1; Node* reachable = Probe::FindControl(control.name, nth); nth++) {
        if (!Probe::Holds(control, reachable)) continue;
        Probe::Tap(*reachable);
        Wait(kAfterTap);
        return true;
    }
    return false;
}

void Hands::DismissTopWindow() {
    if (PopupManager::IsOpened(PopupType::OfflineProgress) && Tap("normalRewardButton")) return;
    if (PopupManager::IsOpened(PopupType::PopupReview) && Tap("decline")) return;
    if (PopupManager::IsOpened(PopupType::PopupRebirthTutorial) && Tap("buttonOk")) return;
    // There is no return here: whether or not the tap lands, the top window is closed as well.
    if (PopupManager::IsOpened(PopupType::Rebirth)) Tap("Rebirth/buttonRebirth");  // only the tutorial opens it
    PopupManager::TopPopupClose();
}
