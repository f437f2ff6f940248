/*
 * Shows a notice and handles its buttons, in two forms that share Init. A click on a mailbox cell
 * opens the notice window and fills it with the same row; a click there claims the notice and
 * closes the window.
 */
#include "progression/mail/ContentNote.h"

#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "progression/model/Notes.h"
#include "progression/model/ProgressionSpecs.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/PopupNoti.h"

COMPONENT(ContentNote)
COMPONENT(CellNote)

void ContentNote::Created() {
    // Both buttons lead to the virtual OnClickBtn, so CellNote changes their effect by overriding
    // that alone.
    for (Button* button : {buttonView, buttonClaim}) button->onClick += [this] { OnClickBtn(); };
}

void ContentNote::Init(const NoteSpecData& note) {
    // Only the address is kept, so the row must outlive its use here.
    specData = &note;
    const bool hasGift = note.GetReward() != 0, claimed = Notes::IsClaimed(note);
    txtTitle->text = Notes::GetTitle(note);
    txtDesc->text = Notes::GetDesc(note);
    txtUpdateTime->text = note.update_time;
    txtReward->text = NumberText(note.GetReward(), ",");
    goReward->SetActive(hasGift);
    goClaimed->SetActive(hasGift && claimed);
    // Exactly one of the two buttons shows: claim for a gift not yet taken, view in every other
    // case.
    buttonView->node->SetActive(!hasGift || claimed);
    buttonClaim->node->SetActive(hasGift && !claimed);
    if (goNoti) goNoti->SetActive(!claimed);
}

void ContentNote::OnClickBtn() {
    if (specData) Notes::Claim(*specData);
    PopupManager::Close(PopupType::PopupNoti);
}

void CellNote::OnClickBtn() {
    PopupManager::Open(PopupType::PopupNoti);
    PopupManager::GetPopup<PopupNoti>(PopupType::PopupNoti)->content->Init(*specData);
}
