/*
 * Answers three separate questions: the advertising id, the game's place in the settings' list,
 * and whether the brand wants consent asked for. The id and the brand's answer come through
 * callbacks, which may run before the call returns. A callback must not be empty, since it is
 * called without a check.
 */
#include "analytics/tracking/Tracking.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/tracking/FormPost.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Storage.h"

namespace Quarix {

namespace {

struct ConfigRequest {
    std::string game_index, game_version;
    FIELDS(game_index, game_version)
};

struct NetworkResultData {
    int32_t ATT_ENABLE = 0;
    FIELDS(ATT_ENABLE)
};

struct NetworkResult {
    NetworkResultData return_data;
    FIELDS(return_data)
};

}  // namespace

void AdId::GetAdId(const std::function<void(const AdvertisingId&)>& callback) {
    if (const auto& services = AnalyticsServices::Instance) services->device->AskAdvertisingId(callback);
    else callback({.id = Files::DeviceId(), .trackingEnabled = true});
}

std::string AppIndexByBundleName::GetAppIndex() {
    const auto& bundles = AnalyticsSettings::Get().trackingAppIndex;
    const auto own = std::ranges::find(bundles, AnalyticsSettings::Get().bundleId);
    // The place counts from 1, so the third bundle in the list gives "3". A new order of the list
    // changes the answers.
    return own == bundles.end() ? "" : std::to_string(own - bundles.begin() + 1);
}

void AppTrackingTransparencyServerRequest::Send(const std::string& id, const std::string& applicationVersion,
                                                const std::function<void(bool)>& callback) {
    const std::string url = AnalyticsSettings::Address(AnalyticsSettings::Get().trackingConfigService,
                                                       "/integration-backend/Api/CommonConfig.php");
    if (url.empty()) return callback(false);
    // The callback is copied, as the answer may come after the caller's own is gone.
    Web::Send(FormPost(url, {{"packet_param", ToJson(ConfigRequest{id, applicationVersion})}}),
              [callback](const WebAnswer& answer) {
                  const auto result = TryFromJson<NetworkResult>(answer.body);
                  // A yes needs all three: a good status, a body that parses, and a field of
                  // exactly 1.
                  callback(answer.Ok() && result && result->return_data.ATT_ENABLE == 1);
              });
}

}  // namespace Quarix
