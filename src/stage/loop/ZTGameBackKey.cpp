// Who gets the back key.
#include <algorithm>

#include "engine/canvas/Input.h"
#include "net/protocol/NetworkManager.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/frame/Overlay.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/OutsideScreen.h"
#include "ui/windows/PopupNetWorkError.h"
#include "ui/windows/SafeMode.h"

namespace {

// One is read or about to begin, and does not wait for a window to be closed or for a boss's end.
bool IsInDialogue() {
    if (!ActionArcadeSystem::IsTutorial()) return false;
    if (TutorialManager::canStartDialogue) return !Busy::AtWindow() && !Busy::FightsBoss();
    return !Busy::GetsReward() && !PopupManager::IsOpened(PopupType::PopupRebirthTutorial);
}

void DoNothing() {}

// From the top of the screen down: the first that is there takes the key.
constexpr struct {
    bool (*isThere)();
    void (*take)();
} kTakers[] = {
    {OutsideScreen::IsAnyShown, DoNothing},          // it hears the key by itself
    {[] { return SafeMode::safeMode; }, DoNothing},  // and so does the battery saver
    {[] { return !ActionArcadeSystem::Initialized || NetworkManager::IsStopNetwork; }, DoNothing},
    {PopupNetWorkError::IsActive, PopupNetWorkError::Close},
    {Overlay::IsAnyOpen, DoNothing},
    {IsInDialogue, DoNothing},
    {CommonLoading::IsShown, DoNothing},
    {LeftSideButtonTabs::IsShown, LeftSideButtonTabs::Hide},
    {PopupManager::IsAnyOpened, [] { PopupManager::TopPopupClose(); }},
    {Busy::IsFlying, DoNothing},  // the rush's button would lie over the question
    {[] { return true; }, [] { PopupManager::Open(PopupType::Exit); }},
};

}  // namespace

void ZTGame::EveryFrame() {
    if (Input::BackPressed()) std::ranges::find_if(kTakers, [](const auto& taker) { return taker.isThere(); })->take();
}
