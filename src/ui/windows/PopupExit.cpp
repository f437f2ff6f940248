/*
 * Leads out of the game by way of a save: a click on exit covers the screen and sends the player's
 * data, and QuitIfSaved quits only on a successful answer. The other button goes into safe mode
 * and closes the window. Returning from a pause closes it too.
 */
#include "ui/windows/PopupExit.h"

#include "battle/field/StageOnField.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/Succeeded.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/windows/SafeMode.h"

COMPONENT(PopupExit)

static bool IsInDungeon() {
    // Without a stage the answer is no; with one, any type but Wave and Tutorial counts as a
    // dungeon.
    const StageOnField* stage = StageOnField::current;
    return stage && stage->Type() != eStageType::Wave && stage->Type() != eStageType::Tutorial;
}

static void AlertNotSaved() { GameUIManager::ShowAlert("exit_save_desc2"); }

static void QuitIfSaved(const ResPacketSetUserData* res) {
    // The cover goes before the result is looked at, so that a failed save gives the screen back
    // to the player.
    CommonLoading::SetActive(false);
    if (!Succeeded(res)) return AlertNotSaved();
    After(0.3, Loop::Quit);
}

void PopupExit::Created() {
    buttonExitGame->onClick += [this] { OnClickExit(); };
    buttonSafeMode->onClick += [this] { Safemode(); };
    Loop::onPause.Add(this, [this](bool paused) {
        if (!paused && Active()) PopupManager::Close(*this);  // who put the game away has answered
    });
}

void PopupExit::OnOpened() {
    description->text = ToLocalizedString(IsInDungeon() ? "ui_exit_desc_dungeon" : "ui_exit_desc");
    PopIn(popupRect, 0.15).Real();
    PopupModel::OnOpened();
}

void PopupExit::OnClickExit() {
    if (GameHost::stopSave) return Loop::Quit();  // a synced or deleted record must not go back to the server
    CommonLoading::CoverRequest(AlertNotSaved);
    GameUIManager::ShowAlert("exit_save_desc");
    // The request carries this window as well as the function for its answer, which comes later;
    // nothing after this line may count on the save.
    NetRequestSetUserData::Request({this, QuitIfSaved});
}

void PopupExit::Safemode() {
    SafeMode::OnSafeModeTouch(true);
    Close();
}
