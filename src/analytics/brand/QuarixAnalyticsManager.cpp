/*
 * Queues events, mirrors the queue to a file and sends it to the collector with retries.
 * `SetUpConfig` has to come first, since `LogEvent` ignores events until the configuration is
 * usable; it also reads back what the file holds. From then on `SendEvent` fills the queue, and
 * `Flush` hands the back-up to the worker and starts `SendQueue` unless it is running. Without
 * batch mode each new event calls `Flush`; in batch mode `Tick` does, once `Initialize` has
 * started it. Only `SendQueue` takes events out again.
 */
#include "analytics/brand/QuarixAnalyticsManager.h"

#include <cmath>
#include <filesystem>
#include <fstream>

#include "analytics/AnalyticsSettings.h"
#include "analytics/Exchange.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/services/OutsideServices.h"
#include "core/DateText.h"
#include "core/ResourcesAssetManager.h"
#include "engine/io/Storage.h"
#include "engine/io/Worker.h"

namespace Quarix {

namespace {

constexpr std::string_view kRegisteredKey = "quarix_app_event_registered_event";
constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
constexpr int kMaxRetryCount = 4;
constexpr double kBackoffFactor = 1.5, kBatchSeconds = 1;

struct ConfigFile {
    std::optional<QuarixAnalyticsConfig> brandCollector;
    FIELDS(brandCollector)
};

std::string BackUpFile() { return Files::DataFolder() + "/AppEventRestore.json"; }
int64_t NowTicks() { return Utils::ConvertFromUnixTimestamp(Clock::Date()).Ticks(); }

// On the worker's thread, so that no frame waits for the disk. The file has to outlive a kill, not a loss of power;
// while it cannot be written, the events go out all the same.
void WriteBackUp(const std::filesystem::path& file, const std::string& json) {
    // Written beside the old file and then renamed over it, so a kill in the middle of writing
    // leaves the old back-up whole.
    const std::string fresh = file.string() + ".new";
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    // The stream is a temporary of this condition: it is closed before the rename, which takes
    // place only if all the writing succeeded.
    if (std::ofstream(fresh, std::ios::binary) << kByteOrderMark << json << std::flush)
        std::filesystem::rename(fresh, file, ignored);
}

}  // namespace

// ---- Starting

void QuarixAnalyticsManager::LoadConfig(const std::string& configFileName, std::function<void()> loadedCallback) {
    ResourcesAssetManager::LoadAsset<ConfigFile>(this, configFileName, {}, [=, this](std::optional<ConfigFile> file) {
        if (file && file->brandCollector) SetUpConfig(*file->brandCollector);
        // Called also when the resource or its member is missing, so the call is no proof that a
        // configuration was found.
        if (loadedCallback) loadedCallback();
    });
}

void QuarixAnalyticsManager::LoadConfigImmediately(const std::string& configFileName,
                                                   const std::function<void()>& loadedCallback) {
    if (ConfigFile file; Resources::Load(configFileName, file) && file.brandCollector)
        SetUpConfig(*file.brandCollector);
    if (loadedCallback) loadedCallback();
}

void QuarixAnalyticsManager::SetUpConfig(const QuarixAnalyticsConfig& loaded) {
    config = loaded;
    // Restoring comes before the first new event, whose back-up could otherwise replace the file
    // before it was read. It also puts the old events ahead of the new ones.
    RestoreSendEvent();
    LogRegisteredEvent();
}

// A file that cannot be read counts as empty.
void QuarixAnalyticsManager::RestoreSendEvent() {
    std::string text = Files::TryRead(BackUpFile()).value_or("");
    if (text.starts_with(kByteOrderMark)) text.erase(0, kByteOrderMark.size());
    for (AppEventSend& event : TryFromJson<std::vector<AppEventSend>>(text).value_or(std::vector<AppEventSend>())) {
        // Numbering goes on above the highest stored index: after 7 and 9 the next one is 10.
        eventIndex = std::max({eventIndex, event.Index, 1});
        if (queue.size() < kLongestQueue) queue.push_back(std::move(event));
    }
    // In batch mode the restored events wait for the first round of `Tick`.
    if (!config.IsBatchMode) Flush();
}

void QuarixAnalyticsManager::LogRegisteredEvent() {
    if (!config.Usable() || !config.SendRegisteredEvent || Preferences().Int(kRegisteredKey) == 1) return;
    // Goes out without a user id, with the device's id alone. The mark below is set without
    // waiting for the collector's answer.
    SendEvent("registered", std::nullopt, Files::DeviceId(), std::vector<EventParam>());
    Preferences().Set(kRegisteredKey, 1);
    Preferences().Flush();
}

void QuarixAnalyticsManager::Initialize() {
    if (!config.Usable()) return;
    if (config.SendSessionStartEvent && (config.IgnoreUserIdForSessionStartEvent || user.IsUserIdValid()))
        LogEvent("session_start", std::nullopt);
    if (config.IsBatchMode) Tick();
}

// ---- The queue

void QuarixAnalyticsManager::LogEvent(std::string_view eventName, EventParams eventParams) {
    if (config.Usable()) SendEvent(eventName, user.UserId, user.PUserId, std::move(eventParams));
}

void QuarixAnalyticsManager::SendEvent(std::string_view eventName, std::optional<std::string> userId,
                                       std::string pUserId, EventParams params) {
    if (eventName.empty() || queue.size() >= kLongestQueue) return;
    // The parameters are needed twice: inside the data, which is the body of a single request, and
    // beside it, where a batch reads them. So they are copied here and moved only in the next
    // step.
    AppEventData data{SenderOf(std::move(userId), std::move(pUserId)), std::string(eventName), params};
    queue.push_back({std::move(data), std::move(params), NowTicks(), NextIndex()});
    backedUp = false;
    if (!config.IsBatchMode) Flush();
}

// The first index is 1, and after INT32_MAX it starts again at 1, which avoids a signed overflow.
int32_t QuarixAnalyticsManager::NextIndex() { return eventIndex = eventIndex == INT32_MAX ? 1 : eventIndex + 1; }

void QuarixAnalyticsManager::BackUp() {
    // The queue is turned into text here, before the worker takes over, so it may change while the
    // file is being written. Without a change since the last call nothing is written.
    if (!std::exchange(backedUp, true))
        Worker::Run(this, std::bind_front(WriteBackUp, BackUpFile(), JsonOf(queue)), [] {});
}

// ---- Sending

Routine QuarixAnalyticsManager::Tick() {
    while (true) {
        co_await Seconds(kBatchSeconds);
        Flush();
    }
}

void QuarixAnalyticsManager::Flush() {
    // The back-up is ordered before the request, so an event does not depend on its first try
    // alone.
    BackUp();
    // One sender at a time: a second would send the same front events again. What arrives
    // meanwhile is picked up by the running loop or by the next `Tick`.
    if (!queue.empty() && !sending && !config.URL.empty()) sending = SendQueue();
}

Routine QuarixAnalyticsManager::SendQueue() {
    do {
        // The count is fixed before the waits below. New events join only at the back, so the
        // first `events` entries remain the ones that were sent.
        const size_t events = config.IsBatchMode ? queue.size() : 1;
        for (int retries = 0;; retries++) {
            // Built anew for each try, so the ages in a batch are right at the moment of sending;
            // each try of a batch also takes a new index.
            const WebRequest request{"PUT",
                                     AnalyticsSettings::Address(config.URL),
                                     {{"Content-Type", "application/json"}, {"x-api-key", config.APIKey}},
                                     BodyOf(events)};
            const WebAnswer answer = co_await Analytics::Exchange(request);
            if (answer.Ok() || retries == kMaxRetryCount) break;
            // The waits grow from 1 to 1.5, 2.25 and 3.375 seconds; the fifth failure ends the
            // loop above without another wait.
            co_await Seconds(std::pow(kBackoffFactor, retries));
        }
        // Reached after success and after the last failure alike, so an event that keeps failing
        // does not block those behind it.
        queue.erase(queue.begin(), queue.begin() + ptrdiff_t(events));
        backedUp = false;
        BackUp();
    } while (!config.IsBatchMode && !queue.empty());
}

std::string QuarixAnalyticsManager::BodyOf(size_t events) {
    const AppEventData& head = queue.front().EventData;
    if (!config.IsBatchMode) return ToJson(head);

    // The ids of the first event stand for the whole batch.
    AppEventMultiSend batch{SenderOf(head.user_id, head.p_user_id), true, {}, NextIndex()};
    const int64_t now = NowTicks();
    for (const AppEventSend& event : std::span(queue).first(events)) {
        // An event without a saved time counts as just logged. One saved three seconds ago goes
        // out with the age 3.
        const TimeSpan age{event.EventSaveTicks > 0 ? now - event.EventSaveTicks : 0};
        batch.data.push_back({event.EventData.ev_name, float(age.TotalSeconds()), event.EventParam});
    }
    return ToJson(batch);
}

Sender QuarixAnalyticsManager::SenderOf(std::optional<std::string> userId, std::string pUserId) const {
    const auto& services = AnalyticsServices::Instance;
    // While there are no services yet, the model stays empty and the vendor identifier absent.
    return {.user_id = std::move(userId),
            .p_user_id = std::move(pUserId),
            .app_version = facts.appVersion,
            .device_model = services ? services->device->PlatformName() : "",
            .os_version = facts.system,
            .vendor_identifier = services ? services->GetAppSetID() : std::nullopt};
}

}  // namespace Quarix
