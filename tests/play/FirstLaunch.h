// The scripts of a new player, from the title screen on.
#pragma once

#include <string>

// Up to the story.
inline const std::string kFirstSignIn = R"(
until guestButton 10
tap guestButton
until agreement 10
run 1
tap agreement
tap confirm
)";

// Into the first stage, without story or dialogues.
inline const std::string kFirstLaunch = "\ntutorial off" + kFirstSignIn;
