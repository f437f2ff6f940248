/*
 * One flag turns the panel into an offer or a demand: it selects the explanation and whether the
 * later button is there. The update button leads to the store and leaves the panel open.
 */
#include "ui/windows/PopupUpdate.h"

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"

COMPONENT(PopupUpdate)

void PopupUpdate::Created() {
    update->onClick += Utils::GoStorePage;
    later->onClick += [this] { OnClickCallBack(); };
}

void PopupUpdate::Init(bool showCancelBtn, std::function<void()> callBack) {
    goOn = std::move(callBack);
    offered->SetActive(showCancelBtn);
    later->node->SetActive(showCancelBtn);
    forced->SetActive(!showCancelBtn);
    node->SetActive(true);
}

void PopupUpdate::OnClickCallBack() {
    // Called through a copy, so that the function stays whole even if `goOn` is replaced
    // meanwhile.
    if (const auto call = goOn) call();
    node->SetActive(false);
}
