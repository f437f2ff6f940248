/*
 * Holds what the parts of one client share: address, key, user and settings, which are set at
 * construction, and two layouts that are made on demand. GetUI relies on CreateUI having run.
 */
#include "promo/crosspromotion/CrossPromotionDataController.h"

#include "engine/base/Random.h"
#include "engine/scene/Resources.h"
#include "promo/crosspromotion/tools/DebugToolView.h"
#include "promo/crosspromotion/views/CrossPromotionUI.h"

namespace Quarix::CrossPromotion {

static User NewUser() {
    std::string guid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    // An x becomes one of 16 digits and a y one of 8, 9, a or b, since Below(8, 12) gives 8 to 11;
    // with the fixed 4 this has the form of a random UUID, version 4.
    for (char& digit : guid)
        if (digit == 'x' || digit == 'y')
            digit = "0123456789abcdef"[digit == 'x' ? Random::Below(0, 16) : Random::Below(8, 12)];
    return std::make_shared<UserInformation>(UserInformation{guid, ""});
}

CrossPromotionDataController::CrossPromotionDataController(std::string adKey, bool debugMode, User userInformation)
    : _url(debugMode ? CrossPromotionConfig::DevUrl() : CrossPromotionConfig::LiveUrl()),
      _adKey(std::move(adKey)),
      _userInformation(userInformation ? userInformation : NewUser()) {
    // Without the file the time-outs would stay 0 and the template names empty, so construction
    // stops here.
    if (!Resources::Load("QuarixCrossPromotionConfig", _config))
        throw std::runtime_error("assets/resources/QuarixCrossPromotionConfig.json is missing");
}

CrossPromotionDataController::~CrossPromotionDataController() {
    // The layouts are kept across scenes, so they have to be destroyed by hand; one that was not
    // made is skipped.
    for (const Ref<Node>& layout : {_crossPromotionUI, _debuggerUI})
        if (layout) layout->Destroy();
}

BaseRequestData CrossPromotionDataController::Sender() const {
    return {_url, _adKey, _userInformation->UserId, _config.NetworkTimeOut};
}

void CrossPromotionDataController::CreateUI(CrossPromotionController& controller, CrossPromotionAnalytics& analytics) {
    if (_crossPromotionUI) _crossPromotionUI->Destroy();
    _crossPromotionUI = CrossPromotionConfig::InstantiateTemplate(_config.UITemplate);
    GetUI().Initialize(controller, analytics, _config);
}

CrossPromotionUI& CrossPromotionDataController::GetUI() const { return *_crossPromotionUI->Get<CrossPromotionUI>(); }

void CrossPromotionDataController::OpenDebugger(const std::string& devKey, const std::string& liveKey) {
    // An existing debugger is shown again as it is, and the keys of this call are ignored.
    if (_debuggerUI) return _debuggerUI->SetActive(true);
    _debuggerUI = CrossPromotionConfig::InstantiateTemplate(_config.DebuggerUITemplate);
    _debuggerUI->Get<DebugToolView>()->Initialize(devKey, liveKey, true);
}

}  // namespace Quarix::CrossPromotion
