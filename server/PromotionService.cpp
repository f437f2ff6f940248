/*
 * Answers an ad client's requests under kRoot from one fixed table of ads. A session request gets
 * the placement ratios, an ad request gets the whole table with addresses that lead back to this
 * server, and a request for one of those media addresses gets the file itself. Nothing is stored:
 * reports and postbacks are acknowledged and dropped.
 */
#include "server/PromotionService.h"

#include "engine/base/Json.h"
#include "engine/io/Storage.h"
#include "server/LocalServer.h"

namespace {

struct Ad {
    int64_t id;
    std::string_view placement, kind, file, mediaType;
    int64_t skippableAfter;  // seconds; of a banner: until the next one is asked for
};

constexpr Ad kAds[] = {
    {1, "banner", "image", "banner.png", "image/png", 0},
    {2, "interstitial", "image", "picture.jpg", "image/jpeg", 3},
    {3, "reward", "video", "clip.mp4", "video/mp4", 2},
};

constexpr std::string_view kSession =
    R"({"data":{"banner_placement_ratio":100,"interstitial_placement_ratio":100,"reward_placement_ratio":100}})";

WebAnswer Found(std::string_view body, std::string_view mediaType = "application/json") {
    WebAnswer answer;
    answer.state = WebState::Finished;
    answer.status = 200;
    answer.headers = {{"Content-Type", std::string(mediaType)}};
    answer.body = body;
    return answer;
}

void WriteAd(JsonWriter& out, const Ad& ad, const std::string& root) {
    const auto member = [&](std::string_view name, const auto& value) {
        out.Key(name);
        out.Value(value);
    };
    const std::string media = root + "media/" + std::string(ad.file), postback = root + "postback";
    out.StartObject();
    member("ad_id", ad.id);
    member("destination_app_name", std::string_view("Tidewake"));
    member("landing_type", std::string_view("store"));
    member("landing_destination", std::string_view("https://store.emberwake.example/sister"));
    member("impression_postback", std::string_view(postback));
    member("placement_type", ad.placement);
    member("skippable_after", ad.skippableAfter);
    member("start_as_muted", int64_t(0));
    member("resource_type", ad.kind);
    member("resource_url", std::string_view(media));
    out.EndObject();
}

// All three, whichever type was asked for: the client takes its own.
std::string Ads(const WebRequest& request) {
    const std::string host = HeaderOf(request.headers, "Host");
    // The media and postback addresses use the host that the client itself named, so they lead
    // back the way it came; without a Host header kAddress stands in. Both bases end with a slash,
    // hence the one cut from kRoot.
    const std::string root = (host.empty() ? LocalServer::kAddress : "http://" + host + "/") +
                             std::string(PromotionService::kRoot.substr(1));
    JsonWriter out;
    out.StartObject();
    out.Key("data");
    out.StartObject();
    for (const Ad& ad : kAds) {
        out.Key(ad.placement);
        WriteAd(out, ad, root);
    }
    out.EndObject();
    out.EndObject();
    return std::string(out.Text());
}

}  // namespace

WebAnswer PromotionService::Answer(const WebRequest& request, std::string_view path) {
    // Comes before the path checks, so a PUT to any address under kRoot succeeds.
    if (request.method == "PUT") return Found("{}");  // a report or a postback
    if (path.ends_with("/v1/session")) return Found(kSession);
    if (path.ends_with("/v1/request")) return Found(Ads(request));
    // The path is only compared with the names in the table and does not go to ReadAsset itself,
    // so just the files of kAds can be fetched. The substr needs a path that starts with kRoot,
    // which ServeHosts has checked.
    for (const Ad& ad : kAds)
        if (const std::string file = "media/" + std::string(ad.file); path.substr(kRoot.size()) == file)
            return Found(Files::ReadAsset("promo/" + file), ad.mediaType);
    WebAnswer missing = Found("{}");
    missing.status = 404;
    return missing;
}
