// Whether the account that has just signed in is new: to the last sign-in or to this device, ever or in this version.
#pragma once

#include <cstdint>

struct UIDManager {
    static void SetUID(int64_t uid);  // at every change of the account, also to 0

    inline static bool IsUIDFirstLogin = false, IsDeviceFirstLogin = false;
    inline static bool IsUIDVersionFirstLogin = false, IsDeviceVersionFirstLogin = false;
};
