// Who the player is to the platform brand's services.
#pragma once

#include <string>

namespace Quarix {

struct UserInformation {
    std::string UserId;   // in the game's account system
    std::string PUserId;  // bound to the device

    bool IsUserIdValid() const { return !UserId.empty(); }
};

}  // namespace Quarix
