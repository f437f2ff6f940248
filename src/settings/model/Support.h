// The ways to the support staff, and what each tells them about the player. The device's id and a sign-in's id are all
// that the game server asks for at a login, so only their SHA-256 digests leave the game here.
#pragma once

#include <string>

namespace Support {

std::string DeviceCode();  // the first digits of its digest: short enough to be read out, and no sign-in
std::string PortalAddress();
std::string MailAddress();
std::string GetConversationConfig();  // for the support desk, as JSON
std::string GetUserDetails();         // for a login there, as JSON

}  // namespace Support
