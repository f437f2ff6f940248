/*
 * Turns calls on the client into web requests and their answers into typed results. The session
 * and ad requests go through Ask, which logs the answer, parses it with a reader function and ends
 * in the success or the error callback; a download writes the body to a file instead. Both wrap
 * their callbacks in WhileAlive, so an answer that comes after the object is destroyed is dropped.
 * Analytics go through Report, which only logs the outcome and so needs no such guard. Requests
 * made for a sender start from the same table of device facts, key and user.
 */
#include "promo/crosspromotion/protocol/CrossPromotionNetworks.h"

#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "engine/world/Camera.h"
#include "promo/crosspromotion/CrossPromotionConfig.h"
#include "promo/crosspromotion/Utils.h"
#include "promo/crosspromotion/protocol/ResultData.h"

namespace Quarix::CrossPromotion {
namespace {

using ErrorCallback = CrossPromotionNetworks::ErrorCallback;

// Tag("SessionProtocol", "OnSuccess") gives "[QCrossPromotion.SessionProtocol.OnSuccess] ", with
// the space that parts it from the text.
std::string Tag(const std::string& protocol, const std::string& step) {
    return "[QCrossPromotion." + protocol + "." + step + "] ";
}

std::string FailureText(const std::string& error, const std::string& message) {
    return "Error: " + error + " / Message: " + message;
}

// The log and the caller get the same text, for example "Error: HTTP 404 / Message: not found".
void ReportFailure(const std::string& protocol, const std::string& text, const ErrorCallback& errorCallback) {
    CrossPromotionLog::Debug(Tag(protocol, "OnError") + text);
    errorCallback(AdErrorType::NetworkError, text);
}

// Missing data is logged but is no failure: the ratios then come out as 0, 0, 0 and reach the
// success callback.
AdPlacementRatio ReadRatio(std::string_view text) {
    SessionResultData result;
    FromJson(text, result);
    if (!result.data) CrossPromotionLog::Debug("[QCrossPromotion.AdPlacementRatio] SessionResultData is null.");
    const SessionData data = result.data.value_or(SessionData());
    // Filled by position, so the order has to stay banner, interstitial, reward.
    return {data.banner_placement_ratio, data.interstitial_placement_ratio, data.reward_placement_ratio};
}

// The texts for placement and resource type become enums here. Only a start_as_muted of exactly 1
// starts the ad muted; 0 or 2 does not.
AdInfo AdOf(const AdData& data) {
    return {.Id = data.ad_id,
            .DestinationName = data.destination_app_name,
            .LandingType = data.landing_type,
            .LadingDestination = data.landing_destination,
            .ImpressionPostbackUrl = data.impression_postback,
            .PlacementType = AdTypeUtils::ToAdType(data.placement_type),
            .SkippableTime = data.skippable_after,
            .StartAsMute = data.start_as_muted == 1,
            .ResourceType = AdResourceTypeUtils::ToAdResourceType(data.resource_type),
            .ResourceUrl = data.resource_url};
}

// An ad counts as what it says it is, whichever slot it stands in.
CrossPromotionNetworks::Ads ReadAds(std::string_view text) {
    // With no usable slot the map comes back empty, which Ask still passes on as a success.
    RequestResultData result;
    FromJson(text, result);
    CrossPromotionNetworks::Ads ads;
    for (const std::optional<AdData>& slot : {result.data.banner, result.data.interstitial, result.data.reward}) {
        if (!slot || slot->IsEmpty()) continue;
        const AdInfo ad = AdOf(*slot);
        // emplace refuses a type that is already in the map. The throw is caught in Ask, so one
        // duplicate costs the whole answer, not just the second ad.
        if (!ads.emplace(ad.PlacementType, ad).second) throw std::runtime_error("two ads have one placement type");
    }
    return ads;
}

void Report(const std::string& url, const std::string& logType, const Parameters& body, const Parameters& nested,
            int timeOut) {
    // The handlers hold a copy of the tag and nothing of the client, so they may run after it is
    // gone.
    const std::string tag = Tag("AnalyticsProtocol", logType);
    ServerNetwork::PutRequest(url + "/" + logType, body, nested, timeOut,
                              {[tag](const std::string& answer) { CrossPromotionLog::Debug(tag + answer); },
                               [tag](const std::string& error, const std::string& answer) {
                                   CrossPromotionLog::Debug(tag + FailureText(error, answer));
                               }});
}

// Every value is text because Parameters holds pairs of strings. The screen size loses its
// fraction: 1079.6 is sent as "1079".
Parameters FactsOfDevice() {
    const Resources::DeviceFacts device = Resources::Device();
    return {{"device_model", device.model},
            {"os_version", device.system},
            {"app_version", device.appVersion},
            {"sdk_version", std::string(CrossPromotionConfig::SdkVersion)},
            {"screen_width", std::to_string(int(Screen::Pixels().x))},
            {"screen_height", std::to_string(int(Screen::Pixels().y))},
            {"timezone_offset_minutes", std::to_string(DeviceDetectingUtils::TimezoneOffsetMinutes())}};
}

}  // namespace

Parameters BaseRequestData::ToDictionary() const {
    // Gathered once per process and shared by all senders; a later change of screen size or time
    // zone is not picked up.
    static const Parameters facts = FactsOfDevice();
    Parameters table = facts;
    // ServerNetwork masks the value in its log by this very name, "key"; under another name the
    // whole key would be logged.
    table.emplace_back("key", Key);
    table.emplace_back("user_id", UserId);
    return table;
}

// Wraps both callbacks so that they first check whether the client still lives. The check comes
// before any of the callback runs, which is also what keeps a late download from being written.
ServerNetwork::Callbacks CrossPromotionNetworks::WhileAlive(ServerNetwork::Callbacks callbacks) {
    const auto guarded = [this](auto call) {
        // Takes any number of texts, since success passes one and failure two.
        return [self = Ref(this), call](const auto&... texts) {
            if (self) call(texts...);
        };
    };
    return {guarded(callbacks.success), guarded(callbacks.failure)};
}

template <class Result>
void CrossPromotionNetworks::Ask(const std::string& protocol, const std::string& url, const Parameters& parameters,
                                 int timeOut, Result (*read)(std::string_view),
                                 std::function<void(Result)> successCallback, ErrorCallback errorCallback) {
    // Captures by copy, because the answer can arrive after Ask has returned and its reference
    // parameters are gone.
    const auto answered = [=](const std::string& text) {
        const std::string tag = Tag(protocol, "OnSuccess");
        CrossPromotionLog::Debug(tag + text);
        if (text.empty()) return errorCallback(AdErrorType::NetworkResultEmpty, "The result is empty.");
        // Declared outside the try block so that it outlives it; Result therefore needs a default
        // constructor.
        Result result;
        try {
            // Whatever the reader throws, malformed input or two ads of one type, ends in the
            // error callback as NetworkResultException.
            result = read(text);
        } catch (const std::exception& error) {
            CrossPromotionLog::Error(tag + "parsing error / Result: " + text);
            CrossPromotionLog::Error(tag + error.what());
            return errorCallback(AdErrorType::NetworkResultException,
                                 std::string("Exception occured during parsing / ") + error.what());
        }
        // Kept outside the try block: an exception from the caller's own code must not pass for a
        // parsing error and call errorCallback after successCallback.
        successCallback(std::move(result));
    };
    const auto failed = [=](const std::string& error, const std::string& body) {
        ReportFailure(protocol, FailureText(error, body), errorCallback);
    };
    ServerNetwork::GetRequest(url, parameters, timeOut, WhileAlive({answered, failed}));
}

void CrossPromotionNetworks::SendSessionProtocol(const BaseRequestData& sender,
                                                 std::function<void(AdPlacementRatio)> successCallback,
                                                 ErrorCallback errorCallback) {
    Ask("SessionProtocol", sender.Url + "/session", sender.ToDictionary(), sender.TimeOut, ReadRatio,
        std::move(successCallback), std::move(errorCallback));
}

void CrossPromotionNetworks::SendRequestProtocol(const BaseRequestData& sender, AdType adType,
                                                 std::function<void(Ads)> successCallback,
                                                 ErrorCallback errorCallback) {
    Parameters table = sender.ToDictionary();
    // A pointer and a length of 1 make an array of one element. The answer is not checked against
    // this type, so the map may hold others.
    table.emplace_back("ad_type", AdTypeUtils::ToArrayString({&adType, 1}));
    Ask("RequestProtocol", sender.Url + "/request", table, sender.TimeOut, ReadAds, std::move(successCallback),
        std::move(errorCallback));
}

void CrossPromotionNetworks::SendDownloadProtocol(const std::string& url, const std::string& fileNameWithPath,
                                                  int timeOut, Action successCallback, ErrorCallback errorCallback) {
    // The write happens inside the guarded callback, and success is told only after Files::Write
    // has returned true. A failed write is reported like an unreadable answer, as
    // NetworkResultException.
    const auto arrived = [=](const std::string& body) {
        const std::string tag = Tag("DownloadProtocol", "OnSuccess");
        CrossPromotionLog::Debug(tag + fileNameWithPath);
        if (Files::Write(fileNameWithPath, body)) return successCallback();
        CrossPromotionLog::Error(tag + "Fails to store data / Path: " + fileNameWithPath);
        errorCallback(AdErrorType::NetworkResultException, "Exception occured during saving resource");
    };
    const auto failed = [=](const std::string& error, const std::string&) {
        // The body of the failed answer is left out, so the text ends in an empty message.
        ReportFailure("DownloadProtocol", FailureText(error, ""), errorCallback);
    };
    ServerNetwork::GetRequest(url, {}, timeOut, WhileAlive({arrived, failed}));
}

void CrossPromotionNetworks::SendAnalyticsProtocol(const BaseRequestData& sender, const std::string& logType,
                                                   const std::string& adId, const Parameters& parameters) {
    Parameters body = sender.ToDictionary();
    // The ad's id stands beside the sender's facts, while the event's own parameters travel apart
    // from them, as the nested object "params".
    body.emplace_back("ad_id", adId);
    Report(sender.Url, logType, body, parameters, sender.TimeOut);
}

void CrossPromotionNetworks::SendAnalyticsProtocol(const std::string& url, int timeOut) {
    Report(url, "", {}, {}, timeOut);
}

}  // namespace Quarix::CrossPromotion
