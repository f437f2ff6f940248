#include "ui/windows/PopupNetWorkError.h"

#include "data/Localize.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/ReachabilityManager.h"
#include "rules/Online.h"

COMPONENT(PopupNetWorkError)

void PopupNetWorkError::Created() {
    if (!BecomeInstance()) return;
    for (Button* button : {retry, confirm}) button->onClick += [this] { Retry(); };
    NetworkManager::OnNetworkError.Add(this, [](const std::string& message) { Show(kError, message, nullptr); });
    NetworkManager::OnRetry.Add(this, Close);
    Utils::OnFoundOffline.Add(this, [] { Show(kOffline, "", nullptr); });
}

void PopupNetWorkError::Show(int type, const std::string& errorMsg, std::function<void()> callback) {
    if (!Instance) return;
    Instance->onNothingPending = std::move(callback);
    for (size_t i = 0; i < Instance->kinds.size(); i++) Instance->kinds[i]->SetActive(int(i) == type);
    if (type == kError) Instance->Describe(errorMsg);
    Instance->root->SetActive(true);
}

bool PopupNetWorkError::IsActive() { return Instance && Instance->root->Active(); }

void PopupNetWorkError::Close() {
    if (Instance) Instance->root->SetActive(false);
}

// Its texts come with the game, because the table of texts may be just what could not be loaded.
void PopupNetWorkError::Describe(const std::string& errorMsg) {
    const std::string kind = errorMsg == kInvalidData ? "data_error" : "network_error";
    const std::string message =
        errorMsg.empty() ? std::string(NameOf(ReachabilityManager::CurrentNetStatus())) : errorMsg;
    title->text = ToLocalizedString(kind + "_title");
    desc->text = ToLocalizedString(kind + "_text") + " <color=#a99fd8>(" + message + ")</color>";
    retry->text = ToLocalizedString("error_retry");
}

void PopupNetWorkError::Retry() {
    const auto callback = onNothingPending;  // a copy: it may show the next error
    if (!NetworkManager::TryRetry() && callback) callback();
}
