/*
 * Listens to presses anywhere and lets IsBeside decide whether one closes the panel. Button, press
 * and Hidden all end in Close, which acts only on an open panel.
 */
#include "ui/widgets/PopInPanel.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "ui/stack/PopupHolder.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopInPanel)

void PopInPanel::Created() {
    if (close) close->onClick += [this] { Close(); };
    Input::onPressAnywhere.Add(this, [this](Vec2 press) {
        if (!lasting && Active() && IsBeside(press)) Close();
    });
}

void PopInPanel::Open() {
    node->SetActive(true);
    PopIn(node, seconds).Real();
}

void PopInPanel::Close() {
    // When the window above is hidden, this node's own flag is still set, so Hidden gets past here
    // and the panel does not return with the window.
    if (!IsOpen()) return;
    Tweens::KillAll(node);
    node->SetActive(false);
    onClosed();
}

bool PopInPanel::IsBeside(Vec2 press) const {
    // A press in a question, a reward or a dialogue above its window is not meant for the panel.
    const PopupModel* window = node->GetAbove<PopupModel>();
    if (window && window != PopupManager::LastOpened()) return false;
    const Touchable* hit = Input::At(press);
    // What was hit is judged by its owner, since a part of the panel may reach beyond the panel's
    // area.
    if (hit && (hit->node->GetAbove<PopInPanel>() == this || hit->node->GetAbove<PopupHolder>())) return false;
    const auto holds = [press](const Node* area) { return area->Active() && Input::Inside(*area, press); };
    return !holds(node) && std::ranges::none_of(within, holds);
}
