// The client of the maker's event collector. It starts with the first scene and stays. Custom events leave in batches,
// all other reports one by one; what cannot be delivered is dropped without a word. All its waits are in real time.
#pragma once

#include <functional>
#include <string>

#include "analytics/Parameters.h"
#include "core/SceneSingleton.h"
#include "engine/scene/Routine.h"

ENUM(EnumAdType, rewarded, interstitial)

class WrenEvent : public SceneSingleton<WrenEvent> {
public:
    using Text = Analytics::Text;
    static constexpr int kMostPosts = 128;  // under way at a time; further ones are dropped

    // These do nothing while there is no client, or while the collector has switched it off.
    static void ReportCustom(Text eventName, const Analytics::Parameters& customParams);
    static void ReportUserInfo(int64_t uid);
    static void ReportProgress(int32_t step, bool isFirstPlay);
    static void ReportAdImpression(EnumAdType type);
    static void ReportInAppPurchase(Text order_id, Text product_id, Text currency_code, double currency_price,
                                    Text receipt);

    static bool GetEnabled();  // as stored
    void SetEnabled(bool value);

    std::string ScreenView;                      // is told with each session ping
    Analytics::Parameters DictCustomFixedValue;  // stand before the parameters of each custom event
    int32_t AppStartCount = 0;                   // of this installation

    void Created() override;

private:
    using Success = std::function<void(const std::string& answer)>;

    static bool Accepts();
    void ReportDeviceOnce();
    Routine RunSession();
    void ApplySettings(const std::string& answer);

    void FlushWhenFull();
    void Flush();
    Routine FlushRegularly();
    void Post(std::string json, int tries = 1, Success success = {});
    Routine RequestPost(std::string url, std::string json, int tries, Success success);

    bool IsEnabled = false;
    std::string buffer;  // the buffered events, with commas between them
    int buffered = 0, posts = 0;
    Routine flushing;

    // The collector's settings.
    struct Batching {
        float delay = 1;  // seconds between two batches
        int32_t size = 10, tries = 2;
    } batching;
};
