// Facts about this build of the game, and what the server says about it.
#pragma once

#include <cstdint>

struct ResOptionData;

struct GameConfiguration {
    static constexpr int32_t EQUIPMNET_SERIES = 27;

    // The bundle versions that the server still accepts, and the newest ones. 0 until it has answered.
    struct ClientVersion {
        enum class VersionCheckResult { None, OfferUpdate, ForceUpdate };

        static void SetVersoin(const ResOptionData& res);
        static VersionCheckResult GetVersionCheckResult(int32_t currentVersion);

        static inline int32_t AOS_MIN = 0, AOS_MAX = 0, IOS_MIN = 0, IOS_MAX = 0;
    };
};
