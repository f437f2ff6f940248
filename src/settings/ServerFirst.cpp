/*
 * Uploads the record and runs the caller's step only after the server has accepted it and the
 * device has saved it too.
 */
#include "settings/ServerFirst.h"

#include "data/player/PlayerDataManager.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/Succeeded.h"
#include "rules/Online.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"

void AfterServerSave(Component* owner, std::function<void()> goOn) {
    if (!Utils::NetWorkCheck(true)) return;
    // goOn is copied in, because the parameter is gone by the time the answer arrives.
    const auto answered = [goOn](const ResPacketSetUserData* res) {
        if (!Succeeded(res)) {
            CommonLoading::SetActive(false);
            return GameUIManager::ShowAlert("popup_settings_save_error");
        }
        PlayerDataManager::Save();  // with the new stamp, so that it gives way to whatever the server stores later
        CommonLoading::CoverRequest();
        goOn();
    };
    CommonLoading::CoverRequest();
    NetRequestSetUserData::Request({owner, answered});
}
