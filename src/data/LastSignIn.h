// The remembered sign-in, in the plain preferences.
#pragma once

#include <string_view>

namespace LastSignIn {

inline constexpr const char *kPlatformKey = "last_auth_platform", *kIdKey = "last_auth_id";
inline constexpr const char* kLoggedOut = "logout";  // as the platform: the title screen's buttons come back

// "google" and "apple" are what older versions stored for a guest.
inline bool IsGuest(std::string_view platform) {
    return platform == "guest" || platform == "google" || platform == "apple";
}

}  // namespace LastSignIn
