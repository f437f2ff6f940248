// The client of the platform brand's collector. Events go out one by one or, in batch mode, together once a second.
// They stay in the queue and in its back-up file until their request has succeeded or failed five times. All its waits
// are in game time.
#pragma once

#include <functional>

#include "analytics/brand/AppEventRecords.h"
#include "analytics/brand/UserInformation.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Routine.h"

namespace Quarix {

struct QuarixAnalyticsConfig {
    std::string URL, APIKey;
    bool SendSessionStartEvent = false, IgnoreUserIdForSessionStartEvent = false;
    bool SendRegisteredEvent = false;  // once for each installation
    bool IsBatchMode = false;
    FIELDS(URL, APIKey, SendSessionStartEvent, IgnoreUserIdForSessionStartEvent, SendRegisteredEvent, IsBatchMode)

    bool Usable() const { return !URL.empty() && !APIKey.empty(); }
};

class QuarixAnalyticsManager : public Component {
public:
    static constexpr size_t kLongestQueue = 2000;  // later events are dropped

    explicit QuarixAnalyticsManager(UserInformation userInformation) : user(std::move(userInformation)) {}

    // ---- Starting. The configuration is the member "brandCollector" of a resource; without one it stays silent.
    void LoadConfig(const std::string& configFileName, std::function<void()> loadedCallback);
    void LoadConfigImmediately(const std::string& configFileName, const std::function<void()>& loadedCallback);
    void SetUpConfig(const QuarixAnalyticsConfig& loaded);  // takes up what an earlier run left unsent
    void Initialize();

    void LogEvent(std::string_view eventName, EventParams eventParams);

private:
    void RestoreSendEvent();
    void LogRegisteredEvent();
    void SendEvent(std::string_view eventName, std::optional<std::string> userId, std::string pUserId,
                   EventParams params);
    void Flush();
    void BackUp();
    Routine Tick();
    Routine SendQueue();
    std::string BodyOf(size_t events);  // of the first ones in the queue
    Sender SenderOf(std::optional<std::string> userId, std::string pUserId) const;
    int32_t NextIndex();

    const UserInformation user;
    const Resources::DeviceFacts facts = Resources::Device();
    QuarixAnalyticsConfig config;
    std::vector<AppEventSend> queue;  // those on their way stand first
    bool backedUp = true;             // the file says what the queue holds
    Routine sending;                  // runs while a request is under way or waits for its retry
    int32_t eventIndex = 0;
};

}  // namespace Quarix
