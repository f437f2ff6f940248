// The developer tool: a private client beside the public one, against the test or the live service, with a view for
// each type of ad.
#pragma once

#include "engine/canvas/Widgets.h"
#include "promo/crosspromotion/CrossPromotionController.h"

namespace Quarix::CrossPromotion {

class DebugToolView;

// Shows the latest event alone.
class DebugToolLogView : public Component {
public:
    void SetStateText(const std::string& text) { stateText->text = "State: " + text; }
    void SetLogsText(const std::string& text) { logsText->text = text + "\n"; }

private:
    Text *stateText{}, *logsText{};
    SCENE(Component, stateText, logsText)
};

class DebugToolInfoView : public Component {
public:
    void UpdateUI(const std::string& adKey);

private:
    Text *sdkVersion{}, *osText{}, *keyText{};
    SCENE(Component, sdkVersion, osText, keyText)
};

// The service in use, and the button to the other one.
class DebugToolEnvironmentView : public Component {
public:
    void UpdateUI();
    void Created() override;

private:
    DebugToolView* view{};
    Text* urlText{};
    Button *testButton{}, *liveButton{};
    SCENE(Component, view, urlText, testButton, liveButton)
};

// Loads, shows and closes one type of ad, and tells what the client answers.
class DebugToolAdView : public Component {
public:
    void Show();
    void Hide() { viewObject->SetActive(false); }
    void Created() override;

private:
    void Listen(AdEvents& events);
    void Tell(const std::string& what, const std::string& record = "");
    void SetLoaded(bool loaded);

    AdType adType = AdType::None;
    DebugToolView* debugToolView{};
    Node* viewObject{};
    DebugToolLogView* logView{};
    Button *loadButton{}, *showButton{}, *hideButton{}, *backButton{};
    Text *title{}, *placementValueText{};
    SCENE(Component, adType, debugToolView, viewObject, logView, loadButton, showButton, hideButton, backButton, title,
          placementValueText)
};

class DebugToolAdViewShowButton : public Button {
public:
    void Created() override;

private:
    DebugToolAdView* adView{};
    SCENE(Button, adView)
};

class DebugToolView : public Component {
public:
    void Initialize(const std::string& devKey, const std::string& liveKey, bool debugMode);  // once
    void ResetCrossPromotion(bool debugMode);  // a new client, with an empty cache and as a new user

    CrossPromotionController& Controller() { return *_controller; }
    CrossPromotionInternalCallbacks& ToolCallbacks() { return _toolCallbacks; }
    bool DebugMode() const { return _debugMode; }

    void Created() override;
    void Destroyed() override { _controller.reset(); }

private:
    void ShowInitialized(bool initialized);

    Button *initializeButton{}, *closeButton{};
    Text* initializeStateText{};
    DebugToolInfoView* infoView{};
    DebugToolEnvironmentView* environmentView{};
    std::vector<Button*> openViewButtons;
    SCENE(Component, initializeButton, closeButton, initializeStateText, infoView, environmentView, openViewButtons)

    CrossPromotionInternalCallbacks _toolCallbacks;
    std::unique_ptr<CrossPromotionController> _controller;
    std::string _devKey, _liveKey;
    bool _debugMode = true;
};

}  // namespace Quarix::CrossPromotion
