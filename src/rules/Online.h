// Whether the device is online, and the web pages that buttons of the game open.
#pragma once

#include "engine/base/Notice.h"

namespace Utils {

inline Notice<> OnFoundOffline;  // by a check that wants the player told

bool NetWorkCheck(bool showPopup);  // true: online; else, if wanted, the player is told
void GoDiscord();                   // opens the community of the player's language
void GoStorePage();
void GoTermsPage();

}  // namespace Utils
