/*
 * Drives the developer tool's screens. DebugToolView owns the client and replaces it when the user
 * switches between test and live service, while its callbacks object stays the same, so the views
 * subscribe once and hear each new client. Clicks go from the views to the current client, and its
 * events come back as text and button states. DebugToolView::Initialize has to run before anything
 * asks for the Controller, because until then there is none.
 */
#include "promo/crosspromotion/tools/DebugToolView.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "promo/crosspromotion/Utils.h"

namespace Quarix::CrossPromotion {

COMPONENT(DebugToolLogView)
COMPONENT(DebugToolInfoView)
COMPONENT(DebugToolEnvironmentView)
COMPONENT(DebugToolAdView)
COMPONENT(DebugToolAdViewShowButton)
COMPONENT(DebugToolView)

template <Record T>
static std::string IndentedJson(const T& record) {
    // The record is written as JSON and read back so that its top members can be put on lines of
    // their own. A nested value stays on one line: {"a":1,"b":[2]} becomes four lines, the braces
    // and one for each member.
    const JsonText json(ToJson(record));
    const JsonValue members = json.Root();
    std::string text = "{";
    for (size_t i = 0; i < members.Size(); i++)
        text += (i ? ",\n  \"" : "\n  \"") + std::string(members.KeyAt(i)) + "\": " + members.MemberAt(i).Json();
    return text + "\n}";
}

void DebugToolInfoView::UpdateUI(const std::string& adKey) {
    sdkVersion->text = CrossPromotionConfig::SdkVersion;
    osText->text = Resources::Device().system;
    keyText->text = Masked(adKey);
}

void DebugToolEnvironmentView::Created() {
    testButton->onClick += [this] { view->ResetCrossPromotion(true); };
    liveButton->onClick += [this] { view->ResetCrossPromotion(false); };
}

// Reads the mode and the address from the tool, so it must run after both have been switched. Only
// the button leading to the other service stays visible.
void DebugToolEnvironmentView::UpdateUI() {
    urlText->text = view->Controller().DataController().GetUrl();
    testButton->node->SetActive(!view->DebugMode());
    liveButton->node->SetActive(view->DebugMode());
}

// ---- The view of one type

void DebugToolAdView::Created() {
    title->text = NameOf(adType);
    hideButton->node->SetActive(adType == AdType::Banner);
    // The client is looked up at each click. A reference kept from here would dangle after
    // ResetCrossPromotion has replaced it.
    loadButton->onClick += [this] { debugToolView->Controller().Load(adType); };
    showButton->onClick += [this] { debugToolView->Controller().Show(adType); };
    hideButton->onClick += [this] { debugToolView->Controller().Close(adType); };
    backButton->onClick += [this] { Hide(); };
    Listen(debugToolView->ToolCallbacks().Of(adType));
}

// Keeps the buttons in step with the client: a loaded ad can be shown but not loaded again, and a
// failed or closed one can be loaded anew. A fallback only changes the text.
void DebugToolAdView::Listen(AdEvents& events) {
    events.OnLoadedEvent.Add(this, [this](const AdInfo& ad) {
        Tell("loaded", IndentedJson(ad));
        SetLoaded(true);
    });
    events.OnLoadFailedEvent.Add(this, [this](const AdErrorInfo& error) {
        Tell("load failed", IndentedJson(error));
        SetLoaded(false);
    });
    events.OnDisplayFinishedEvent.Add(this, [this](const AdInfo& ad) {
        Tell("show finished", IndentedJson(ad));
        hideButton->interactable = true;
    });
    events.OnDisplayClosedEvent.Add(this, [this](const AdInfo& ad) {
        Tell("show closed", IndentedJson(ad));
        SetLoaded(false);
        hideButton->interactable = false;
    });
    events.OnFallbackEvent.Add(this, [this] { Tell("fallback"); });
}

void DebugToolAdView::Show() {
    const CrossPromotionController& controller = debugToolView->Controller();
    viewObject->SetActive(true);
    // Read afresh, since the client may have been replaced while the view was hidden.
    SetLoaded(controller.IsInitialized() && controller.IsLoaded(adType));
    hideButton->interactable = controller.IsShowing(adType);  // a banner outlasts this view
    // Without a ratio the text stays as it was.
    if (const auto& ratio = controller.GetAdPlacementRatio())
        placementValueText->text = "Placement(%): " + std::to_string(ratio->Of(adType));
}

// With a record the log reads state, colon, then the JSON on the next lines; without one, the
// state alone.
void DebugToolAdView::Tell(const std::string& what, const std::string& record) {
    const std::string state = std::string(NameOf(adType)) + " " + what;
    logView->SetStateText(state);
    logView->SetLogsText(state + (record.empty() ? "" : ":\n" + record) + "\n");
}

void DebugToolAdView::SetLoaded(bool loaded) {
    loadButton->interactable = !loaded;
    showButton->interactable = loaded;
}

void DebugToolAdViewShowButton::Created() {
    onClick += [this] { adView->Show(); };
}

// ---- The tool

void DebugToolView::Created() {
    initializeButton->onClick += [this] { _controller->Initialize(); };
    closeButton->onClick += [this] { node->SetActive(false); };
    _toolCallbacks.OnInitializedEvent.Add(this, [this] { ShowInitialized(true); });
    _toolCallbacks.OnInitializeFailedEvent.Add(this, [this](const ErrorInfo&) { ShowInitialized(false); });
}

void DebugToolView::Initialize(const std::string& devKey, const std::string& liveKey, bool debugMode) {
    // Once both keys are held, further calls change nothing, and the mode chosen in the tool
    // stays.
    if (!_devKey.empty() && !_liveKey.empty()) return;
    _devKey = devKey;
    _liveKey = liveKey;
    ResetCrossPromotion(debugMode);
}

void DebugToolView::ResetCrossPromotion(bool debugMode) {
    // Set before environmentView->UpdateUI, which reads it to choose its button.
    _debugMode = debugMode;
    const std::string& key = debugMode ? _devKey : _liveKey;
    // The new client is built before the assignment destroys the old one.
    _controller = std::make_unique<CrossPromotionController>(key, debugMode, nullptr, _toolCallbacks);
    // Comes before Initialize: if the client reports success within that call, ShowInitialized has
    // the last word and the button stays off.
    initializeButton->interactable = true;
    _controller->Initialize();
    environmentView->UpdateUI();
    infoView->UpdateUI(key);
}

// After a failure the button is usable again for another try, and the ad views cannot be opened.
void DebugToolView::ShowInitialized(bool initialized) {
    initializeButton->interactable = !initialized;
    initializeStateText->text = initialized ? "State: SDK Initialized" : "State: SDK Initialize failed";
    for (Button* button : openViewButtons) button->interactable = initialized;
}

}  // namespace Quarix::CrossPromotion
