// The one door through which the game shows advertisements: docs/services.md. Scenes get it with the template
// ads/AdNetwork; while there is none, no advertisement is ready.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "ads/IAdNetwork.h"
#include "core/SceneSingleton.h"
#include "engine/scene/Scene.h"

class MediationService;

class AdNetworkManager : public SceneSingleton<AdNetworkManager> {
public:
    using CloseHandler = std::function<void(bool rewarded)>;

    // The handler is called at most once, and only with true: at once for a player who is free of advertisements, else
    // in a later frame, when one was watched to its end. `where` names the offer in the reports, and may be empty.
    static void ShowRewardAVIAd(CloseHandler closeHandler, const std::string& where);
    static bool IsAdFree();

    // ---- The banner, which no screen uses
    static void InitBanner() { CreateBanner(); }
    static void CreateBanner();
    static void HideBanner();
    static void DestoryBanner();

    void FirstFrame() override { AdNetworkInit(); }
    void EveryFrame() override { HandleShowResult(adNetwork->UpdateCheckState()); }
    void Destroyed() override;

private:
    static IAdNetwork* Network() { return Instance ? Instance->adNetwork.get() : nullptr; }
    void AdNetworkInit();
    void Show(CloseHandler closeHandler, const std::string& where);
    void HandleShowResult(AdOutcome outcome);
    void PayReward(int showing);

    MediationService* mediation{};
    SCENE(Component, mediation)

    // The offer that an advertisement pays. It outlasts the closing, since the reward may come late.
    struct Offer {
        CloseHandler eventAdClose;
        std::string where;
    };
    std::map<int, Offer> unpaid;  // by the number of the showing
    int showings = 0;
    std::unique_ptr<IAdNetwork> adNetwork;
};
