// Who the player is to the platform brand's services.
#pragma once

#include <string>

#include "engine/io/Storage.h"

namespace Quarix {

struct UserInformation {
    std::string UserId;   // in the game's account system
    std::string PUserId;  // bound to the device

    bool IsUserIdValid() const { return !UserId.empty(); }
    bool IsPUserIdValid() const { return !PUserId.empty(); }
};

// For an app without accounts: the device is the user.
struct DefaultUserInformation : UserInformation {
    DefaultUserInformation() : UserInformation{Files::DeviceId(), Files::DeviceId()} {}
};

}  // namespace Quarix
