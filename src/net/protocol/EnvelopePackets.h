// What every request and every answer of the game server carries.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"

struct ReqPacketBase {
    int32_t v = 0;  // the bundle version
    std::string p;  // the platform
    std::string d;  // the device
    FIELDS(v, p, d)

    void SetSender();  // this build and device
};

struct TimeData {
    double UTC = 0, KST = 0, WEEKLY = 0;
    FIELDS(UTC, KST, WEEKLY)
};

struct ResPacketBase {
    static constexpr int32_t kSuccess = 200;
    static constexpr int32_t kAccountBlocked = 921001, kClientStopped = 10003;  // these reach no caller

    int32_t code = 0;
    std::string msg;
    TimeData time;
    FIELDS(code, msg, time)
};

// The server's options. A missing one leaves the present value unchanged.
struct ResOptionData {
    std::optional<std::string> IOS_COUPON_INVISIBLE_VERSION, CHAT_VIEW, BEGINNER_RANK_VIEW, TOTAL_RANK_VIEW,
        VERSION_AOS_MIN, VERSION_AOS_MAX, VERSION_IOS_MIN, VERSION_IOS_MAX, APP_EVENT_BUTTON_ENABLED;
    FIELDS(IOS_COUPON_INVISIBLE_VERSION, CHAT_VIEW, BEGINNER_RANK_VIEW, TOTAL_RANK_VIEW, VERSION_AOS_MIN,
           VERSION_AOS_MAX, VERSION_IOS_MIN, VERSION_IOS_MAX, APP_EVENT_BUTTON_ENABLED)
};
