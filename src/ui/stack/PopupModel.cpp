/*
 * Gives windows their common behaviour around the stack. Close asks whether the window may go
 * before it hands over to PopupManager, and OnOpened, called back by the stack, starts the
 * animation and sees to it that the tabs are released.
 */
#include "ui/stack/PopupModel.h"

#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "ui/stack/BackBlocker.h"
#include "ui/stack/PopupHolder.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupModel)

bool PopupModel::IsOpened() const { return node->Active() && !Canvas::SwitchedOff(*node); }

bool PopupModel::HeldByTutorial() const {
    return PopupHolder::current && PopupHolder::current->popupDependency == PopupKey();
}

void PopupModel::Open() { PopupManager::Open(*this); }

void PopupModel::Close() {
    if (HeldByTutorial() || !MayClose()) return;
    // The window may be closed while it slides in; the flag must not stay set, or the blocker
    // would ignore later presses.
    BackBlocker::isTweening = false;
    PopupManager::Close(*this);
    ZTSound::PlaySound("sfx_close");
}

void PopupModel::OnOpened() {
    if (auto* bounce = node->Get<PopupBounce>()) bounce->Bounce();
    // Either way `buttonLock` is released: at the end of the slide, or after 0.2 seconds of real
    // time.
    if (showBounceAnimation) SlideIn();
    else After(0.2, [] { PopupManager::buttonLock = false; }).Real();
}

void PopupModel::SlideIn() {
    BackBlocker::isTweening = true;
    SlideUp(node).OnEnd([] {
        PopupManager::buttonLock = false;
        BackBlocker::isTweening = false;
    });
}

void PopupModel::TemplateFilled() {
    if (close) close->onClick += [this] { Close(); };
}
