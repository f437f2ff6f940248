// Explains the advertising id to a player whose system asks for consent to it. This platform does not: `ShowIDFA` lets
// its caller go ahead at once, and no scene holds its template, analytics/TrackingConsent.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/SceneSingleton.h"
#include "engine/base/Fields.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Routine.h"

struct ResIDFA {
    int32_t id = 0;
    std::string app_name;
    int32_t status = 0;  // not 0: the prompt is wanted
    FIELDS(id, app_name, status)
};

struct IdfaLocalized {
    std::string IndexName, US, KR, CN_T, CN_S, JP, RU, DE, VN, ES, PT;
    FIELDS(IndexName, US, KR, CN_T, CN_S, JP, RU, DE, VN, ES, PT)
};

class ManagerIDFA : public SceneSingleton<ManagerIDFA> {
public:
    static void ShowIDFA(const std::function<void(bool)>& callBackResult);
    static void ShowPopup();
    static bool IsIos14() { return Instance && Instance->isIos14; }

    void ReqCheckGameServer();  // a failure leaves no status
    void ImportLocalizedJson();
    void RefreshTextUI();
    std::string GetIdfaLocalText(const std::string& key) const;  // an unknown key answers itself
    static void MoveSetting();
    void ClosePopup() { popup->SetActive(false); }
    void SendCallBack(bool rst) const;
    Routine HandOverTracking(bool allowed);  // to the social network, once its service is ready

    void Created() override;

    bool isIos14 = false;
    int langType = 0;  // one of `Languages`
    std::optional<ResIDFA> resIdfa;

private:
    std::function<void(bool)> OnCallBackResult;
    std::vector<IdfaLocalized> localizedList;

    std::string stuidoID, projectID;
    Node* popup{};
    Button *buttonGoSetting{}, *buttonCancel{};
    Text *txtTitle{}, *txtDesc{}, *txtGoSetting{}, *txtCancel{};
    SCENE(Component, stuidoID, projectID, popup, buttonGoSetting, buttonCancel, txtTitle, txtDesc, txtGoSetting,
          txtCancel)
};
