#include "ui/PopupModel.h"

#include "core/ZTSound.h"
#include "engine/Template.h"
#include "engine/Tween.h"
#include "progression/TutorialUIElement.h"
#include "ui/BackBlocker.h"
#include "ui/PopupManager.h"
#include "ui/frame/BottomBar.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupModel)

bool PopupModel::IsOpened() const { return node->Active() && !Canvas::SwitchedOff(*node); }

bool PopupModel::HeldByTutorial() const {
    return TutorialUIElement::current && TutorialUIElement::current->popupDependency == PopupKey();
}

void PopupModel::Open() { PopupManager::Open(*this); }

void PopupModel::Close() {
    if (HeldByTutorial()) return;
    BackBlocker::isTweening = false;
    PopupManager::Close(*this);
    ZTSound::PlaySound("sfx_close");
}

void PopupModel::OnOpened() {
    if (auto* bounce = node->Get<PopupBounce>()) bounce->Bounce();
    if (showBounceAnimation) SlideIn();
    else After(0.2, [] { BottomBar::buttonLock = false; }).Real();
}

void PopupModel::SlideIn() {
    Tweens::KillMoves(node);
    node->position = {0, -500, 0};
    BackBlocker::isTweening = true;
    MoveYTo(node, 0, 0.4).Curve(Ease::OutBack).Real().OnEnd([] {
        BottomBar::buttonLock = false;
        BackBlocker::isTweening = false;
    });
}

void PopupModel::TemplateFilled() {
    if (close) close->onClick += [this] { Close(); };
}
