/*
 * A sample screen that joins buttons to calls of CrossPromotionSdk and writes a line for each
 * event of the public callbacks. Calls that take a while raise a loading overlay, and the events
 * marked Busy::Ends take it down again. Created wires the buttons first and then subscribes to the
 * two initialization events and to those of the three ad types.
 */
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "promo/crosspromotion/CrossPromotionSdk.h"
#include "promo/crosspromotion/Utils.h"

namespace Quarix::CrossPromotion {

// How a host uses the public client: a button for each call, and a line for each event.
class SampleCode : public Component {
public:
    void Created() override {
        WireButtons();
        Tell(CrossPromotionCallbacks.OnInitializedEvent, "Initialized");
        Tell(CrossPromotionCallbacks.OnInitializeFailedEvent, "Initialize failed");
        Listen(AdType::Banner, "Banner load");
        Listen(AdType::Interstitial, "Interstitial loaded");
        Listen(AdType::Reward, "Reward load");
    }

private:
    // Says what an event does to the loading overlay: leaves it, or hides it.
    enum class Busy { AsItIs, Ends };

    void WireButtons() {
        initialize->onClick += [this] { CrossPromotionSdk::Initialize(appKey, true); };
        // One key serves as both the test and the live key of the tool.
        debugger->onClick += [this] { CrossPromotionSdk::OpenDebugger(appKey, appKey); };
        // Showing or closing a banner raises no overlay, unlike the other shows, which go through
        // CallBusily.
        showBanner->onClick += [] { CrossPromotionSdk::Show(AdType::Banner); };
        hideBanner->onClick += [] { CrossPromotionSdk::Close(AdType::Banner); };
        CallBusily(loadBanner, CrossPromotionSdk::Load, AdType::Banner);
        CallBusily(loadInterstitial, CrossPromotionSdk::Load, AdType::Interstitial);
        CallBusily(showInterstitial, CrossPromotionSdk::Show, AdType::Interstitial);
        CallBusily(loadReward, CrossPromotionSdk::Load, AdType::Reward);
        CallBusily(showReward, CrossPromotionSdk::Show, AdType::Reward);
    }

    // Each call wired here needs an event that ends the wait: loaded or load failed for Load,
    // closed or fallback for Show.
    void CallBusily(Button* button, void (*call)(AdType), AdType adType) {
        button->onClick += [=, this] {
            loadingUI->SetActive(true);  // first: the event that hides it may come within the call
            call(adType);
        };
    }

    void Listen(AdType adType, const std::string& loadedText) {
        AdEvents& events = CrossPromotionCallbacks.Of(adType);
        const std::string name(NameOf(adType));
        // As showing a banner never raises the overlay, its closing must not lower it. If a banner
        // closes while an interstitial is loading, the overlay stays until that load ends.
        const Busy afterShow = adType == AdType::Banner ? Busy::AsItIs : Busy::Ends;
        Tell(events.OnLoadedEvent, loadedText, Busy::Ends);
        Tell(events.OnLoadFailedEvent, name + " load failed", Busy::Ends);
        Tell(events.OnDisplayFinishedEvent, name + " show finished");
        Tell(events.OnDisplayClosedEvent, name + " show closed", afterShow);
        Tell(events.OnFallbackEvent, name + " fallback", afterShow);
    }

    template <class... Args>
    void Tell(Notice<Args...>& event, const std::string& text, Busy busy = Busy::AsItIs) {
        event.Add(this, [=, this](Args...) {
            SetLogText(text);
            if (busy == Busy::Ends) loadingUI->SetActive(false);
        });
    }

    void SetLogText(const std::string& text) {
        // The label holds the latest line only; earlier ones remain in the log.
        log->text = text;
        CrossPromotionLog::Info(text);
    }

    std::string appKey;
    Text* log{};
    Node* loadingUI{};
    Button *initialize{}, *debugger{}, *loadBanner{}, *showBanner{}, *hideBanner{};
    Button *loadInterstitial{}, *showInterstitial{}, *loadReward{}, *showReward{};
    SCENE(Component, appKey, log, loadingUI, initialize, debugger, loadBanner, showBanner, hideBanner, loadInterstitial,
          showInterstitial, loadReward, showReward)
};
COMPONENT(SampleCode)

}  // namespace Quarix::CrossPromotion
