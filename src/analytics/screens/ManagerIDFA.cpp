/*
 * Drives the popup about the advertising id: whether it is needed, its texts and the player's
 * refusal. ReqCheckGameServer fetches the status on which ShowIDFA decides between keeping the
 * callback and answering it at once. ImportLocalizedJson must run before RefreshTextUI, or the
 * labels show their bare keys.
 */
#include "analytics/screens/ManagerIDFA.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/tracking/FormPost.h"
#include "core/UserConfiguration.h"
#include "engine/base/JsonValues.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "net/login/SignInProvider.h"

COMPONENT(ManagerIDFA)

namespace {

struct LocalizedList {
    std::vector<IdfaLocalized> localizedTemp;
    FIELDS(localizedTemp)
};

}  // namespace

void ManagerIDFA::Created() {
    if (!BecomeInstance()) return;
    buttonGoSetting->onClick += MoveSetting;
    // Cancelling counts as a refusal: the popup closes first, then the kept callback gets false.
    buttonCancel->onClick += [this] {
        ClosePopup();
        SendCallBack(false);
    };
}

void ManagerIDFA::ShowIDFA(const std::function<void(bool)>& callBackResult) {
    // IsIos14 is false without an instance, so it must stay the first test: it guards the uses of
    // Instance after it. A status that is absent or 0 also lets the caller go ahead with true.
    // Keeping the callback does not open the popup; ShowPopup does that.
    if (IsIos14() && Instance->resIdfa && Instance->resIdfa->status != 0) Instance->OnCallBackResult = callBackResult;
    else callBackResult(true);
}

void ManagerIDFA::ShowPopup() {
    if (Instance) Instance->popup->SetActive(true);
}

void ManagerIDFA::SendCallBack(bool rst) const {
    // The callback is kept after the call, so each further call reports to it again. Calling an
    // empty std::function would throw, hence the test.
    if (OnCallBackResult) OnCallBackResult(rst);
}

// `allowed` is taken by value, so it is still there when the routine resumes after the wait.
Routine ManagerIDFA::HandOverTracking(bool allowed) {
    co_await Until([] { return SignInProvider::IsAvailable(SignInPlatform::kFacebook); });
    SignInProvider::SetAdvertiserTracking(SignInPlatform::kFacebook, allowed);
}

void ManagerIDFA::MoveSetting() { Resources::OpenAddress("app-settings:root=NOTIFICATIONS_ID"); }

void ManagerIDFA::ReqCheckGameServer() {
    // The old status goes before the request is made. While the answer is under way, or if there
    // is no address, ShowIDFA finds none and answers true.
    resIdfa.reset();
    const std::string url =
        AnalyticsSettings::Address(AnalyticsSettings::Get().trackingStatusService, "/common/ios_idfa_status");
    if (url.empty()) return;
    Web::Send(FormPost(url, {{"studio_id", stuidoID}, {"app_key", projectID}}), this, [this](const WebAnswer& answer) {
        if (answer.Ok()) resIdfa = TryFromJson<ResIDFA>(answer.body);
    });
}

void ManagerIDFA::ImportLocalizedJson() {
    // The rows are replaced only when loading succeeds; otherwise the earlier ones stay.
    if (LocalizedList list; Resources::Load("IDFA_Localized", list)) localizedList = std::move(list.localizedTemp);
}

void ManagerIDFA::RefreshTextUI() {
    txtCancel->text = GetIdfaLocalText("txtCancel");
    txtTitle->text = GetIdfaLocalText("txtTitle");
    txtDesc->text = GetIdfaLocalText("txtDesc");
    txtGoSetting->text = GetIdfaLocalText("txtGoSetting");
}

std::string ManagerIDFA::GetIdfaLocalText(const std::string& key) const {
    const auto row = std::ranges::find(localizedList, key, &IdfaLocalized::IndexName);
    if (row == localizedList.end()) return key;
    // The language picks the column of the row. Plain and simplified Chinese share CN_S, and a
    // language without a case of its own gets US.
    switch (langType) {
        case Languages::kChinese:
        case Languages::kChineseSimplified:
            return row->CN_S;
        case Languages::kChineseTraditional:
            return row->CN_T;
        case Languages::kGerman:
            return row->DE;
        case Languages::kJapanese:
            return row->JP;
        case Languages::kKorean:
            return row->KR;
        case Languages::kPortuguese:
            return row->PT;
        case Languages::kRussian:
            return row->RU;
        case Languages::kSpanish:
            return row->ES;
        case Languages::kVietnamese:
            return row->VN;
        default:
            return row->US;
    }
}
