/*
 * Wires the panel's two buttons, one to copy the text and confirm it with an alert, the other to
 * go to the store page.
 */
#include "ui/windows/PopupCopyData.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupCopyData)

void PopupCopyData::Created() {
    buttonCopy->onClick += [this] { OnClickCopy(); };
    buttonDownload->onClick += Utils::GoStorePage;
}

void PopupCopyData::Open() {
    node->SetActive(true);
    PopIn(popupRect, 0.1);
}

void PopupCopyData::OnClickCopy() {
    // Copies what the label holds at the click, so SetText may come before or after Open.
    Resources::SetClipboard(syncText->text);
    GameUIManager::ShowAlert("copy_desc");
}
