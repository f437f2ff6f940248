/*
 * Copies another account's game onto this one by a typed key. A click first brings the server's
 * copy of the own record up to date, and the sync request goes out only after that. Networking
 * then stands still until the answer: success keeps it stopped, a refusal starts it again and
 * takes the sync note back, and a missing answer leaves both the stop and the note.
 */
#include "settings/PopupDataSync.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/Succeeded.h"
#include "settings/ServerFirst.h"
#include "settings/model/AccountRules.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupDataSync)

static constexpr const char* kEnterTheKey = "ui_popup_set_sync_content_3";

void PopupDataSync::Created() {
    buttonConfirm->onClick += [this] { OnClickSync(); };
}

void PopupDataSync::Open() {
    node->SetActive(true);
    inputField->hint = ToLocalizedString(kEnterTheKey);
    PopIn(popupRect, 0.15).Real();
}

void PopupDataSync::OnClickSync() {
    if (reqLock) return;
    if (inputField->text.empty()) return GameUIManager::ShowAlert(kEnterTheKey);
    AfterServerSave(this, [this, key = inputField->text] {
        // Two clicks can both pass the first check while the save is still under way. The save
        // answered first takes the lock, and the other ends here.
        if (std::exchange(reqLock, true)) return;
        AccountRules::NoteSyncRequest();
        NetRequestSetUserSyncData::Request({this, std::bind_front(&PopupDataSync::HandleAnswer, this)}, key);
        NetworkManager::IsStopNetwork = true;  // no save may take the place of the copy that the server makes
    });
}

void PopupDataSync::HandleAnswer(const ResPacketSetUserSyncData* res) {
    CommonLoading::SetActive(false);
    reqLock = false;
    if (!res) {  // the copy may have been made
        GameUIManager::ShowAlert("ui_sync_failed_2");
        return GameUIManager::OpenNetworkErrorPopup();
    }
    const bool synced = Succeeded(res);
    NetworkManager::IsStopNetwork = synced;
    if (!synced) {
        AccountRules::ForgetSyncRequest();
        PlayerDataManager::AppendSave();  // none was written during the stop
    }
    if (res->code != ResPacketSetUserSyncData::kKeyRefused) return OnSyncComplete(synced);
    GameUIManager::ShowAlert("sync_failed");
    Close();
}
