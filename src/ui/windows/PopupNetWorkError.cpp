/*
 * Listens for the transport's errors, its retries and the offline notice, and shows the matching
 * kind of panel through static functions that act on the one instance. Either button first lets
 * the transport try again; only if that returns false does the callback of the latest Show run.
 * Notices raised by the events carry no callback.
 */
#include "ui/windows/PopupNetWorkError.h"

#include "core/UserConfiguration.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/ReachabilityManager.h"
#include "rules/Online.h"

COMPONENT(PopupNetWorkError)

namespace {

// Built in, because the table of texts may be just what could not be loaded.
struct Wording {
    const char *button, *dataTitle, *dataText, *networkTitle, *networkText;
};

Wording WordingOf(int language) {
    switch (language) {
        case Languages::kChineseTraditional:
            return {"重试", "數據加載錯誤", "無法加載數據。請重新登錄。", "網絡錯誤", "請檢查您的網絡後重新進入遊戲。"};
        case Languages::kKorean:
            return {"재시도", "데이터 로딩 에러", "데이터를 정상적으로 불러오지 못했습니다. 재접속 부탁드립니다.",
                    "네트워크 에러", "네트워크 연결을 확인 하시고, 재접속 부탁드립니다."};
        default:
            return {"Retry", "Data Loading Error", "Data could not be loaded. Please login again.", "Network Error",
                    "Please enter the game again after checking your network. "};
    }
}

}  // namespace

void PopupNetWorkError::Created() {
    // Only the copy that becomes the instance wires its buttons and listeners.
    if (!BecomeInstance()) return;
    for (Button* button : {retry, confirm}) button->onClick += [this] { Retry(); };
    NetworkManager::OnNetworkError.Add(this, [](const std::string& message) { Show(kError, message, nullptr); });
    NetworkManager::OnRetry.Add(this, Close);
    Utils::OnFoundOffline.Add(this, [] { Show(kOffline, "", nullptr); });
}

void PopupNetWorkError::Show(int type, const std::string& errorMsg, std::function<void()> callback) {
    if (!Instance) return;
    // Replaced even by null, so that the callback of an earlier notice cannot run for this one.
    Instance->onNothingPending = std::move(callback);
    // The type is the index: kOffline, 1, turns kinds[1] on and kinds[0] off.
    for (size_t i = 0; i < Instance->kinds.size(); i++) Instance->kinds[i]->SetActive(int(i) == type);
    if (type == kError) Instance->Describe(errorMsg);
    Instance->root->SetActive(true);
}

bool PopupNetWorkError::IsActive() { return Instance && Instance->root->Active(); }

void PopupNetWorkError::Close() {
    if (Instance) Instance->root->SetActive(false);
}

void PopupNetWorkError::Describe(const std::string& errorMsg) {
    const Wording wording = WordingOf(UserConfiguration::CurrentLanguage());
    // Only this exact text selects the wording about data; every other message is presented as a
    // network error.
    const bool ofData = errorMsg == kInvalidData;
    // An empty message gives way to the name of the current net status, which then appears in the
    // red line.
    const std::string message =
        errorMsg.empty() ? std::string(NameOf(ReachabilityManager::CurrentNetStatus())) : errorMsg;
    title->text = ofData ? wording.dataTitle : wording.networkTitle;
    desc->text = ofData ? wording.dataText : wording.networkText;
    desc->text += "\n<color=red><size=28>error: " + message + "</size></color>";
    retry->text = wording.button;
}

void PopupNetWorkError::Retry() {
    const auto callback = onNothingPending;  // a copy: it may show the next error
    // The window is not hidden here; Close hangs on OnRetry.
    if (!NetworkManager::TryRetry() && callback) callback();
}
