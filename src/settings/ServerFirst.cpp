#include "settings/ServerFirst.h"

#include "data/player/PlayerDataManager.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/ServiceSettings.h"
#include "rules/Online.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"

void CoverRequest() { CommonLoading::SetActive(true, ServiceSettings::Get().serverTimeLimit + 1); }

void AfterServerSave(Component* owner, std::function<void()> goOn) {
    if (!Utils::NetWorkCheck(true)) return;
    const auto answered = [goOn](const ResPacketSetUserData* res) {
        if (!res || res->code != ResPacketBase::kSuccess || !res->data) {
            CommonLoading::SetActive(false);
            return GameUIManager::ShowAlert("popup_settings_save_error");
        }
        PlayerDataManager::Save();  // with the new stamp, so that it gives way to whatever the server stores later
        CoverRequest();
        goOn();
    };
    CoverRequest();
    NetRequestSetUserData::Request({owner, answered});
}
