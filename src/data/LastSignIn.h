// The remembered sign-in, in the plain preferences.
#pragma once

namespace LastSignIn {

inline constexpr const char *kPlatformKey = "last_auth_platform", *kIdKey = "last_auth_id";
inline constexpr const char* kLoggedOut = "logout";  // as the platform: the title screen's buttons come back

}  // namespace LastSignIn
