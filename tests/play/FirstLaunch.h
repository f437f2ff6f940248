// The script of a new player, from the title screen into the first stage.
#pragma once

#include <string>

inline const std::string kFirstLaunch = R"(
until guestButton 10
tap guestButton
until agreement 10
run 1
tap agreement
tap confirm
)";
